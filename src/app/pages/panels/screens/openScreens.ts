import type { DeviceRecord, Id } from "#app/base/records";
import type { TerminalScreen } from "#app/catalogue/panels/terminalPanel";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";

/** The screens of a terminal, to be added, changed and brought into order. */
export const openScreens = (navigator: Navigator, panel: DeviceRecord): void =>
  navigator.push({ name: "ScreenSettingPage", component: "ScreenSettingPage", params: { panel } });

export interface ScreenEdit {
  panel: DeviceRecord;
  /** Without it, it is a new one. */
  screen?: TerminalScreen | undefined;
}

export const openScreenEditor = opener("ScreenAddEditPage");

export interface KeyOrder {
  panel: DeviceRecord;
  screenId: Id;
}

/** The order of a screen's keys. */
export const openKeyOrder = opener("ButtonSortGridPage");
