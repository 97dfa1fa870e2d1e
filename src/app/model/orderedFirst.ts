import type { Id } from "#app/base/records";

/** Sorts the items whose key is in `order` to the front, in that order. All others follow in their present order. */
export function orderedFirst<T>(
  items: Iterable<T>,
  order: Iterable<Id | null | undefined>,
  keyOf: (item: T) => Id | null | undefined,
): T[] {
  const positions = new Map<string, number>();
  for (const key of order) {
    if (key !== undefined && key !== null && !positions.has(String(key))) positions.set(String(key), positions.size);
  }
  const indexed = Array.from(items, (item) => ({
    item,
    position: positions.get(String(keyOf(item))) ?? positions.size,
  }));
  return indexed.sort((a, b) => a.position - b.position).map(({ item }) => item);
}
