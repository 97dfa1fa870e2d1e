import type { DeviceRecord } from "#app/base/records";
import { AppData } from "./AppData";

/** A panel as the model has it now. A gateway can have a screen too. */
export const panelOf = (deviceKey: string): DeviceRecord | undefined =>
  AppData.gatewayMap.get(deviceKey) ?? AppData.deviceMap.get(deviceKey);
