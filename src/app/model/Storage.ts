import { toastShow } from "#app/base/toast";
import { keyValueStore } from "#app/platform/keyValueStore";
import { appText } from "#app/translation/appText";

/** Small settings of the user, as texts under fixed keys. */
export const Storage = {
  /** Answers later, in the order of the calls. A value that can't be read counts as absent. */
  get(key: string, callback: (text: string | undefined) => void): void {
    keyValueStore.get(key, callback, () => callback(undefined));
  },
  save: keyValueStore.save,
  delete: keyValueStore.delete,
  /**
   * For whoever reads in order to write back: two changes of one value both count, and a failed read writes nothing. `kept`
   * is for what the user has asked for: it shows once the phone has it, else the user is told.
   */
  update(key: string, change: (text: string | undefined) => string | undefined, kept?: () => void): void {
    keyValueStore.update(key, change, kept, () => kept && toastShow(appText("文件操作失败，请重试")));
  },
};
