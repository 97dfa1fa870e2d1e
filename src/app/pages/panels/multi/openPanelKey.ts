import type { Id } from "#app/base/records";
import { opener } from "#app/navigation/opener";

/** Position of a button on a screen. It exists even if it isn't used. */
export interface Slot {
  deviceKey: string;
  screenId: Id;
  buttonId: number;
}

/** Opens the editor for a button that controls a device. */
export const openDeviceKey = opener("MultifunctionPanelScreenButtonEditPage");
