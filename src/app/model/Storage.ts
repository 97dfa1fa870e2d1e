import { keyValueStore } from "../platform/keyValueStore";

/** Small settings of the user, as texts under fixed keys. */
export const Storage = {
  /** Answers later, in the order of the calls. A value that can't be read counts as absent. */
  get(key: string, callback: (text: string | undefined) => void): void {
    keyValueStore.get(key, callback, () => callback(undefined));
  },
  save: keyValueStore.save,
  delete: keyValueStore.delete,
  /** Reads, changes and writes back. Writes nothing when the store could not be read, or when `change` gives nothing. */
  update(key: string, change: (text: string | undefined) => string | undefined): void {
    keyValueStore.get(
      key,
      (text) => {
        const next = change(text);
        if (next !== undefined) keyValueStore.save(key, next);
      },
      () => console.debug("not updated:", key),
    );
  },
};
