import { recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "./Device";
import type { KeyAction, KeyPress } from "./KeyPress";
import { keyActionByType, REPORT_KEY, SCENE_KEY } from "./keyActionByType";
import { upsertAll } from "./upsertAll";

const MAX_SCREENS = 4;
const MAX_SCREENS_PER_KIND = 2;

/** By kind of screen: the number of slots, and the types of keys that fit. */
const KINDS: Record<string, { slots: number; types: number[] }> = {
  场景: { slots: 6, types: [SCENE_KEY, REPORT_KEY] },
  灯光: { slots: 6, types: [1, 2, 11] },
  窗帘: { slots: 2, types: [4, 5, 10, 18] },
  空调: { slots: 1, types: [6, 7, 8, 9, 12, 13] },
};

/** A screen with all its slots, including the empty ones. */
export const panelScreen = (screen_id: number, screen_name: string, keys: Fields[] = []): Fields => ({
  screen_id,
  screen_name,
  button_list: upsertAll(
    Array.from({ length: KINDS[screen_name].slots }, (_, button_id) => ({ button_id })),
    keys,
    "button_id",
  ),
});

/** A key for a device, whose kind determines `button_type`. */
export const boundKey = (button_deviceKey: string, button_type: number, button_channel = 1): Fields => ({
  ...{ button_type, button_icon: 0, button_deviceKey, button_channel },
});

const screensOf = (configuration: Fields): Fields[] => recordsIn(configuration["screen_list"]);
const screenIn = (configuration: Fields, id: Id | undefined) =>
  screensOf(configuration).find(({ screen_id }) => sameId(screen_id, id));

/** Returns the screen with these keys set or cleared, or `undefined` if one of them doesn't fit. */
function withKeys(screen: Fields, entries: Fields[]): Fields | undefined {
  const { slots, types } = KINDS[screen["screen_name"]];
  const fits = ({ cmd, button_id, button_type }: Fields) =>
    button_id >= 0 && button_id < slots && (cmd === "delete_button" || types.includes(Number(button_type)));
  if (entries.length === 0 || !entries.every(fits)) return undefined;
  const keys = entries.map(({ cmd, ...key }) => (cmd === "delete_button" ? { button_id: key["button_id"] } : key));
  return { ...screen, button_list: upsertAll(screen["button_list"], keys, "button_id") };
}

const changeScreen = (stored: Fields, changed: Fields | undefined) =>
  changed && { screen_list: upsertAll(stored["screen_list"], [changed], "screen_id") };

const commands = new Map<unknown, (stored: Fields, command: Fields) => Fields | undefined>([
  [
    "add_screen",
    (stored, { screen_id, screen_name }) => {
      const screens = screensOf(stored);
      const alike = screens.filter((screen) => screen["screen_name"] === screen_name);
      const isFree = screen_id >= 0 && screen_id < MAX_SCREENS && !screenIn(stored, screen_id);
      if (!isFree || !Object.hasOwn(KINDS, screen_name) || alike.length >= MAX_SCREENS_PER_KIND) return undefined;
      return { screen_list: [...screens, panelScreen(screen_id, screen_name)] };
    },
  ],
  [
    "delete_screen",
    (stored, { screen_id }) =>
      screenIn(stored, screen_id) && {
        screen_list: screensOf(stored).filter((screen) => !sameId(screen["screen_id"], screen_id)),
      },
  ],
  [
    "config_button",
    (stored, { screen_id, button_list }) => {
      const screen = screenIn(stored, screen_id);
      return screen && changeScreen(stored, withKeys(screen, recordsIn(button_list)));
    },
  ],
  [
    "buttons_clear",
    (stored, { screen_id, button_list }) => {
      const screen = screenIn(stored, screen_id);
      const empty = screen && panelScreen(screen["screen_id"], screen["screen_name"]);
      return empty && changeScreen(stored, withKeys(empty, recordsIn(button_list)));
    },
  ],
]);

/** Returns what a command changes in the panel's configuration, or `undefined` if the command is invalid. */
export const multifunctionConfigurationChanges = (stored: Fields, command: Fields): Fields | undefined =>
  commands.get(command["cmd"])?.(stored, command);

export function multifunctionKeyAction({ state }: Device, { screen = 0, key }: KeyPress): KeyAction | undefined {
  const buttons = recordsIn(screenIn(state.configuration, screen)?.["button_list"]);
  const button = buttons.find(({ button_id }) => sameId(button_id, key));
  return keyActionByType(button, 16 * screen + key);
}
