import type { Id } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** A slot of a screen; each has one, used or not. */
export interface Slot {
  deviceKey: string;
  screenId: Id;
  buttonId: number;
}

/** A key that controls a device. */
export const openDeviceKey = (navigator: Navigator, place: Slot): void =>
  navigator.push({
    name: "MultifunctionPanelScreenButtonEditPage",
    component: "MultifunctionPanelScreenButtonEditPage",
    params: place,
  });
