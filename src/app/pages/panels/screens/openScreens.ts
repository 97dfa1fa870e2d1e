import type { DeviceRecord, Id } from "#app/base/records";
import type { TerminalScreen } from "#app/catalogue/panels/terminalPanel";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";

/** Opens the list of a terminal's screens. */
export const openScreens = (navigator: Navigator, panel: DeviceRecord): void =>
  navigator.push({ name: "ScreenSettingPage", component: "ScreenSettingPage", params: { panel } });

export interface ScreenEditorInputs {
  panel: DeviceRecord;
  /** If omitted, a new screen is added. */
  screen?: TerminalScreen | undefined;
}

export const openScreenEditor = opener("ScreenAddEditPage");

export interface KeyOrderInputs {
  panel: DeviceRecord;
  screenId: Id;
}

/** Opens the page for sorting the buttons of a screen. */
export const openKeyOrder = opener("ButtonSortGridPage");
