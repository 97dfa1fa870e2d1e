/** Logs to the browser's console at the "debug" level. Never log request bodies, passwords, codes or tokens. */
export const debug = (...words: unknown[]): void => console.debug(...words);
