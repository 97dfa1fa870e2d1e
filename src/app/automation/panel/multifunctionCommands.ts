import { emit } from "#app/base/events";
import type { DeviceRecord, Fields } from "#app/base/records";
import {
  ADD_BUTTON,
  ADD_SCREEN,
  BUTTONS_CLEAR,
  CONFIG_BUTTON,
  DELETE_BUTTON,
  DELETE_SCREEN,
  WRITE,
} from "#app/catalogue/panels/MultifunctionPanelConstants";
import {
  currentScreen,
  currentSlot,
  freeScreenId,
  keyAt,
  type PanelKey,
  type PanelScreen,
  screenError,
  typeOf,
} from "#app/catalogue/panels/multifunctionPanel";
import { configurationMultifunctionPanel, type PanelCommand } from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";
import { loadPanel, loadScreen } from "./loadPanel";
import type { VersionToSend } from "./trackItemChanges";

const screenFields = ({ screen_id, screen_name }: PanelScreen): Fields => ({ screen_id, screen_name });

const clearKeyCommand = (screen: PanelScreen, button_id: number): Fields => ({
  cmd: CONFIG_BUTTON,
  ...screenFields(screen),
  button_list: [{ cmd: DELETE_BUTTON, button_id }],
});

/** Returns the command that replaces all buttons of a screen. */
export const replaceKeysCommand = (screen: PanelScreen, keys: readonly PanelKey[]): Fields => ({
  cmd: BUTTONS_CLEAR,
  ...screenFields(screen),
  button_list: keys.map((key) => ({ ...key, cmd: ADD_BUTTON })),
});

/**
 * Configures a panel. The reply may lack the new configuration, or get lost, so events make all pages that show the
 * panel load it again.
 */
export function configure(deviceKey: string, configuration: Fields, ok: () => void, fail: Fail): void {
  const command: PanelCommand = { cmd: WRITE, deviceKey, configuration };
  const requestReload = () => emit("screenConfigComplete", "SaveButtonSuccess");
  configurationMultifunctionPanel(
    command,
    () => {
      requestReload();
      ok();
    },
    (failure) => {
      if (!isRejection(failure)) requestReload();
      fail(failure);
    },
  );
}

/** Adds a screen, if the panel still has room for it. */
export function addScreen(deviceKey: string, screen_name: string, ok: () => void, fail: Fail): void {
  const add = (panel: DeviceRecord) => {
    const error = screenError(panel, screen_name);
    if (error) fail(error);
    else configure(deviceKey, { cmd: ADD_SCREEN, screen_id: freeScreenId(panel), screen_name }, ok, fail);
  };
  loadPanel(deviceKey, add, fail);
}

/** Deletes a screen, but not another one that got its id since it was `opened`. */
export function deleteScreen(deviceKey: string, opened: PanelScreen, ok: () => void, fail: Fail): void {
  const send = ({ screen_id }: PanelScreen) => configure(deviceKey, { cmd: DELETE_SCREEN, screen_id }, ok, fail);
  loadScreen(deviceKey, (panel) => currentScreen(panel, opened), send, fail);
}

/** Loads the newest version of a screen, and finds the slot of a button on it. */
function findKey(
  deviceKey: string,
  opened: PanelScreen,
  slot: number,
  ok: (newest: PanelScreen, slot: number) => void,
  fail: Fail,
): void {
  const found = (newest: PanelScreen) => ok(newest, currentSlot(opened, newest, slot));
  loadScreen(deviceKey, (panel) => currentScreen(panel, opened), found, fail);
}

interface EditedKey {
  key: PanelKey;
  versionToSend: VersionToSend;
}

/** Sets up a button, and keeps what other phones have changed since its screen was `opened`. */
export function saveKey(
  deviceKey: string,
  opened: PanelScreen,
  { key, versionToSend }: EditedKey,
  ok: () => void,
  fail: Fail,
): void {
  const send = (newest: PanelScreen, button_id: number) => {
    const stored = keyAt(newest, button_id);
    const merged = versionToSend({ ...key, button_id }, typeOf(stored) === undefined ? undefined : stored);
    if (typeof merged === "string") return fail(merged);
    const button_list = [{ cmd: ADD_BUTTON, ...merged }];
    configure(deviceKey, { cmd: CONFIG_BUTTON, ...screenFields(newest), button_list }, ok, fail);
  };
  findKey(deviceKey, opened, key.button_id, send, fail);
}

/** Deletes the configuration of a button, also if another phone has moved it since its screen was `opened`. */
export function deleteKey(deviceKey: string, opened: PanelScreen, slot: number, ok: () => void, fail: Fail): void {
  const send = (newest: PanelScreen, current: number) =>
    configure(deviceKey, clearKeyCommand(newest, current), ok, fail);
  findKey(deviceKey, opened, slot, send, fail);
}
