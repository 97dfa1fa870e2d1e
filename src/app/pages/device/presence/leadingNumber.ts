/** The whole number that a text begins with. */
export const leadingNumber = (text: string): number | undefined => {
  const [digits] = /^\d+/.exec(text) ?? [];
  return digits === undefined ? undefined : Number(digits);
};
