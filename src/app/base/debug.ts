/** Lines for the debug console. Never bodies, passwords, codes or tokens. */
export const debug = (...words: unknown[]): void => console.debug(...words);
