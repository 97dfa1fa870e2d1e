import { appText } from "#app/translation/appText";
import type { Bounds } from "./alarmConfig";

export type RangeField = "textFir" | "textSec" | "textThi" | "textFou";

/** Input of the form for a condition. */
interface TemperatureRange extends Record<RangeField, string> {
  /** Selected condition: 0 at or above, 1 between, 2 at or below, -1 none. */
  selecteIndex: number;
}

const [LOWEST, HIGHEST] = [16, 30];

/** Fields of each condition. */
const FIELDS: { min?: RangeField; max?: RangeField }[] = [
  { min: "textFir" },
  { min: "textSec", max: "textThi" },
  { max: "textFou" },
];

export function rangeOf({ min, max }: Bounds): TemperatureRange {
  const none = { selecteIndex: -1, textFir: "", textSec: "", textThi: "", textFou: "" };
  if (min && max) return { ...none, selecteIndex: 1, textSec: String(min), textThi: String(max) };
  if (min) return { ...none, selecteIndex: 0, textFir: String(min) };
  return max ? { ...none, selecteIndex: 2, textFou: String(max) } : none;
}

/**
 * Changes a field and selects its condition. Decimal points are removed from all fields except the upper end of a
 * range.
 */
export const updateRangeField = (range: TemperatureRange, field: RangeField, text: string): TemperatureRange => ({
  ...range,
  selecteIndex: FIELDS.findIndex(({ min, max }) => min === field || max === field),
  [field]: field === "textThi" ? text : text.replace(".", ""),
});

/** Returns the bounds of the selected condition, or an error message. */
export function readBounds(range: TemperatureRange): Bounds | string {
  const fields = FIELDS[range.selecteIndex];
  if (!fields) return appText("请选择一项");
  const read = (field: RangeField | undefined) => field && Number.parseInt(range[field], 10);
  const [min, max] = [read(fields.min), read(fields.max)];
  if (Number.isNaN(min) || Number.isNaN(max)) return appText("不能为空").trim();
  if (min !== undefined && max !== undefined && min >= max) return appText("范围不正确");
  if ((min ?? max)! < LOWEST) return appText("最低温度请不要低于16℃");
  if ((max ?? min)! > HIGHEST) return appText("最高温度请不要高于30℃");
  return { min, max };
}
