import type { DeviceRecord } from "#app/base/records";
import { AppData } from "./AppData";
import { notifyRecordChanged } from "./recordChanges";

/** Writes on a device's record, if the home still has it, and has that painted. */
export function changeDevice(deviceKey: string, change: (device: DeviceRecord) => void): void {
  const device = AppData.deviceMap.get(deviceKey);
  if (!device) return;
  change(device);
  notifyRecordChanged(`d:${deviceKey}`);
}
