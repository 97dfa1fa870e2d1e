import type { AttachInfo } from "#app/base/attachInfo";
import type { VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { withIcons } from "./attachDevice";
import { vdeviceTypeObjMap, vUnKnowObj } from "./deviceTypes";
import { hasChannelList, vFourWayCtSwitchLampObj, vLampObj } from "./kinds/channels";

/** `type` is a type number as a string. */
export const convertVdeviceTypeToObj = (type: string): AttachInfo | undefined => vdeviceTypeObjMap.get(type);

const SWITCHED: readonly unknown[] = [vLampObj, vFourWayCtSwitchLampObj];

/** For switched channels the descriptor depends on the master's format, not on their stored type. */
function infoOf({ type, deviceInfo }: VdeviceRecord): AttachInfo {
  const info = convertVdeviceTypeToObj(String(type)) ?? vUnKnowObj;
  if (!deviceInfo?.attachInfo || !SWITCHED.includes(info)) return info;
  return hasChannelList(deviceInfo) ? vFourWayCtSwitchLampObj : vLampObj;
}

/** Adds descriptor and icons to a virtual device. Can be called repeatedly. */
export function addVdeviceAttachInfo(vdevice: VdeviceRecord): void {
  // Don't overwrite an icon that the user has selected since the record was loaded.
  if (vdevice.icon !== undefined) vdevice.vDeviceIcon ??= vdevice.icon;
  const info = infoOf(vdevice);
  vdevice.attachInfo = info.getDeviceIcon ? withIcons(info, info.getDeviceIcon(vdevice.type, vdevice)) : info;
}

/** Sets `offlineState` to that of the master's gateway, or of the master itself if it is a gateway. */
export function addvDeviceState(vdevice: VdeviceRecord): void {
  const master = vdevice.deviceInfo;
  const gateway =
    master && (AppData.gatewayMap.get(master.deviceKey) ?? AppData.gatewayMap.get(master.gatewayDeviceKey ?? ""));
  if (gateway) vdevice.offlineState = gateway.offline ?? false;
}
