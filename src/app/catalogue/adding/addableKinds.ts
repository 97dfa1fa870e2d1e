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
  /** Type that a scanned code has for this section. Defaults to the types of its kinds. */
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

/**
 * Returns the kinds that can be added without a code. If a scanned code contains the type, returns only its section.
 */
export const addableKinds = (type = ""): KindSection[] =>
  SECTIONS.filter(
    ({ kinds, codeType }) =>
      !type || (codeType ? codeType === type : kinds.some(({ deviceType }) => deviceType === type)),
  );

/** The method for adding a kind of device. */
export type AddMethod = "bluetooth" | "wifi" | "gateway" | "meter" | "railMeter" | "collectorMeter" | "music";

const METHODS: Record<string, AddMethod> = {
  [DeviceType.TYPE_ELEC_METER]: "meter",
  [DeviceType.TYPE_GUIDEWAY_AMMETER]: "railMeter",
  [DeviceType.TYPE_COLLECTORMETER]: "collectorMeter",
  [DeviceType.TYPE_BACKGROUNG_MUSIC]: "music",
};
export function addMethodOf({ deviceType, isBleDev }: ScanningDeviceDescriptor): AddMethod {
  if (isBleDev !== undefined) return isBleDev ? "bluetooth" : "wifi";
  return METHODS[deviceType] ?? "gateway";
}

/** Returns the gateways that can search for Bluetooth sockets now. */
export const socketGateways = (): DeviceRecord[] =>
  [...AppData.gatewayMap.values()].filter(
    ({ deviceType, offline }) => deviceType === DeviceType.TYPE_SOCKET_GATEWAY && !offline,
  );

/** Returns the type code of a Bluetooth socket for the request that adds it. */
export function socketTypeCode(deviceType: string): string {
  const is16A = deviceType === DeviceType.TYPE_SOCKET_BLE_16A;
  const [first = ""] = appDeviceSn[is16A ? "BlueToothSocket16ATypeCodeArray" : "BlueToothSocket10ATypeCodeArray"];
  return first;
}
