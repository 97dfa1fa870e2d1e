/** Returns a map of the items by one of their fields, in list order. A later item replaces one with the same key. */
export function arrayToMap<T extends object>(list: T[] | null | undefined, field: keyof T & string): Map<string, T> {
  return new Map((list ?? []).map((item) => [String(item[field]), item]));
}

export function MapToObject<T>(map: Map<string | number, T>): Record<string, T> {
  return Object.fromEntries(map);
}
