import type { Fields } from "./records";

/** Parses JSON text. Returns `undefined` if it isn't valid. */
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

/** Returns the records in an external list, and an empty list if the value isn't a list. */
export const recordsIn = (value: unknown): Fields[] => (Array.isArray(value) ? value.filter(isRecord) : []);

/** Parses JSON text that should contain an object. Returns `undefined` for anything else, such as a list or `null`. */
export function parseRecord(text: unknown): Fields | undefined {
  const value = parseJson(text);
  return isRecord(value) ? value : undefined;
}
