import { updateRemote } from "#app/automation/remote/updateRemote";
import { emit } from "#app/base/events";
import type { VdeviceRecord } from "#app/base/records";
import { getVirtualDeviceInfo } from "#app/communication/requests/DeviceRequests";
import type { Fail, SuccessCallback } from "#app/communication/rest/Fetch";
import { currentKeysOf } from "./currentKeysOf";
import { type CustomKey, type LearnType, layoutText, readLayout } from "./layout";

/**
 * Saves a change of a custom remote's buttons. A save replaces all buttons, so the change is applied to the newest
 * ones, and once more if another phone has saved other buttons at the same time. `data` is the copy that the remote's
 * pages share.
 */
export function saveKeys(
  data: VdeviceRecord,
  change: (keys: CustomKey[]) => CustomKey[],
  learnType: LearnType,
  ok: SuccessCallback,
  fail: Fail,
): void {
  const layoutOf = (keys: CustomKey[]) => layoutText(keys, learnType);
  const finish = (keys: CustomKey[]) => {
    data.layout = layoutOf(keys);
    // Updates the editor below, however the user returns to it.
    emit("refreshEditView", keys);
    ok();
  };
  const send = (keys: CustomKey[], sent: () => void) => updateRemote(data, { layout: layoutOf(keys) }, sent, fail);

  const keys = change(currentKeysOf(data));
  send(keys, () => {
    const check = ({ layout }: { layout?: unknown }) => {
      const stored = readLayout(layout)?.btnList ?? keys;
      const changed = change(stored);
      if (layoutOf(changed) === layoutOf(stored)) finish(stored);
      else send(changed, () => finish(changed));
    };
    getVirtualDeviceInfo({ virtualDeviceId: data.vdeviceId }, check, () => finish(keys));
  });
}
