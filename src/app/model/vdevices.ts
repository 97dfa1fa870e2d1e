import type { DeviceRecord } from "#app/base/records";
import { AppData } from "./AppData";

/** All that may have virtual devices. Those of indoor units are their alarm inputs. */
export const possibleMasters = (): DeviceRecord[] =>
  [AppData.deviceMap, AppData.gatewayMap, AppData.intercomMap].flatMap((map) => [...map.values()]);

/** Files the channels of every device, gateway and indoor unit anew, each linked to its master. */
export function rebuildVdeviceMap(): void {
  AppData.vDeviceMap = new Map();
  const devices = [...AppData.deviceMap.values()].filter(({ attachInfo }) => attachInfo?.hasVdevice);
  for (const master of [...devices, ...AppData.gatewayMap.values(), ...AppData.intercomMap.values()]) {
    for (const vdevice of master.vdeviceList ?? []) {
      vdevice.deviceInfo = master;
      // What is deleted with its master is found by this key, and a list may name the master only once.
      vdevice.masterDeviceKey = master.deviceKey;
      vdevice.offlineState = master.offline;
      AppData.vDeviceMap.set(String(vdevice.vdeviceId), vdevice);
    }
  }
}

/** The other way round, when only the channels are there: gives each its master, and each master its channels. */
export function linkVdevices(): void {
  const masters = new Map(possibleMasters().map((master) => [master.deviceKey, master]));
  for (const master of masters.values()) master.vdeviceList = [];
  for (const vdevice of AppData.vDeviceMap.values()) {
    const master = masters.get(vdevice.masterDeviceKey);
    if (!master) continue;
    vdevice.deviceInfo = master;
    vdevice.offlineState = master.offline;
    master.vdeviceList?.push(vdevice);
  }
}
