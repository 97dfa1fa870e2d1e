import { DeviceType } from "#app/base/DeviceType";

/**
 * How the cloud stores the cameras of each vendor: the prefix of their keys, and a replacement for the gateway's key,
 * because cameras have no gateway.
 */
export const cameraVendors = {
  ezviz: { typecode: DeviceType.TYPE_EZVIZ, gatewayDeviceKey: "ezviz" },
  lechange: { typecode: DeviceType.TYPE_LECHANGE, gatewayDeviceKey: "wifi" },
} as const;
