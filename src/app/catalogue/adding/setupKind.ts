import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import type { Hotspot } from "#app/platform/hotspots";
import { type ScanningDeviceDescriptor, scanningDevice_gateway } from "./ScanningDeviceCatalogue";

/** Gateways that are set up in the same way as another type. */
const SAME_SETUP: Record<string, string> = { [DeviceType.TYPE_SOCKET_GATEWAY]: DeviceType.TYPE_DIRARU_GATEWAY };

interface SetupKind {
  deviceName: string;
  deviceImg: string;
  /** Returns whether the hotspot belongs to such a device. */
  matches(hotspot: Hotspot): boolean;
}

/** Returns the device to connect to a network: a kind of Wi-Fi device, or a type of gateway. */
export function setupKindOf(device?: ScanningDeviceDescriptor, gatewayType?: string): SetupKind {
  if (device) {
    const { deviceName, deviceImg, wifiName = "", isContains } = device;
    return {
      ...{ deviceName, deviceImg },
      matches: ({ ssid }) => (isContains ? ssid.includes(wifiName) : ssid.startsWith(wifiName)),
    };
  }
  const { deviceName, deviceImg } =
    scanningDevice_gateway.find(({ deviceType }) => deviceType === gatewayType) ?? scanningDevice_gateway[0]!;
  const matches = ({ sn }: Hotspot) => {
    const type = convertSnToType(sn);
    return (SAME_SETUP[type] ?? type) === gatewayType;
  };
  return { deviceName, deviceImg, matches };
}

/**
 * Returns whether the hotspot belongs to a device of exactly this kind. Its name isn't enough, because 10 A and 16 A
 * sockets use the same one.
 */
export const isHotspotOf = ({ deviceType }: ScanningDeviceDescriptor, { sn }: Hotspot): boolean =>
  convertSnToType(sn) === deviceType;
