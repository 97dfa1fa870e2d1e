import type { Fields } from "./records";

/** The value of a JSON text, or nothing when it doesn't parse. */
export function parseJson(text: unknown): unknown {
  if (typeof text !== "string") return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export const isRecord = (value: unknown): value is Fields =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** The records in what should be a list of them. */
export const recordsIn = (value: unknown): Fields[] => (Array.isArray(value) ? value.filter(isRecord) : []);

/** The object that a JSON text holds; anything else (null, a number, a list, no JSON at all) counts as none. */
export function parseRecord(text: unknown): Fields | undefined {
  const value = parseJson(text);
  return isRecord(value) ? value : undefined;
}
