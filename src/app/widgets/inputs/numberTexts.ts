/** The numbers of a wheel, as texts of at least so many digits. */
export const numberTexts = (from: number, to: number, digits = 1): string[] =>
  Array.from({ length: to - from + 1 }, (_, place) => String(from + place).padStart(digits, "0"));
