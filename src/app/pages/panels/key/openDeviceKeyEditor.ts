import type { Id } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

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
export const openDeviceKeyEditor = (navigator: Navigator, place: DeviceKeyPlace): void =>
  navigator.push({ name: "ButtonAddEditDevicePage", component: "ButtonAddEditDevicePage", params: place });
