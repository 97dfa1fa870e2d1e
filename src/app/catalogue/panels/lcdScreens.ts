import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";

/** Image numbers of the icons for the buttons of LCD panels. */
const PICTURES = [20, 13, 0, 1, 2, 3, 5, 12, 6, 7, 8, 14, 9, 10, 4, 11, 17, 18, 15, 16, 19, 21, 22, 23, 24, 25, 26];
/** Old panels support only the first icons. */
const OLD_PICTURES = PICTURES.slice(0, 21);

/**
 * Returns the icon of an LCD panel's button. `source` is the icon's name ("map5.bmp") if the mode is "default",
 * otherwise the button's record. The color "gray" is for light backgrounds, any other for the panel's dark one.
 */
export function requireLcdSingleImage(
  source: string | Fields | undefined,
  color: string,
  mode: string,
  generation: string,
): string | undefined {
  const name = mode === "default" ? source : (source as Fields | undefined)?.["icon_name"];
  const icon = Number(/^...(\d\d?)/.exec(String(name))?.[1]);
  const number = (generation === "old" ? OLD_PICTURES : PICTURES)[icon];
  return number === undefined ? undefined : `lcd_icon_${number}_${color === "gray" ? "white" : "70"}`;
}

/** Template for a new screen of an LCD panel: with buttons, or for a single device. */
export interface LcdScreenTemplate {
  image: string;
  screen_name: string;
  screen_type: number;
  screen_button_total: number;
  screen_action?: number;
}

const keyScreens = [
  ["one", "一按键"],
  ["two", "二按键"],
  ["three", "三按键"],
  ["four", "四按键"],
  ["five", "五按键"],
  ["six", "六按键"],
].map(
  ([count, label], index): LcdScreenTemplate => ({
    image: `${count}_background`,
    screen_name: appText(label),
    screen_type: 0,
    screen_button_total: index + 1,
  }),
);

const deviceScreen = (picture: string, label: string, screen_type: number): LcdScreenTemplate => ({
  image: `lcd_background_${picture}`,
  screen_name: appText(label),
  screen_type,
  screen_button_total: 0,
  screen_action: 0,
});

const colorScreen = deviceScreen("light", "调色", 1);
const thermostatScreen = deviceScreen("air", "联网温控", 2);

export const oldScreenList: readonly LcdScreenTemplate[] = [
  ...keyScreens,
  deviceScreen("curtain", "窗帘", 3),
  colorScreen,
  thermostatScreen,
];

export const newScreenList: readonly LcdScreenTemplate[] = [
  ...keyScreens,
  colorScreen,
  thermostatScreen,
  deviceScreen("dimminglight", "调光", 4),
  deviceScreen("curtain", "双轨窗帘", 3),
  deviceScreen("singlecurtain", "单轨窗帘", 5),
  deviceScreen("VRVController", "多联机", 7),
];
