import { updateRemote } from "#app/automation/remote/updateRemote";
import { emit } from "#app/base/events";
import type { VdeviceRecord } from "#app/base/records";
import type { Fail } from "#app/communication/rest/Fetch";
import { currentKeysOf } from "./currentKeysOf";
import { type CustomKey, type LearnType, writeLayout } from "./layout";

/**
 * Saves a change of a custom remote's buttons. A save replaces all buttons, so the change is applied to the newest
 * ones. `data` is the copy that the remote's pages share.
 */
export function saveKeys(
  data: VdeviceRecord,
  change: (keys: CustomKey[]) => CustomKey[],
  learnType: LearnType,
  ok: (data: VdeviceRecord) => void,
  fail: Fail,
): void {
  const keys = change(currentKeysOf(data));
  const layout = writeLayout(keys, learnType);
  const saved = (remote: VdeviceRecord) => {
    data.layout = layout;
    // Updates the editor below, however the user returns to it.
    emit("refreshEditView", keys);
    ok(remote);
  };
  updateRemote(data, { layout }, saved, fail);
}
