import type { DeviceRecord } from "../base/records";
import { AppData } from "./AppData";

/** Files the channels of every device and gateway anew, each linked to its master. */
export function fileVdevices(): void {
  AppData.vDeviceMap = new Map();
  const file = (master: DeviceRecord) => {
    for (const vdevice of master.vdeviceList ?? []) {
      vdevice.deviceInfo = master;
      AppData.vDeviceMap.set(String(vdevice.vdeviceId), vdevice);
    }
  };
  for (const device of AppData.deviceMap.values()) {
    if (!device.attachInfo?.hasVdevice) continue;
    for (const vdevice of device.vdeviceList ?? []) vdevice.offlineState = device.offline;
    file(device);
  }
  for (const gateway of AppData.gatewayMap.values()) file(gateway);
}

/** The other way round, when only the channels are there: gives each its master, and each master its channels. */
export function linkVdevices(): void {
  const masters = new Map([...AppData.deviceMap, ...AppData.gatewayMap]);
  for (const master of masters.values()) master.vdeviceList = [];
  for (const vdevice of AppData.vDeviceMap.values()) {
    const master = masters.get(vdevice.masterDeviceKey);
    if (!master) continue;
    vdevice.deviceInfo = master;
    master.vdeviceList?.push(vdevice);
  }
}
