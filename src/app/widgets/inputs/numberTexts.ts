/** The numbers of a wheel, as texts of at least so many digits. */
export const numberTexts = (from: number, to: number, digits = 1, step = 1): string[] =>
  Array.from({ length: Math.floor((to - from) / step) + 1 }, (_, place) =>
    String(from + place * step).padStart(digits, "0"),
  );
