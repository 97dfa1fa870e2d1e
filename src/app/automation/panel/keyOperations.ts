import { hasValue } from "#app/base/hasValue";
import type { DeviceRecord, Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { REPORT_KEY, SCENE_KEY } from "#app/catalogue/panels/keyTypes";
import { SCREEN_SCENE } from "#app/catalogue/panels/MultifunctionPanelConstants";
import { keyAt, type PanelScreen, screenOf, typeOf } from "#app/catalogue/panels/multifunctionPanel";
import { adapterKeys, LONG_PRESS } from "#app/catalogue/panels/panelAdapter";
import {
  type TerminalKey,
  type TerminalScreen,
  terminalKeyAt,
  terminalScreens,
} from "#app/catalogue/panels/terminalPanel";
import type { Fail } from "#app/communication/rest/Fetch";
import { AppData } from "#app/model/AppData";
import { findPanel } from "#app/model/findPanel";
import { appText } from "#app/translation/appText";
import { type NameRule, nameRules } from "#app/widgets/inputs/nameRules";
import type { KeyDraft, SavedKey } from "../KeyEditor";
import { loadPanel } from "./loadPanel";
import { deleteKey, saveKey } from "./multifunctionCommands";
import { configureTerminal } from "./terminalCommands";

/** The panel and button to edit. Omit `buttonId` to add a button. */
interface Slot {
  family: keyof typeof operationsByFamily;
  deviceKey: string;
  screenId: Id;
  buttonId?: Id | undefined;
}

export interface KeyPlace extends Slot {
  /** Called when the panel has applied the change, also after the button was deleted. */
  saved?(): void;
}

/** The type of a button, and its action. */
interface KeyAction {
  button_type: number;
  [more: string]: unknown;
}

interface KeyOperations {
  /** Rules for the names of buttons that run a scene, and of those that only report. */
  rules: { scene: NameRule; report: NameRule };
  clearText: string;
  /** The icon of all buttons for scenes, if the user can't select one. */
  picture?: string;
  /** Returns the heading above the actions. Defaults to "点击按键执行以下动作" (a tap on the button does the following). */
  clause?(place: KeyPlace): string;
  /** Returns the button's current configuration. */
  read(place: KeyPlace): {
    initial: Partial<KeyDraft>;
    opened: Fields;
    reports?: boolean;
    actions: Fields[] | undefined;
  };
  /** Returns a function that returns the current screens, to which the button can be moved. */
  screens?(place: KeyPlace): () => TerminalScreen[];
  save(place: KeyPlace, key: SavedKey, action: KeyAction, ok: () => void, fail: Fail): void;
  clear(place: KeyPlace, ok: () => void, fail: Fail): void;
  /** Returns whether the button has no configuration to clear. */
  isFree?(place: KeyPlace): boolean;
}

const sceneScreen = ({ screenId }: KeyPlace): PanelScreen => ({ screen_id: screenId, screen_name: SCREEN_SCENE });

const multifunction: KeyOperations = {
  rules: { scene: nameRules.multifunctionKey, report: nameRules.multifunctionKey },
  clearText: "清除按键配置",
  read({ deviceKey, screenId, buttonId }) {
    const panel = AppData.deviceMap.get(deviceKey);
    const key = keyAt(panel && screenOf(panel, screenId), Number(buttonId));
    return {
      initial: { name: key.button_name ?? "", icon: key.button_icon ?? 0 },
      opened: key,
      reports: typeOf(key) === REPORT_KEY,
      actions: key.scene_mode_ctrl_collection,
    };
  },
  save(place, { name, icon, versionToSend }, { button_type, ...action }, ok, fail) {
    const key = { button_id: Number(place.buttonId), button_type, button_name: name, button_icon: icon, ...action };
    saveKey(place.deviceKey, sceneScreen(place), { key, versionToSend }, ok, fail);
  },
  clear: (place, ok, fail) => deleteKey(place.deviceKey, sceneScreen(place), Number(place.buttonId), ok, fail),
};

/** Fields that the editors send as numbers. They may be stored as strings. */
const NUMBERS = [
  "button_id",
  "button_type",
  "icon_id",
  "button_channel",
  "button_channel_2",
  "button_subtype",
] as const;

/** Returns a button as it is currently stored, with the screen that it is on: another phone may have moved it. */
export function storedKey({ family, deviceKey, screenId, buttonId }: Slot): TerminalKey | undefined {
  const panel = findPanel(deviceKey);
  if (!panel || buttonId === undefined) return undefined;
  // Adapters use the same ids for short and long presses, which are stored as two screens.
  const others = family === "adapter" ? [] : terminalScreens(panel).map(({ screen_id }) => screen_id);
  const screen = [screenId, ...others].find((id) => terminalKeyAt(panel, id, buttonId));
  if (screen === undefined) return undefined;
  const key = terminalKeyAt(panel, screen, buttonId)!;
  const numbers = NUMBERS.flatMap((field) => (hasValue(key[field]) ? [[field, Number(key[field])]] : []));
  return { ...key, ...Object.fromEntries(numbers), button_screen_id: Number(screen) };
}

/**
 * Operations for the buttons of terminals: the cloud assigns their ids, and they can be moved to another screen. Panel
 * adapters use them with fixed ids.
 */
export const numberedKeyOperations = {
  clearText: "删除",
  read(place: Slot) {
    const key = storedKey(place);
    return {
      initial: {
        name: key?.button_name ?? "",
        icon: Number(key?.icon_id ?? 0),
        screen: key?.button_screen_id ?? place.screenId,
      },
      opened: { ...key },
      reports: sameId(key?.button_type, REPORT_KEY),
      actions: key?.scene_mode_ctrl_collection,
    };
  },
  screens: (place: Slot) => (): TerminalScreen[] => {
    const panel = findPanel(place.deviceKey);
    return panel ? terminalScreens(panel) : [];
  },
  save(
    place: Slot,
    { name, icon, screen, versionToSend, sendConfiguration }: SavedKey,
    { button_type, ...action }: KeyAction,
    ok: () => void,
    fail: Fail,
  ) {
    const { deviceKey, buttonId } = place;
    const isNew = buttonId === undefined;
    // The buttons and screens of adapters are fixed. They may not be stored yet.
    const isFixed = place.family === "adapter";
    const key = { button_name: name, button_screen_id: Number(screen), button_type, icon_id: icon, ...action };
    const send = (panel: DeviceRecord) => {
      const stored = storedKey(place);
      if (!isNew && !isFixed && !stored) return fail(appText("该按键已被删除"));
      const next = isNew ? key : versionToSend({ ...key, button_id: buttonId }, stored);
      if (typeof next === "string") return fail(next);
      const hasScreen = terminalScreens(panel).some(({ screen_id }) => sameId(screen_id, next.button_screen_id));
      if (!isFixed && !hasScreen) return fail(appText("该屏幕已被删除"));
      sendConfiguration(deviceKey, { cmd: isNew ? "add_button" : "update_button", ...next }, ok, fail);
    };
    loadPanel(deviceKey, send, fail);
  },
  clear(place: Slot, ok: () => void, fail: Fail) {
    const { deviceKey, screenId, buttonId: button_id } = place;
    const button_screen_id = storedKey(place)?.button_screen_id ?? screenId;
    configureTerminal(deviceKey, { cmd: "delete_button", button_id, button_screen_id }, ok, fail);
  },
};

const terminal = (rules: KeyOperations["rules"]): KeyOperations => ({
  rules,
  ...numberedKeyOperations,
  // Another phone may have moved the button to another screen.
  clear: (place, ok, fail) => loadPanel(place.deviceKey, () => numberedKeyOperations.clear(place, ok, fail), fail),
});

/** Returns the operations for panel adapters. These always have eight buttons, which can't be moved. */
function adapter(): KeyOperations {
  const { screens, ...operations } = numberedKeyOperations;
  /**
   * Deletes the action for a long press, which only buttons with a scene can have. Otherwise it would return with the
   * button's next scene.
   */
  const clearLongPress = (place: KeyPlace, ok: () => void, fail: Fail) => {
    const longPress = { ...place, screenId: LONG_PRESS };
    if (!sameId(place.screenId, LONG_PRESS) && storedKey(longPress)) operations.clear(longPress, ok, fail);
    else ok();
  };
  return {
    ...operations,
    rules: { scene: nameRules.adapterKey, report: nameRules.adapterKey },
    picture: "power_on",
    clause: ({ screenId }) => appText(screenId === LONG_PRESS ? "长按按键执行以下动作" : "点击按键执行以下动作"),
    read(place) {
      const panel = findPanel(place.deviceKey);
      const key = panel && adapterKeys(panel, Number(place.screenId))[Number(place.buttonId) - 1];
      const { initial, ...rest } = operations.read(place);
      // Buttons without an action have a name, too.
      return { ...rest, initial: { ...initial, name: key?.button_name ?? "" } };
    },
    save(place, key, action, ok, fail) {
      const isScene = action.button_type === SCENE_KEY;
      operations.save(place, key, action, isScene ? ok : () => clearLongPress(place, ok, fail), fail);
    },
    clear: (place, ok, fail) => clearLongPress(place, () => operations.clear(place, ok, fail), fail),
    // If no button is stored for this kind of press, the cloud could delete that for the other kind.
    isFree: (place) => storedKey(place) === undefined,
  };
}

/** How to read and write the buttons of each family of panels that run a scene, or only report. */
const operationsByFamily = {
  adapter: adapter(),
  multifunction,
  sevenInch: terminal({ scene: nameRules.terminalKey, report: nameRules.sevenInchReport }),
  fourInch: terminal({ scene: nameRules.terminalKey, report: nameRules.terminalKey }),
} satisfies Record<string, KeyOperations>;

export const keyOperations = (place: KeyPlace): KeyOperations => operationsByFamily[place.family];

/**
 * Returns the label and request that delete a button or its action, or `undefined` for a new one, which has nothing to
 * delete.
 */
export function clearKeyOperation(place: KeyPlace) {
  const { clearText, clear, isFree } = keyOperations(place);
  if (place.buttonId === undefined || isFree?.(place)) return undefined;
  return { text: appText(clearText), send: (ok: () => void, fail: Fail) => clear(place, ok, fail) };
}
