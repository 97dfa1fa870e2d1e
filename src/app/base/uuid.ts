/** Returns a random UUID, version 4: the serial number of a command or the transaction id of a request. */
export function uuid(): string {
  const digits = Array.from(crypto.getRandomValues(new Uint8Array(36)), (byte) => (byte & 15).toString(16));
  digits[14] = "4";
  digits[19] = "89ab"[Number.parseInt(digits[19], 16) & 3];
  for (const index of [8, 13, 18, 23]) digits[index] = "-";
  return digits.join("");
}
