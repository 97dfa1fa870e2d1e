import type { Fields } from "#app/base/records";

export type Bound = "min" | "max";

/** The condition that was typed, or the text that refuses it. What follows a whole number doesn't count. */
export function typedBounds(bounds: readonly Bound[], texts: readonly string[]): Fields | string {
  if (texts.includes("")) return "不能为空";
  const values = texts.map((text) => Number.parseInt(text, 10));
  const [low = Number.NaN, high = Number.POSITIVE_INFINITY] = values;
  // A lone sign is no number, and lies below none.
  if (!(low < high)) return "范围不正确";
  return Object.fromEntries(bounds.map((bound, place) => [bound, values[place]]));
}
