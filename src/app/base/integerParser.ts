/** Reads a whole number in this range, both ends included; anything else is none. */
export const integerParser = (lowest: number, highest: number) => (text: string) => {
  const number = /^\d+$/.test(text) ? Number(text) : Number.NaN;
  return number >= lowest && number <= highest ? number : undefined;
};
