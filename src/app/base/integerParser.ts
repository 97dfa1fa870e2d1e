/** Returns a parser for integers from `lowest` to `highest`. The parser returns `undefined` for any other text. */
export const integerParser = (lowest: number, highest: number) => (text: string) => {
  const number = /^\d+$/.test(text) ? Number(text) : Number.NaN;
  return number >= lowest && number <= highest ? number : undefined;
};
