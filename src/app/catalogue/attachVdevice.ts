import type { AttachInfo } from "#app/base/attachInfo";
import type { VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { withPictures } from "./attachDevice";
import { vdeviceTypeObjMap, vUnKnowObj } from "./deviceTypes";
import { hasChannelList, vFourWayCtSwitchLampObj, vLampObj } from "./kinds/channels";

/** `type` is the decimal text of a type number. */
export const convertVdeviceTypeToObj = (type: string): AttachInfo | undefined => vdeviceTypeObjMap.get(type);

const SWITCHED: readonly unknown[] = [vLampObj, vFourWayCtSwitchLampObj];

/** A switched channel is read and told as its master wants it, whatever type it was once given. */
function infoOf({ type, deviceInfo }: VdeviceRecord): AttachInfo {
  const info = convertVdeviceTypeToObj(String(type)) ?? vUnKnowObj;
  if (!deviceInfo?.attachInfo || !SWITCHED.includes(info)) return info;
  return hasChannelList(deviceInfo) ? vFourWayCtSwitchLampObj : vLampObj;
}

/** Gives a virtual device its descriptor and pictures; any number of times. */
export function addVdeviceAttachInfo(vdevice: VdeviceRecord): void {
  // Once the user has chosen another icon, the delivered one no longer counts.
  if (vdevice.icon !== undefined) vdevice.vDeviceIcon ??= vdevice.icon;
  const info = infoOf(vdevice);
  vdevice.attachInfo = info.getDeviceIcon ? withPictures(info, info.getDeviceIcon(vdevice.type, vdevice)) : info;
}

/** A virtual device is offline with its master's gateway, or with its master where that is a gateway. */
export function addvDeviceState(vdevice: VdeviceRecord): void {
  const master = vdevice.deviceInfo;
  const gateway =
    master && (AppData.gatewayMap.get(master.deviceKey) ?? AppData.gatewayMap.get(master.gatewayDeviceKey ?? ""));
  if (gateway) vdevice.offlineState = gateway.offline ?? false;
}
