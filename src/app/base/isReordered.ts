/** Returns whether any item differs from the one at the same index in `before`. */
export const isReordered = <T>(items: readonly T[], before: readonly T[]): boolean =>
  items.some((item, index) => item !== before[index]);
