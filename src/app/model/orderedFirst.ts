/** The items that the order names, in its sequence, then the others in theirs. */
export function orderedFirst<T, K>(items: readonly T[], order: readonly K[], keyOf: (item: T) => K): T[] {
  const places = new Map<K, number>();
  for (const key of order) if (!places.has(key)) places.set(key, places.size);
  const placeOf = (item: T) => places.get(keyOf(item)) ?? places.size;
  return [...items].sort((a, b) => placeOf(a) - placeOf(b));
}
