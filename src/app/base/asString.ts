/** What was sent where a text belongs, as text: some write numbers as numbers. Anything else says nothing. */
export const asString = (value: unknown): string =>
  typeof value === "string" || typeof value === "number" ? String(value) : "";
