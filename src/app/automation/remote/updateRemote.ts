import type { Fields, VdeviceRecord } from "#app/base/records";
import { updateInfraredVirtualDevice } from "#app/communication/requests/DeviceRequests";
import type { Fail } from "#app/communication/rest/Fetch";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";

/**
 * Saves a change of a remote in the cloud, and updates the model immediately: if the user opened the remote before the
 * notice arrives, it would show the old state. `ok` gets the updated record.
 */
export function updateRemote(
  remote: VdeviceRecord,
  change: Partial<VdeviceRecord> & Fields,
  ok: (remote: VdeviceRecord) => void,
  fail: Fail,
): void {
  const onSaved = () => {
    const { vdeviceId } = remote;
    const record = AppData.vDeviceMap.get(String(vdeviceId));
    if (record) {
      Object.assign(record, change);
      notifyRecordChanged(`v:${vdeviceId}`);
    }
    ok({ ...remote, ...change });
  };
  updateInfraredVirtualDevice({ vdeviceList: [{ id: remote.id, ...change }] }, onSaved, fail);
}
