/** Returns the numbers `from` to `to` as strings, with leading zeros up to `digits`. */
export const numberTexts = (from: number, to: number, digits = 1): string[] =>
  Array.from({ length: to - from + 1 }, (_, index) => String(from + index).padStart(digits, "0"));
