import { toastShow } from "#app/base/toast";
import { keyValueStore } from "#app/platform/keyValueStore";
import { appText } from "#app/translation/appText";

/** The user's small settings: strings with fixed keys. */
export const Storage = {
  /** Calls back asynchronously, in the order of the calls. A value that can't be read is treated as missing. */
  get(key: string, callback: (text: string | undefined) => void): void {
    keyValueStore.get(key, callback, () => callback(undefined));
  },
  save: keyValueStore.save,
  delete: keyValueStore.delete,
  /**
   * Reads, changes and writes a value in one step, so that simultaneous changes don't overwrite each other. Writes
   * nothing if the value can't be read. Pass `onSaved` for a change that the user requested: it is called when the
   * value is stored. If that fails, a toast is shown instead.
   */
  update(key: string, change: (text: string | undefined) => string | undefined, onSaved?: () => void): void {
    keyValueStore.update(key, change, onSaved, () => onSaved && toastShow(appText("文件操作失败，请重试")));
  },
};
