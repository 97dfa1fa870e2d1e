import { deleteEntry, enqueueRead, enqueueWrite, readEntry, writeEntry } from "./database";

/** Texts under text keys that outlive the run. Calls are carried out, and answered, in the order they were made. */
export const keyValueStore = {
  /** `fail` means that the store could not be read, which says nothing about the key. */
  get(key: string, ok: (text: string | undefined) => void, fail: () => void): void {
    enqueueRead(() => readEntry<string>("settings", key)).then(ok, fail);
  },
  /**
   * Reads, changes and writes back in one step. Writes nothing when the store can't be read, or when `change` gives nothing.
   * `fail`: it isn't kept, perhaps because the phone is full.
   */
  update(
    key: string,
    change: (text: string | undefined) => string | undefined,
    ok = (): void => {},
    fail = (): void => {},
  ): void {
    enqueueWrite(async () => {
      const next = change(await readEntry<string>("settings", key));
      if (next !== undefined) await writeEntry("settings", key, next);
    }).then(ok, (error) => {
      console.debug("not updated:", key, error);
      fail();
    });
  },
  save(key: string, text: string): void {
    enqueueWrite(() => writeEntry("settings", key, text)).catch(() => console.debug("not saved:", key));
  },
  delete(key: string): void {
    enqueueWrite(() => deleteEntry("settings", key)).catch(() => console.debug("not deleted:", key));
  },
};
