import type { Id } from "#app/base/records";

/** Sorts the items whose key is in `order` to the front, in that order. All others follow in their present order. */
export function orderedFirst<T>(
  items: Iterable<T>,
  order: Iterable<Id | null | undefined>,
  keyOf: (item: T) => Id | null | undefined,
): T[] {
  const places = new Map<string, number>();
  for (const key of order) {
    if (key !== undefined && key !== null && !places.has(String(key))) places.set(String(key), places.size);
  }
  const placed = Array.from(items, (item) => ({ item, place: places.get(String(keyOf(item))) ?? places.size }));
  return placed.sort((a, b) => a.place - b.place).map(({ item }) => item);
}
