import { appDeviceSn } from "#app/base/appDeviceSn";
import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import {
  meterDevice,
  musicDevice,
  otherDevice,
  type ScanningDeviceDescriptor,
  scanningDevice_bleSocket,
  scanningDevice_gateway,
  scanningDevice_wifiSocket,
  sensorCLassDevice,
} from "./ScanningDeviceCatalogue";

interface KindSection {
  heading: string;
  kinds: readonly ScanningDeviceDescriptor[];
  /** What a code says of them, where it isn't the type of one of them. */
  codeType?: string;
}

const SECTIONS: KindSection[] = [
  { heading: "网关", kinds: scanningDevice_gateway, codeType: "gatewayorindoor" },
  { heading: "插座", kinds: [...scanningDevice_bleSocket, ...scanningDevice_wifiSocket] },
  { heading: "传感器", kinds: sensorCLassDevice },
  { heading: "电表", kinds: meterDevice },
  { heading: "背景音乐", kinds: musicDevice },
  { heading: "其他", kinds: otherDevice },
];

/** The kinds that can be added without a code; of a device whose code tells its type, those like it. */
export const addableKinds = (type = ""): KindSection[] =>
  SECTIONS.filter(
    ({ kinds, codeType }) =>
      !type || (codeType ? codeType === type : kinds.some(({ deviceType }) => deviceType === type)),
  );

/** How a kind is added. */
export type AddMethod = "bluetooth" | "wifi" | "gateway" | "meter" | "railMeter" | "collectorMeter" | "music";

const WAYS: Record<string, AddMethod> = {
  [DeviceType.TYPE_ELEC_METER]: "meter",
  [DeviceType.TYPE_GUIDEWAY_AMMETER]: "railMeter",
  [DeviceType.TYPE_COLLECTORMETER]: "collectorMeter",
  [DeviceType.TYPE_BACKGROUNG_MUSIC]: "music",
};
export function addMethodOf({ deviceType, isBleDev }: ScanningDeviceDescriptor): AddMethod {
  if (isBleDev !== undefined) return isBleDev ? "bluetooth" : "wifi";
  return WAYS[deviceType] ?? "gateway";
}

/** The gateways that can look for Bluetooth sockets now. */
export const socketGateways = (): DeviceRecord[] =>
  [...AppData.gatewayMap.values()].filter(
    ({ deviceType, offline }) => deviceType === DeviceType.TYPE_SOCKET_GATEWAY && !offline,
  );

/** What the cloud is told a Bluetooth socket is. */
export function socketTypeCode(deviceType: string): string {
  const is16A = deviceType === DeviceType.TYPE_SOCKET_BLE_16A;
  const [first = ""] = appDeviceSn[is16A ? "BlueToothSocket16ATypeCodeArray" : "BlueToothSocket10ATypeCodeArray"];
  return first;
}
