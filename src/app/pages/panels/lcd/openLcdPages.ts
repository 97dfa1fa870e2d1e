import type { DeviceRecord } from "#app/base/records";
import type { LcdScreen } from "#app/catalogue/panels/lcdPanel";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

export interface LcdKeyPlace {
  panel: DeviceRecord;
  screen: LcdScreen;
  keyId: number;
}

/** Opens the editor for the name, icon and function of a button. */
export const openLcdKey = (navigator: Navigator, place: LcdKeyPlace): void =>
  navigator.push({ name: appText("按键"), component: "LCDButtonEditPage", params: place });

export interface DeviceScreenInputs {
  panel: DeviceRecord;
  /** A new screen gets its id when it is saved. */
  screen: LcdScreen;
  isNew: boolean;
}

/** Opens the page for selecting the device that a screen controls. */
export const openDeviceScreen = (navigator: Navigator, edit: DeviceScreenInputs): void =>
  navigator.push({ name: appText("选择设备"), component: "SpecialScreenConfigDev", params: edit });
