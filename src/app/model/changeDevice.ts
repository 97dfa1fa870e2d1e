import type { DeviceRecord } from "#app/base/records";
import { AppData } from "./AppData";
import { notifyRecordChanged } from "./recordChanges";

/** Changes a device's record, if it still exists, and notifies the components that show it. */
export function changeDevice(deviceKey: string, change: (device: DeviceRecord) => void): void {
  const device = AppData.deviceMap.get(deviceKey);
  if (!device) return;
  change(device);
  notifyRecordChanged(`d:${deviceKey}`);
}
