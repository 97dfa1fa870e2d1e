import type { HomeRecord, Id } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { isOffline } from "#app/model/isOffline";
import { callHook, hasOutdoorAddr } from "./callHook";

/** A device that is on. Virtual devices have their master's key, and channel and outdoor address. */
export interface OpenDeviceEntry {
  type: "device" | "vDevice";
  keyword: string;
  channel?: Id;
  outdoorAddr?: Id;
}

const isOpen = (record: HomeRecord): boolean => !isOffline(record) && Boolean(callHook(record, "onOffState"));

export function getOpenDevices(): OpenDeviceEntry[] {
  const devices = [...AppData.deviceMap.values()].filter(isOpen);
  const vdevices = [...AppData.vDeviceMap.values()].filter(isOpen);
  return [
    ...devices.map(({ deviceKey }): OpenDeviceEntry => ({ type: "device", keyword: deviceKey })),
    ...vdevices.map((vdevice): OpenDeviceEntry => {
      const { masterDeviceKey, channel, outdoorAddr } = vdevice;
      const entry: OpenDeviceEntry = { type: "vDevice", keyword: masterDeviceKey, channel };
      return hasOutdoorAddr(vdevice) ? { ...entry, outdoorAddr } : entry;
    }),
  ];
}

export const getOpenDeviceNumber = (): number => getOpenDevices().length;
