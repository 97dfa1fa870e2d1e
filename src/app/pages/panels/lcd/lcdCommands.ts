import { lampControl } from "#app/automation/keyControls";
import { loadPanel, loadScreen } from "#app/automation/panel/loadPanel";
import type { DeviceRecord, Fields, Id } from "#app/base/records";
import {
  canAddScreen,
  currentScreen,
  freeScreenId,
  HAND_WAVES,
  iconName,
  type LcdKey,
  type LcdScreen,
  runsScene,
  type ScreenDevice,
  type Wave,
} from "#app/catalogue/panels/lcdPanel";
import type { SlaveDevice } from "#app/catalogue/slaveDevices";
import { EditLCDScreen } from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import { appText } from "#app/translation/appText";

/* Commands for LCD panels. Functions whose name ends in "Command" return the `configuration` of a request. */

const ADD = 0;
const DELETE = 1;
const CHANGE = 2;

const screenCommand = (action: number, { screen_id, ...screen }: LcdScreen, device: ScreenDevice): Fields => ({
  screen_action: action,
  screen_button_total: Number(screen.screen_button_total) || 0,
  screen_deviceKey: "",
  ...device,
  screen_id: Number(screen_id),
  screen_name: screen.screen_name,
  screen_type: Number(screen.screen_type),
});

/** Adds a screen with buttons. Its id is the lowest one that is still free. */
export function addKeyScreen(deviceKey: string, screen: LcdScreen, ok: () => void, fail: Fail): void {
  const add = (panel: DeviceRecord) => {
    if (!canAddScreen(panel)) return fail(appText("屏幕已满"));
    const configuration = screenCommand(ADD, { ...screen, screen_id: freeScreenId(panel) }, {});
    EditLCDScreen({ deviceKey, configuration }, ok, () => fail(appText("屏幕添加失败")));
  };
  loadPanel(deviceKey, add, fail);
}

/** Deletes a screen, but not another one that got its id since it was `opened`. */
export function deleteScreen(deviceKey: string, opened: LcdScreen, ok: () => void, fail: Fail): void {
  const send = (screen: LcdScreen) => {
    const configuration = screenCommand(DELETE, screen, {});
    EditLCDScreen({ deviceKey, configuration }, ok, () => fail(appText("屏幕删除失败")));
  };
  loadScreen(deviceKey, (panel) => currentScreen(panel, opened), send, fail);
}

/** Returns the command that adds or changes a screen for a single device. */
export const writeDeviceScreenCommand = (isNew: boolean, screen: LcdScreen, device: ScreenDevice): Fields =>
  screenCommand(isNew ? ADD : CHANGE, screen, device);

/** Returns the command that renames a button. If it was never changed, it has no actions to keep. */
export const renameKeyCommand = (screenId: Id, key: LcdKey, name: string): Fields => ({
  button_id: key.id,
  button_mode: runsScene(key) ? 1 : 0,
  button_name: name,
  button_screen_id: Number(screenId),
  ...(key.stored && { button_ctrls: key.stored["button_ctrls"] }),
});

export const changeKeyIconCommand = (screenId: Id, { id }: LcdKey, icon: number): Fields => ({
  icon_button_id: id,
  icon_name: iconName(icon),
  icon_screen_id: Number(screenId),
});

/**
 * Returns the command that assigns waves to a button. Each wave triggers only one button, so it is removed from any
 * other. Waves that this button neither had nor gets are omitted.
 */
export const assignHandWavesCommand = (
  screenId: Id,
  { id }: LcdKey,
  previous: readonly Wave[],
  selected: readonly Wave[],
): Fields =>
  Object.assign(
    {},
    ...HAND_WAVES.filter((wave) => previous.includes(wave) || selected.includes(wave)).map((wave) => ({
      [`gesture_${wave}_button_id`]: id,
      [`gesture_${wave}_enable`]: selected.includes(wave),
      [`gesture_${wave}_screen_id`]: Number(screenId),
    })),
  );

const bindKeyCommand = (screenId: Id, { id, name, icon }: LcdKey, mode: number, controls: Fields[]): Fields => ({
  icon_name: icon,
  button_id: id,
  button_name: name,
  button_screen_id: Number(screenId),
  button_mode: mode,
  button_ctrls: controls,
});

export const bindLampCommand = (screenId: Id, key: LcdKey, lamp: SlaveDevice): Fields =>
  bindKeyCommand(screenId, key, 0, [lampControl(lamp)]);

export const bindSceneCommand = (screenId: Id, key: LcdKey, controls: Fields[]): Fields =>
  bindKeyCommand(screenId, key, 1, controls);
