import type { DeviceRecord } from "#app/base/records";
import { updateDevice } from "#app/communication/requests/DeviceRequests";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { AppData } from "#app/model/AppData";
import { changeDevice } from "#app/model/changeDevice";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";

/** Delay between the tap and the request (ms). */
export const WRITE_DELAY_MS = 2000;

/**
 * Saves a field of a device in the cloud. `change` returns its new value for the current record. Fails while only the
 * cached home is loaded: it doesn't contain these fields, so the change would delete their other content.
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
  const changes = { [field]: text };
  const taken: Ok = (reply) => {
    // The next change must include this one, even if the cloud's notice is late.
    changeDevice(deviceKey, (record) => Object.assign(record, changes));
    ok(reply);
  };
  updateDevice({ deviceKey, ...changes }, taken, fail);
}
