import type { Fields } from "#app/base/records";

export type Bound = "min" | "max";

/** Returns the entered condition, or an error message. Decimals are ignored. */
export function parseBounds(bounds: readonly Bound[], texts: readonly string[]): Fields | string {
  if (texts.includes("")) return "不能为空";
  const values = texts.map((text) => Number.parseInt(text, 10));
  const [low = Number.NaN, high = Number.POSITIVE_INFINITY] = values;
  // Also rejects `NaN`, which a minus sign alone results in.
  if (!(low < high)) return "范围不正确";
  return Object.fromEntries(bounds.map((bound, index) => [bound, values[index]]));
}
