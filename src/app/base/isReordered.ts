/** Returns whether any item differs from the one at the same index in `previous`. */
export const isReordered = <T>(items: readonly T[], previous: readonly T[]): boolean =>
  items.some((item, index) => item !== previous[index]);
