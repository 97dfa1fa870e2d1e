/** A table's entry by a name from outside, never what every object has. */
export const getOwn = <T>(table: Record<string, T>, name: unknown): T | undefined =>
  typeof name === "string" && Object.hasOwn(table, name) ? table[name] : undefined;
