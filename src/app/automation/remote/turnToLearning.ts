import type { VdeviceRecord } from "../../base/records";
import { CONTROL_LEARNED } from "../../catalogue/SocketRemoteData";
import { updateInfraredVirtualDevice } from "../../communication/requests/DeviceRequests";
import type { Fail } from "../../communication/rest/Fetch";

/** From now on a transponder's remote sends what it is taught; `ok` gets the remote as it is then. */
export function turnToLearning(remote: VdeviceRecord, ok: (remote: VdeviceRecord) => void, fail: Fail): void {
  const controlType = CONTROL_LEARNED;
  updateInfraredVirtualDevice(
    { vdeviceList: [{ id: remote.id, controlType }] },
    () => ok({ ...remote, controlType }),
    fail,
  );
}
