import type { Id } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface DeviceKeyPlace {
  /** The family of its panel. */
  form: "sevenInch" | "fourInch" | "adapter";
  deviceKey: string;
  screenId: Id;
  /** Without it, it is a new key. */
  buttonId?: Id | undefined;
  /** What the key is called as long as its place is free. */
  name?: string;
}

/** A key that controls a device behind the panel's gateway. */
export const openDeviceKeyEditor = opener("ButtonAddEditDevicePage");
