import type { DeviceRecord, Id } from "../../base/records";
import type { TerminalScreen } from "../../catalogue/terminalPanel";
import type { Navigator } from "../../navigation/stack";
import type { ReadyKey } from "./readyKeys";

export interface ScreenPlace {
  panel: DeviceRecord;
  screenId: Id;
}

/** What a new key of a screen shall be for. */
export const openKeyPurposes = (navigator: Navigator, place: ScreenPlace): void =>
  navigator.push({ name: "AddBtnSelectType", component: "AddBtnSelectType", params: place });

/** A new key whose kind says all but its screen. */
export const openReadyKey =
  (kind: ReadyKey) =>
  (navigator: Navigator, place: ScreenPlace): void =>
    navigator.push({ name: "ButtonAddReadyKey", component: "ButtonAddReadyKey", params: { ...place, kind } });

/** A new key that shows a meter. */
export const openMeterKey = (navigator: Navigator, place: ScreenPlace): void =>
  navigator.push({ name: "ButtonAddElectricityMeter", component: "ButtonAddElectricityMeter", params: place });

/** The order of a screen's keys. */
export const openKeyOrder = (navigator: Navigator, place: ScreenPlace): void =>
  navigator.push({ name: "ButtonSortGridPageFourInch", component: "ButtonSortGridPageFourInch", params: place });

/** The screens beside the home screen. */
export const openScreens = (navigator: Navigator, panel: DeviceRecord): void =>
  navigator.push({ name: "ScreenSettingPageFourInch", component: "ScreenSettingPageFourInch", params: { panel } });

export interface ScreenEdit {
  panel: DeviceRecord;
  /** Without it, it is a new one. */
  screen?: TerminalScreen | undefined;
}

export const openScreenEditor = (navigator: Navigator, edit: ScreenEdit): void =>
  navigator.push({ name: "ScreenAddEditPageFourInch", component: "ScreenAddEditPageFourInch", params: edit });
