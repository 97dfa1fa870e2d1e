import { deleteEntry, enqueueRead, enqueueWrite, readEntry, writeEntry } from "./database";

/** Strings that survive a restart of the app. Calls are executed and answered in order. */
export const keyValueStore = {
  /** Calls `fail` if the store can't be read. The key may exist nevertheless. */
  get(key: string, ok: (text: string | undefined) => void, fail: () => void): void {
    enqueueRead(() => readEntry<string>("settings", key)).then(ok, fail);
  },
  /**
   * Reads, changes and writes a string in one step. Writes nothing if `change` returns `undefined`. Calls `fail` if the
   * store can't be read or written, for example because the phone's storage is full.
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
