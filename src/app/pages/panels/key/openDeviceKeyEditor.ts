import type { Id } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface DeviceKeyPlace {
  /** The family of its panel. */
  family: "sevenInch" | "fourInch" | "adapter";
  deviceKey: string;
  screenId: Id;
  /** If omitted, a new button is added. */
  buttonId?: Id | undefined;
  /** Name of the button if nothing is stored for it yet. */
  name?: string;
}

/** Opens the editor for a button that controls a device behind the panel's gateway. */
export const openDeviceKeyEditor = opener("ButtonAddEditDevicePage");
