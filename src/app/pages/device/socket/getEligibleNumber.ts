/** A reading with so many decimals at least; none that was reported is cut off. */
export const getEligibleNumber = (value: unknown, digits = 2): string =>
  (Number(value) || 0).toLocaleString("en", {
    useGrouping: false,
    minimumFractionDigits: digits,
    maximumFractionDigits: 20,
  });
