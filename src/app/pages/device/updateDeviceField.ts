import type { DeviceRecord } from "#app/base/records";
import { updateDevice } from "#app/communication/requests/DeviceRequests";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { AppData } from "#app/model/AppData";
import { changeDevice } from "#app/model/changeDevice";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";

/** How long after the tap the cloud hears of it (ms). */
export const WRITE_DELAY_MS = 2000;

/**
 * Has the cloud keep a field of a device as `change` makes it from the record as it is known now. The phone's own copy of
 * the home lacks these fields: made from that, a change would lose all else that they hold.
 */
export function updateDeviceField(
  deviceKey: string,
  field: "alarmConfig" | "tag",
  change: (device: DeviceRecord) => string | undefined,
  ok: Ok,
  fail: Fail,
): void {
  const device = session.loaded ? AppData.deviceMap.get(deviceKey) : undefined;
  const text = device && change(device);
  if (text === undefined) {
    fail(appText("设置失败"));
    return;
  }
  const news = { [field]: text };
  const taken: Ok = (reply) => {
    // The next change goes on from here, also when the cloud's notice is late.
    changeDevice(deviceKey, (record) => Object.assign(record, news));
    ok(reply);
  };
  updateDevice({ deviceKey, ...news }, taken, fail);
}
