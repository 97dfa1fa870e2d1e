import { updateRemote } from "#app/automation/remote/updateRemote";
import { emit } from "#app/base/events";
import type { VdeviceRecord } from "#app/base/records";
import type { Fail } from "#app/communication/rest/Fetch";
import { type LearnType, type OwnKey, writeLayout } from "./layout";

/** Has the cloud keep the keys of an own remote. `data` is the copy that its pages hand on. */
export function saveKeys(
  data: VdeviceRecord,
  keys: readonly OwnKey[],
  learnType: LearnType,
  ok: (data: VdeviceRecord) => void,
  fail: Fail,
): void {
  const layout = writeLayout(keys, learnType);
  const saved = (remote: VdeviceRecord) => {
    data.layout = layout;
    // An editor below shows them, however one goes back to it.
    emit("refreshEditView", keys);
    ok(remote);
  };
  updateRemote(data, { layout }, saved, fail);
}
