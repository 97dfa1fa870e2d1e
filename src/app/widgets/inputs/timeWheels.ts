import { numberTexts } from "./numberTexts";
import type { WheelColumn } from "./Wheels";

/** The columns for dates and times. Each picker uses those that it needs. */
export const timeWheels = {
  year: (from: number, to: number): WheelColumn => ({ label: "年", items: numberTexts(from, to), separator: "-" }),
  month: { label: "月", items: numberTexts(1, 12, 2), loop: true, separator: "-" },
  day: { label: "日", items: numberTexts(1, 31, 2), loop: true },
  hour: { label: "时", items: numberTexts(0, 23, 2), loop: true, separator: ":" },
  minute: { label: "分", items: numberTexts(0, 59, 2), loop: true },
} satisfies Record<string, WheelColumn | ((from: number, to: number) => WheelColumn)>;
