import type { DialogField } from "#app/base/dialogForm";
import { integerParser } from "#app/base/integerParser";
import { appText } from "#app/translation/appText";

/** Returns watts, which users enter, for the kilowatts that devices store. */
export const toWatts = (kilowatts: unknown): number => Math.round(Number(kilowatts ?? 7.04) * 1000);

/** Returns the dialog field for the maximum power of a circuit (W). */
export const powerLimit = (highest: number): DialogField => ({
  key: "over_power",
  label: appText("功率限值"),
  placeholder: `0-${highest}`,
  maxLength: 4,
  keyboard: "default",
  read(text) {
    const watts = integerParser(0, highest)(text);
    return watts === undefined ? undefined : watts / 1000;
  },
  error: appText("请检查输入"),
});
