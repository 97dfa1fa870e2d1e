import type { DeviceRecord, Id } from "#app/base/records";
import type { TerminalScreen } from "#app/catalogue/panels/terminalPanel";
import type { Navigator } from "#app/navigation/stack";

/** The screens of a terminal, to be added, changed and brought into order. */
export const openScreens = (navigator: Navigator, panel: DeviceRecord): void =>
  navigator.push({ name: "ScreenSettingPage", component: "ScreenSettingPage", params: { panel } });

export interface ScreenEdit {
  panel: DeviceRecord;
  /** Without it, it is a new one. */
  screen?: TerminalScreen | undefined;
}

export const openScreenEditor = (navigator: Navigator, edit: ScreenEdit): void =>
  navigator.push({ name: "ScreenAddEditPage", component: "ScreenAddEditPage", params: edit });

export interface KeyOrder {
  panel: DeviceRecord;
  screenId: Id;
}

/** The order of a screen's keys. */
export const openKeyOrder = (navigator: Navigator, place: KeyOrder): void =>
  navigator.push({ name: "ButtonSortGridPage", component: "ButtonSortGridPage", params: place });
