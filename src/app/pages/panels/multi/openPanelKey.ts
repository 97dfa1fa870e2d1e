import type { Id } from "#app/base/records";
import { opener } from "#app/navigation/opener";

/** A slot of a screen; each has one, used or not. */
export interface Slot {
  deviceKey: string;
  screenId: Id;
  buttonId: number;
}

/** A key that controls a device. */
export const openDeviceKey = opener("MultifunctionPanelScreenButtonEditPage");
