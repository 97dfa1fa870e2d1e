/** Replaces the module `platform/database` with a map. Its keys have the form "store key". */
export const databaseOn = (entries: Map<string, unknown>): Partial<typeof import("#app/platform/database")> => ({
  readEntry: async <T>(box: string, key: string) => entries.get(`${box} ${key}`) as T | undefined,
  readEntries: async <T>(box: string, start: string) =>
    [...entries.keys()]
      .filter((key) => key.startsWith(`${box} ${start}`))
      .sort()
      .map((key) => entries.get(key) as T),
  writeEntry: async (box: string, key: string, value: unknown) => void entries.set(`${box} ${key}`, value),
  deleteEntry: async (box: string, key: string) => void entries.delete(`${box} ${key}`),
  async changeEntry<T>(box: string, key: string, change: (now: T | undefined) => T, others: object = {}) {
    const before = entries.get(`${box} ${key}`) as T | undefined;
    const updated = change(before);
    entries.set(`${box} ${key}`, updated);
    if (updated !== before) for (const [name, value] of Object.entries(others)) entries.set(`${box} ${name}`, value);
    return updated;
  },
});
