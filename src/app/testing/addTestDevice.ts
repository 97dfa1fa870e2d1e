import type { DeviceRecord } from "#app/base/records";
import { deviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { AppData } from "#app/model/AppData";

/** Adds a device to the model, with the descriptor of its type as `attachInfo`. */
export function addTestDevice(
  deviceKey: string,
  deviceType: string,
  overrides: Partial<DeviceRecord> = {},
): DeviceRecord {
  const attachInfo = [deviceTypeObjMap.get(deviceType)!].flat()[0]!;
  const record = {
    deviceKey,
    deviceType,
    alias: deviceKey,
    gatewayDeviceKey: "g",
    roomId: 1,
    attachInfo,
    ...overrides,
  };
  AppData.deviceMap.set(deviceKey, record);
  return record;
}
