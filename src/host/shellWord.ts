/** Writes a text so that a shell takes it for one word, whatever stands in it; nothing when no shell could. */
export const shellWord = (text: string): string | undefined =>
  text.includes("\0") ? undefined : `'${text.replaceAll("'", "'\\''")}'`;
