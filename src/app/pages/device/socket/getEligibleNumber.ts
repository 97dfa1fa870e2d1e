/** Formats a reading with at least this many decimals. Decimals that were reported are never removed. */
export const getEligibleNumber = (value: unknown, digits = 2): string =>
  (Number(value) || 0).toLocaleString("en", {
    useGrouping: false,
    minimumFractionDigits: digits,
    maximumFractionDigits: 20,
  });
