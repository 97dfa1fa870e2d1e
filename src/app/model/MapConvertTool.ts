/** The items in list order, each under the text of one of its fields; a later one with the same text takes the earlier one's place. */
export function arrayToMap<T extends object>(list: T[] | null | undefined, field: keyof T & string): Map<string, T> {
  return new Map((list ?? []).map((item) => [String(item[field]), item]));
}

export function MapToObject<T>(map: Map<string | number, T>): Record<string, T> {
  return Object.fromEntries(map);
}
