/** Looks up an external name in a table. Ignores inherited properties such as "constructor". */
export const getOwn = <T>(table: Record<string, T>, name: unknown): T | undefined =>
  typeof name === "string" && Object.hasOwn(table, name) ? table[name] : undefined;
