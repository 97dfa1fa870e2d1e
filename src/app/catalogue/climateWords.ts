import { hasValue } from "#app/base/hasValue";
import { appText, textInContext } from "#app/translation/appText";

type Words = Record<string, string>;

const SPEEDS: Words = { middle: "中速", high: "高速", low: "低速", auto: "自动", off: "关" };

const MODES: Words = {
  ...SPEEDS,
  time_interval_model: "时段",
  manual_model: "手动",
  dry: "除湿",
  wind: "通风",
  heat: "制热",
  heart: "制热",
  cold: "制冷",
  auxi: "电辅",
  fan: "通风",
};

const AIR_MODES: Words = {
  ...MODES,
  power_off: "关",
  power_on_manual: "手动",
  power_on_auto: "自动",
  power_on_manual_antifreeze: "手动|防冻",
  power_on_manual_ss_as: "手动|春秋",
};

/** Returns a function that translates the values of climate devices. Unknown values get the text `other`. */
const reader =
  (words: Words, other: string) =>
  (word: unknown): string =>
    appText(Object.hasOwn(words, String(word)) ? words[String(word)] : other);

/** For control views, which show nothing for unknown values. */
export const climateWord = reader(AIR_MODES, "");
export const returnString = reader(MODES, "制冷");
export const returnStringAir = reader(AIR_MODES, "通风");
export const returnStringSpeed = reader(SPEEDS, "中速");
export const returnStringSpeedAir = reader(SPEEDS, "低速");

/** Formats a temperature for a card: "26℃". `otherwise` is the default for a value that wasn't reported. */
export const degreesText = (value: unknown, otherwise = 25): string =>
  `${hasValue(value) ? value : otherwise}${textInContext("card", "℃")}`;
