import type { DeviceRecord } from "#app/base/records";
import { AppData } from "./AppData";

/** Returns all records that may have virtual devices. Those of indoor stations are their alarm inputs. */
export const possibleMasters = (): DeviceRecord[] =>
  [AppData.deviceMap, AppData.gatewayMap, AppData.intercomMap].flatMap((map) => [...map.values()]);

/** Rebuilds `vDeviceMap` from the lists of all devices, gateways and indoor stations, and links channels to masters. */
export function rebuildVdeviceMap(): void {
  AppData.vDeviceMap = new Map();
  const devices = [...AppData.deviceMap.values()].filter(({ attachInfo }) => attachInfo?.hasVdevice);
  for (const master of [...devices, ...AppData.gatewayMap.values(), ...AppData.intercomMap.values()]) {
    for (const vdevice of master.vdeviceList ?? []) {
      vdevice.deviceInfo = master;
      // Needed to delete the entries of a deleted master. The entries themselves may lack the key.
      vdevice.masterDeviceKey = master.deviceKey;
      vdevice.offlineState = master.offline;
      AppData.vDeviceMap.set(String(vdevice.vdeviceId), vdevice);
    }
  }
}

/** The reverse of `rebuildVdeviceMap`: fills the masters' lists from `vDeviceMap`, and links channels to masters. */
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
