/** Returns the integer at the start of a string. */
export const leadingNumber = (text: string): number | undefined => {
  const [digits] = /^\d+/.exec(text) ?? [];
  return digits === undefined ? undefined : Number(digits);
};
