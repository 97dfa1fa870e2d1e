/**
 * Converts an external value to a string, because some peers send numbers instead. Other types become an empty string.
 */
export const asString = (value: unknown): string =>
  typeof value === "string" || typeof value === "number" ? String(value) : "";
