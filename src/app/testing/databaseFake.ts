/** Replaces the module `platform/database` by a map whose keys are "store key". */
export const databaseOn = (entries: Map<string, unknown>) => ({
  readEntry: async (box: string, key: string) => entries.get(`${box} ${key}`),
  readEntries: async (box: string, start: string) =>
    [...entries.keys()]
      .filter((key) => key.startsWith(`${box} ${start}`))
      .sort()
      .map((key) => entries.get(key)),
  writeEntry: async (box: string, key: string, value: unknown) => void entries.set(`${box} ${key}`, value),
  deleteEntry: async (box: string, key: string) => void entries.delete(`${box} ${key}`),
  async changeEntry(box: string, key: string, change: (now: unknown) => unknown) {
    const next = change(entries.get(`${box} ${key}`));
    entries.set(`${box} ${key}`, next);
    return next;
  },
});
