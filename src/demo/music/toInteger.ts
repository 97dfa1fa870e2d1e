/** Returns an integer that a phone has sent as a number or string. Throws an error if it is invalid. */
export function toInteger(value: unknown, least = 0, most = Number.MAX_SAFE_INTEGER): number {
  const number = typeof value === "string" && value !== "" ? Number(value) : value;
  if (typeof number === "number" && Number.isInteger(number) && number >= least && number <= most) return number;
  throw new Error(`not a number from ${least} to ${most}: ${String(value)}`);
}
