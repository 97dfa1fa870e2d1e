import type { DeviceRecord } from "#app/base/records";
import { deviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { AppData } from "#app/model/AppData";

/** Puts a device with the pictures of its kind into the home. */
export function addTestDevice(deviceKey: string, deviceType: string, more: Partial<DeviceRecord> = {}): DeviceRecord {
  const attachInfo = [deviceTypeObjMap.get(deviceType)!].flat()[0]!;
  const record = { deviceKey, deviceType, alias: deviceKey, gatewayDeviceKey: "g", roomId: 1, attachInfo, ...more };
  AppData.deviceMap.set(deviceKey, record);
  return record;
}
