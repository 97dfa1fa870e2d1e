import { recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "./Device";
import type { KeyAction, KeyPress } from "./KeyPress";
import { keyActionByControls } from "./keyActionByControls";
import { upsertAll } from "./upsertAll";

const MAX_SCREENS = 6;
const WAVES = ["left", "right"] as const;

const screensOf = (configuration: Fields): Fields[] => recordsIn(configuration["screenList"]);
const screenIn = (configuration: Fields, id: Id) =>
  screensOf(configuration).find(({ screen_id }) => sameId(screen_id, id));
const keyIn = (screen: Fields | undefined, id: Id) =>
  recordsIn(screen?.["buttonList"]).find(({ button_id }) => sameId(button_id, id));

/** Disables the waves that trigger a key of this screen. */
const endWaves = (stored: Fields, id: Id): Fields =>
  Object.fromEntries(
    WAVES.filter((wave) => sameId(stored[`gesture_${wave}_screen_id`], id)).map((wave) => [
      `gesture_${wave}_enable`,
      false,
    ]),
  );

/** Changes of a screen, by `screen_action`. */
const screenActions: ((stored: Fields, screen: Fields) => Fields | undefined)[] = [
  (stored, screen) => {
    const screens = screensOf(stored);
    const isFree = !screenIn(stored, screen["screen_id"]) && screens.length < MAX_SCREENS;
    return isFree ? { screenList: [...screens, { ...screen, buttonList: [] }] } : undefined;
  },
  (stored, { screen_id }) => {
    const screens = screensOf(stored);
    const others = screens.filter((screen) => !sameId(screen["screen_id"], screen_id));
    const isDeleted = others.length > 0 && others.length < screens.length;
    return isDeleted ? { screenList: others, ...endWaves(stored, screen_id) } : undefined;
  },
  (stored, screen) => {
    const old = screenIn(stored, screen["screen_id"]);
    return old && { screenList: upsertAll(stored["screenList"], [{ ...old, ...screen }], "screen_id") };
  },
];

function setKey(stored: Fields, screenId: Id, key: Fields): Fields | undefined {
  const screen = screenIn(stored, screenId);
  const isValidKey = screen && key["button_id"] >= 1 && key["button_id"] <= screen["screen_button_total"];
  if (!isValidKey) return undefined;
  const buttonList = upsertAll(screen["buttonList"], [{ ...keyIn(screen, key["button_id"]), ...key }], "button_id");
  return { screenList: upsertAll(stored["screenList"], [{ ...screen, buttonList }], "screen_id") };
}

/** Returns what a command changes in an LCD panel's configuration, or `undefined` if the command is invalid. */
export function lcdConfigurationChanges(stored: Fields, command: Fields): Fields | undefined {
  const { screen_action, button_screen_id, icon_screen_id, icon_button_id, icon_name, ...others } = command;
  if (screen_action !== undefined) return screenActions[screen_action]?.(stored, others);
  if (button_screen_id !== undefined)
    return setKey(stored, button_screen_id, { ...others, ...(icon_name && { icon_name }) });
  if (icon_screen_id !== undefined) return setKey(stored, icon_screen_id, { button_id: icon_button_id, icon_name });
  const waves = Object.entries(others).filter(([field]) => field.startsWith("gesture_"));
  return waves.length > 0 ? Object.fromEntries(waves) : undefined;
}

/** A screen for a single device toggles it, wherever the screen is touched. */
export function lcdKeyAction({ state: { configuration } }: Device, press: KeyPress): KeyAction | undefined {
  const { wave } = press;
  if (wave && configuration[`gesture_${wave}_enable`] !== true) return undefined;
  const key = wave ? configuration[`gesture_${wave}_button_id`] : press.key;
  const screenId = wave ? configuration[`gesture_${wave}_screen_id`] : press.screen;
  const screen = screenId === undefined ? screensOf(configuration)[0] : screenIn(configuration, screenId);
  if (screen?.["screen_deviceKey"]) {
    const { screen_deviceKey: deviceKey, screen_vrv_slave_addr: channel } = screen;
    return { toggles: [{ deviceKey, channel, outdoorAddr: screen["screen_vrv_slave_outdoor_addr"] }] };
  }
  return keyActionByControls(keyIn(screen, key));
}
