import { mdiPause, mdiWifiOff } from "@mdi/js";
import { palette } from "#app/look/palette";
import { iconPath, svg, verticalGradient } from "./draw";
import { type Tint, tints } from "./tints";

/** State in which an icon is drawn. For plain icons it is their color instead. */
export type IconState = "on" | "off" | "offline" | "stop" | "plain" | "alarm" | (string & {});

export type DeviceIconEntry = [path: string, tint: Tint, look?: IconState];

const disc = (fill: string): string => `<circle cx="25" cy="25" r="22" fill="${fill}"/>`;
const badge = (path: string, fill: string): string =>
  `<circle cx="40" cy="39" r="8.5" fill="#fff"/><circle cx="40" cy="39" r="7" fill="${fill}"/>${iconPath(path, "#fff", 40, 39, 10)}`;

const plain = (path: string, tint: Tint): string =>
  disc(tints[tint].pale) + iconPath(path, tints[tint].deep, 25, 25, 26);

const DRAW_BY_STATE = new Map<IconState, (path: string, tint: Tint) => string>([
  [
    "on",
    (path, tint) =>
      `<defs>${verticalGradient(`p-${tint}`, tints[tint].a, tints[tint].b)}</defs>${disc(`url(#p-${tint})`)}${iconPath(path, "#fff", 25, 25, 26)}`,
  ],
  ["plain", plain],
  ["stop", (path, tint) => plain(path, tint) + badge(mdiPause, tints[tint].b)],
  [
    "alarm",
    (path) =>
      `<defs>${verticalGradient("p-alarm", tints.alarm.a, tints.alarm.b)}</defs><circle cx="25" cy="25" r="25" fill="${palette.danger}" fill-opacity=".22"/>${disc("url(#p-alarm)")}${iconPath(path, "#fff", 25, 25, 26)}`,
  ],
  ["off", (path) => disc("#fff") + disc(`${palette.text}14`) + iconPath(path, palette["glyph-off"], 25, 25, 26)],
  [
    "offline",
    (path) =>
      `<circle cx="25" cy="25" r="21.25" fill="#ffffff66" stroke="${palette["text-off"]}" stroke-opacity=".45" stroke-width="1.5" stroke-dasharray="3.4 3.28"/>${iconPath(path, "#a3a8ab", 25, 25, 24)}${badge(mdiWifiOff, palette["text-off"])}`,
  ],
]);

/** Draws a device's icon: a glyph on a round background. Only active devices have a filled background. */
export function deviceIcon([path, tint, defaultLook = "on"]: DeviceIconEntry, look = defaultLook): string {
  const draw = DRAW_BY_STATE.get(look) ?? DRAW_BY_STATE.get(defaultLook)!;
  return svg(50, 50, draw(path, tint));
}

/** Draws the icon of a menu item. */
export const tileIcon = ([path, tint]: [path: string, tint: Tint]): string =>
  svg(
    40,
    40,
    `<rect x="3" y="3" width="34" height="34" rx="10" fill="${tints[tint].pale}"/>${iconPath(path, tints[tint].deep, 20, 20, 21)}`,
  );

/** Draws an icon without a background. Inline, it has the color of the surrounding text. */
export const plainIcon = (path: string, fill = "currentColor"): string => svg(24, 24, iconPath(path, fill, 12, 12, 24));

/** Draws the icon of an empty list. */
export const emptyStateIcon = (path: string): string =>
  svg(
    120,
    120,
    `<circle cx="60" cy="60" r="46" fill="${palette["main-100"]}"/><circle cx="98" cy="26" r="7" fill="${palette["main-100"]}"/><circle cx="18" cy="92" r="5" fill="${palette["main-100"]}"/><circle cx="108" cy="44" r="3" fill="${palette["main-200"]}"/>${iconPath(path, palette.main, 60, 60, 50)}`,
  );
