import { keyValueStore } from "../platform/keyValueStore";

const { save, update } = keyValueStore;

/** Small settings of the user, as texts under fixed keys. */
export const Storage = {
  /** Answers later, in the order of the calls. A value that can't be read counts as absent. */
  get(key: string, callback: (text: string | undefined) => void): void {
    keyValueStore.get(key, callback, () => callback(undefined));
  },
  save,
  delete: keyValueStore.delete,
  /** For whoever reads in order to write back: two changes of one value both count, and a failed read writes nothing. */
  update,
};
