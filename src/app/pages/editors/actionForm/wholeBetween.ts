/** The whole number in this range that comes nearest to a stored one; `otherwise` for none and for 0. */
export const wholeBetween = (lowest: number, highest: number, stored: unknown, otherwise = 0): number =>
  Math.min(highest, Math.max(lowest, Math.round(Number(stored) || otherwise)));
