/** Quotes a text as a single word for a shell. Returns `undefined` for a NUL character, which can't be quoted. */
export const quoteForShell = (text: string): string | undefined =>
  text.includes("\0") ? undefined : `'${text.replaceAll("'", "'\\''")}'`;
