/** Returns a copy of the list without the item if it contains the item, otherwise with the item added at the end. */
export const toggleItem = <T>(list: readonly T[], item: T): T[] =>
  list.includes(item) ? list.filter((other) => other !== item) : [...list, item];
