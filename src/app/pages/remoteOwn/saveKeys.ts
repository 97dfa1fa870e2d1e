import type { VdeviceRecord } from "../../base/records";
import { updateInfraredVirtualDevice } from "../../communication/requests/DeviceRequests";
import type { Fail, Ok } from "../../communication/rest/Fetch";
import { AppData } from "../../model/AppData";
import { wake } from "../../model/wake";
import { type LearnType, type OwnKey, writeLayout } from "./layout";

/**
 * Has the cloud keep the keys of an own remote. `data` is the copy that its pages hand on. The model gets them as well:
 * opened again before the cloud's notice, the remote would come with its old keys, and the next save bring those back.
 */
export function saveKeys(data: VdeviceRecord, keys: readonly OwnKey[], learnType: LearnType, ok: Ok, fail: Fail): void {
  const layout = writeLayout(keys, learnType);
  const saved: Ok = (reply) => {
    data.layout = layout;
    const record = AppData.vDeviceMap.get(String(data.vdeviceId));
    if (record) {
      record.layout = layout;
      wake(`v:${data.vdeviceId}`);
    }
    ok(reply);
  };
  updateInfraredVirtualDevice({ vdeviceList: [{ id: data.id, layout }] }, saved, fail);
}
