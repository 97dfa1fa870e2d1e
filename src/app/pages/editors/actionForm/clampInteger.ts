/** Returns the integer in this range that is closest to a stored value, or to `otherwise` if that is missing or 0. */
export const clampInteger = (lowest: number, highest: number, stored: unknown, otherwise = 0): number =>
  Math.min(highest, Math.max(lowest, Math.round(Number(stored) || otherwise)));
