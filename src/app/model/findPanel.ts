import type { DeviceRecord } from "#app/base/records";
import { AppData } from "./AppData";

/** Returns the current record of a panel. Gateways with a screen are panels, too. */
export const findPanel = (deviceKey: string): DeviceRecord | undefined =>
  AppData.gatewayMap.get(deviceKey) ?? AppData.deviceMap.get(deviceKey);
