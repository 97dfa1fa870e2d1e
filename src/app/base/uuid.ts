/** A random id in the layout of a version-4 UUID: the serial number of commands and the transaction id of requests. */
export function uuid(): string {
  const digits = Array.from(crypto.getRandomValues(new Uint8Array(36)), (byte) => (byte & 15).toString(16));
  digits[14] = "4";
  digits[19] = "89ab"[Number.parseInt(digits[19], 16) & 3];
  for (const place of [8, 13, 18, 23]) digits[place] = "-";
  return digits.join("");
}
