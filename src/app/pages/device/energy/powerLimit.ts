import type { DialogField } from "#app/base/dialogForm";
import { integerParser } from "#app/base/integerParser";
import { appText } from "#app/translation/appText";

/** Devices keep it in kilowatts, people type watts. */
export const wattsOf = (kilowatts: unknown): number => Math.round(Number(kilowatts ?? 7.04) * 1000);

/** Asks for the most that a line may carry. */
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
  fault: appText("请检查输入"),
});
