import { mdiAccount, mdiBellOutline, mdiHandBackLeft, mdiHome, mdiMicrophone } from "@mdi/js";
import { getOwn } from "#app/base/getOwn";
import { palette } from "#app/look/palette";
import { deviceRows } from "./deviceRows";
import { iconPath, svg } from "./draw";
import { guides } from "./guides";
import { deviceIcon, emptyStateIcon, type IconState, plainIcon, tileIcon } from "./iconShapes";
import { landscape } from "./landscape";
import { accountBackground, loginBackground } from "./loginBackground";
import { emptyListIcons, menuIcons } from "./menuIcons";
import { fourInchScreenIcons, keyIcons, lcdIcons, pauseKeys, sceneIcons, terminalScreenIcons } from "./numbered";
import { panelRows } from "./panelRows";
import { plainIcons } from "./plainIcons";
import { remoteKeyIcons } from "./remoteKeyIcons";
import { roomIcons } from "./roomIcons";
import { tabHeaders } from "./tabHeaders";
import { wallpapers } from "./wallpapers";
import { weatherIcon } from "./weatherIcon";

export type { IconState };

type Draw = (look: IconState | undefined, id: number, tone: string) => string;

const { "main-ink": SELECTED, "glyph-off": UNSELECTED, glyph: GLYPH } = palette;

/** Families of numbered images. An unknown number shows the default image of the family. */
const NUMBERED: [name: RegExp, draw: Draw][] = [
  // "white" is the color of the background that the icon is for. The others are for the panel's dark screen.
  [
    /^lcd_icon_(\d+)_(70|white)$/,
    (_, id, tone) => plainIcon(lcdIcons[id] ?? lcdIcons[0]!, tone === "white" ? GLYPH : "#fff"),
  ],
  [/^screen_select_(\d+)$/, (_, id) => plainIcon(terminalScreenIcons[id] ?? mdiHome, SELECTED)],
  [/^screen_no_select_(\d+)$/, (_, id) => plainIcon(terminalScreenIcons[id] ?? mdiHome, UNSELECTED)],
  [
    /^(\d+)(_hilite)?$/,
    (look, id, tone) => plainIcon(fourInchScreenIcons[id] ?? mdiHome, look ?? (tone ? SELECTED : UNSELECTED)),
  ],
  [/^scene_icon_(\d+)$/, (_, id) => deviceIcon([...(sceneIcons[id] ?? sceneIcons[0]!), "plain"])],
  [
    /^scene_(\d+)$/,
    (_, id) => deviceIcon([keyIcons[id] ?? keyIcons[1]!, "panel", pauseKeys.includes(id) ? "stop" : "plain"]),
  ],
  [/^room_icon_focus_(\d+)$/, (look, id) => plainIcon(roomIcons[id] ?? roomIcons[1]!, look ?? SELECTED)],
  [/^room_icon_(\d+)$/, (look, id) => plainIcon(roomIcons[id] ?? roomIcons[1]!, look ?? GLYPH)],
  [/^weather_(\d+)$/, (_, id) => weatherIcon(id)],
  [/^house_(\d+)$/, (_, id) => landscape(`w${id}`, wallpapers[id] ?? wallpapers[1]!)],
];

const ALERT_BADGE = `<circle cx="18.500" cy="5.500" r="5" fill="#fff"/><circle cx="18.500" cy="5.500" r="4" fill="${palette.danger}"/>`;
const BACKGROUND = `<circle cx="30" cy="30" r="29" fill="#fff"/><circle cx="30" cy="30" r="26" fill="${palette["main-100"]}"/>`;

/** A waving hand with an arrow. */
const waving = (hand: number, arrow: string): string =>
  svg(
    72,
    44,
    iconPath(mdiHandBackLeft, "currentColor", hand, 22, 28) +
      `<path d="${arrow}" fill="none" stroke="${palette.main}" stroke-width="3.500" stroke-linecap="round" stroke-linejoin="round"/>`,
  );

const SINGLE: Record<string, (look?: IconState) => string> = {
  login_background: () => landscape("lg", loginBackground),
  account_background: () => landscape("ab", accountBackground),
  home_message_alert: (look = "currentColor") => svg(24, 24, iconPath(mdiBellOutline, look, 12, 12, 24) + ALERT_BADGE),
  wave_right: () => waving(56, "M6 22h26m-8-8l8 8-8 8"),
  wave_left: () => waving(16, "M66 22h-26m8-8l-8 8 8 8"),
  side_icon_account: () => svg(60, 60, BACKGROUND + iconPath(mdiAccount, palette.main, 30, 30, 34)),
  guide_arrow: () =>
    svg(
      60,
      60,
      '<path d="M10 6c0 24 14 40 40 42m-11-10l11 10-12 8" fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>',
    ),
  speech_ball: () => svg(60, 60, BACKGROUND + iconPath(mdiMicrophone, SELECTED, 30, 30, 32)),
};

/**
 * Returns the SVG of an icon or image by its name, ignoring folder and file extension. `look` overrides the icon's own
 * state.
 */
export function picture(name: string, look?: IconState): string {
  const bare = name.replace(/^.*\//, "").replace(/\.\w+$/, "");
  const entry = getOwn(deviceRows, bare) ?? getOwn(panelRows, bare);
  if (entry) return deviceIcon(entry, look);
  const menu = getOwn(menuIcons, bare);
  if (menu) return tileIcon(menu);
  const path = getOwn(plainIcons, bare) ?? getOwn(remoteKeyIcons, bare);
  if (path) return plainIcon(path, look);
  const empty = getOwn(emptyListIcons, bare);
  if (empty) return emptyStateIcon(empty);
  const header = getOwn(tabHeaders, bare);
  if (header) return landscape(...header, 390, 211);
  const guide = getOwn(guides, bare);
  if (guide) return svg(200, 200, guide);
  const single = getOwn(SINGLE, bare);
  if (single) return single(look);
  for (const [family, draw] of NUMBERED) {
    const match = family.exec(bare);
    if (match) return draw(look, Number(match[1]), match[2] ?? "");
  }
  return deviceIcon(deviceRows["unknown_device"]!, look);
}
