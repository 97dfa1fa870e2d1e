import { DeviceType } from "#app/base/DeviceType";

/** How the cloud keeps each maker's cameras: what their keys begin with, and what stands for the gateway they don't have. */
export const cameraVendors = {
  ezviz: { typecode: DeviceType.TYPE_EZVIZ, gatewayDeviceKey: "ezviz" },
  lechange: { typecode: DeviceType.TYPE_LECHANGE, gatewayDeviceKey: "wifi" },
} as const;
