import { recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "./Device";
import type { DeviceKind } from "./DeviceKind";
import type { KeyAction, KeyPress } from "./KeyPress";
import { keyActionByType, REPORT_KEY, SCENE_KEY } from "./keyActionByType";
import { upsertAll } from "./upsertAll";

const HOME_SCREEN = 0;
/** Types of keys that open a page on the terminal itself: messages, services and metering, or a meter. */
const PAGES = [50, 51, 52];
const METERS = [17, 19];

const screensOf = (stored: Fields): Fields[] => recordsIn(stored["screen_list"]);
const keysOf = (screen: Fields | undefined): Fields[] => recordsIn(screen?.["button_list"]);
const isScreen =
  (id: Id) =>
  ({ screen_id }: Fields) =>
    sameId(screen_id, id);
const isKey =
  (id: Id) =>
  ({ button_id }: Fields) =>
    sameId(button_id, id);

const newId = (items: Fields[], field: string): number => Math.max(0, ...items.map((item) => Number(item[field]))) + 1;
const isNamed = (name: unknown): boolean => typeof name === "string" && name.trim() !== "";

/** Whether a key has all the fields that its type requires. */
function isComplete({ button_name, button_type, button_deviceKey, scene_mode_ctrl_collection }: Fields): boolean {
  if (!isNamed(button_name) || !Number.isInteger(button_type)) return false;
  if (button_type === SCENE_KEY) return Array.isArray(scene_mode_ctrl_collection);
  return button_type === REPORT_KEY || PAGES.includes(button_type) || isNamed(button_deviceKey);
}

/** Returns an order that contains each item's id once. New items come last. */
function completeOrder(order: unknown, items: Fields[], field: string): number[] {
  const ids = items.map((item) => Number(item[field]));
  const named = Array.isArray(order) ? order.map(Number).filter((id) => ids.includes(id)) : [];
  return [...new Set([...named, ...ids])];
}

/** Returns the screens with the keys of one of them changed. */
const withKeys = (screens: Fields[], id: Id, change: (keys: Fields[]) => Fields[]): Fields[] =>
  screens.map((screen) => (isScreen(id)(screen) ? { ...screen, button_list: change(keysOf(screen)) } : screen));

const without = (screens: Fields[], screenId: Id, keyId: Id): Fields[] =>
  withKeys(screens, screenId, (keys) => keys.filter((key) => !isKey(keyId)(key)));

const put = (screens: Fields[], key: Fields): Fields[] =>
  withKeys(screens, key["button_screen_id"], (keys) => upsertAll(keys, [key], "button_id"));

/** Returns the screens after a command, or `undefined` if the command is invalid. */
type Change = (screens: Fields[], command: Fields) => Fields[] | undefined;

const deleteKey: Change = (screens, { button_id, button_screen_id }) =>
  keysOf(screens.find(isScreen(button_screen_id))).some(isKey(button_id))
    ? without(screens, button_screen_id, button_id)
    : undefined;

const changes = new Map<unknown, Change>([
  [
    "add_screen",
    (screens, { screen_name, screen_icon_id }) => {
      const screen = { screen_id: newId(screens, "screen_id"), screen_name, screen_icon_id, button_list: [] };
      return isNamed(screen_name) ? [...screens, screen] : undefined;
    },
  ],
  [
    "update_screen",
    (screens, { screen_id, screen_name, screen_icon_id }) => {
      const old = screens.find(isScreen(screen_id));
      return old && isNamed(screen_name)
        ? upsertAll(screens, [{ ...old, screen_name, screen_icon_id }], "screen_id")
        : undefined;
    },
  ],
  [
    "delete_screen",
    (screens, { screen_id }) =>
      screens.some(isScreen(screen_id)) ? screens.filter((screen) => !isScreen(screen_id)(screen)) : undefined,
  ],
  [
    "add_button",
    (screens, key) => {
      const isPossible = screens.some(isScreen(key["button_screen_id"])) && isComplete(key);
      // The number must be unique on all screens, because linkages identify a key by its number alone.
      return isPossible ? put(screens, { ...key, button_id: newId(screens.flatMap(keysOf), "button_id") }) : undefined;
    },
  ],
  [
    "update_button",
    (screens, key) => {
      const { button_id, button_screen_id } = key;
      const old = screens.find((screen) => keysOf(screen).some(isKey(button_id)));
      if (!old || !screens.some(isScreen(button_screen_id)) || !isComplete(key)) return undefined;
      const isMoved = !isScreen(button_screen_id)(old);
      return put(isMoved ? without(screens, old["screen_id"], button_id) : screens, key);
    },
  ],
  ["delete_button", deleteKey],
  [
    "button_sort",
    (screens, { screen_id, button_sort_list }) => {
      const screen = screens.find(isScreen(screen_id));
      return screen && Array.isArray(button_sort_list)
        ? upsertAll(screens, [{ ...screen, button_sort_list }], "screen_id")
        : undefined;
    },
  ],
]);

/** Configures a terminal with a maximum number of screens. The home screen and the last screen can't be deleted. */
const configure =
  (maxScreens: number) =>
  (stored: Fields, { cmd, ...command }: Fields): Fields | undefined => {
    const before = screensOf(stored);
    const isSort = cmd === "screen_sort" && Array.isArray(command["screen_sort_list"]);
    const screens = isSort ? before : changes.get(cmd)?.(before, command);
    if (!screens || (screens.length > maxScreens && screens.length > before.length)) return undefined;
    const hasLostHome = before.some(isScreen(HOME_SCREEN)) && !screens.some(isScreen(HOME_SCREEN));
    if (hasLostHome || (screens.length === 0 && before.length > 0)) return undefined;
    const order = isSort ? command["screen_sort_list"] : stored["screen_sort_list"];
    return {
      screen_list: screens.map((screen) => ({
        ...screen,
        button_sort_list: completeOrder(screen["button_sort_list"], keysOf(screen), "button_id"),
      })),
      screen_sort_list: completeOrder(order, screens, "screen_id"),
    };
  };

function press({ state }: Device, { key }: KeyPress): KeyAction | undefined {
  const button = screensOf(state.configuration).flatMap(keysOf).find(isKey(key));
  const isPage = [...PAGES, ...METERS].includes(Number(button?.["button_type"]));
  return isPage ? undefined : keyActionByType(button, key);
}

const terminal = (maxScreens: number, configuration: Fields) =>
  ({
    configuration,
    setUp: { request: "CONFIGURATION_TOUCH_CONTROL", change: configure(maxScreens) },
    press,
  }) satisfies Partial<DeviceKind>;

export const sevenInchTerminal = terminal(8, { screen_list: [], screen_sort_list: [] });

export const homeScreen = (button_list: Fields[] = []): Fields => ({
  ...{ screen_id: HOME_SCREEN, screen_name: "主页", screen_icon_id: 0, button_list },
});

export const fourInchTerminal = terminal(5, { screen_list: [homeScreen()], screen_sort_list: [HOME_SCREEN] });

const SLOTS = 8;
const [SHORT, LONG] = [1, 2];
/** Type of a key for one track of a double curtain. */
const DOUBLE_CURTAIN = 10;

/** The keys of an adapter, separately for short and long presses. */
export const adapterConfiguration = (short: Fields[] = [], long: Fields[] = []): Fields => ({
  screen_list: [
    { screen_id: SHORT, button_list: short },
    { screen_id: LONG, button_list: long },
  ],
});

const adapterChanges = new Map<unknown, Change>([
  [
    "update_button",
    (screens, key) => {
      const { button_id, button_screen_id, button_type } = key;
      const isValidSlot = button_id >= 1 && button_id <= SLOTS && screens.some(isScreen(button_screen_id));
      const isPossible = sameId(button_screen_id, SHORT) || button_type === SCENE_KEY;
      return isValidSlot && isPossible && isComplete(key) ? put(screens, key) : undefined;
    },
  ],
  ["delete_button", deleteKey],
]);

/** Eight slots, each for a device or a scene. A slot with a scene can have a second scene for long presses. */
export const panelAdapter = {
  configuration: adapterConfiguration(),
  setUp: {
    request: "CONFIGURATION_TOUCH_CONTROL",
    change(stored: Fields, { cmd, ...command }: Fields) {
      const screen_list = adapterChanges.get(cmd)?.(screensOf(stored), command);
      return screen_list && { screen_list };
    },
  },
  press({ state }: Device, { key, long }: KeyPress): KeyAction | undefined {
    const [shortPressKey, longPressKey] = [SHORT, LONG].map((id) =>
      keysOf(screensOf(state.configuration).find(isScreen(id))).find(isKey(key)),
    );
    if (long) return sameId(shortPressKey?.["button_type"], SCENE_KEY) ? keyActionByType(longPressKey, key) : undefined;
    return sameId(shortPressKey?.["button_type"], DOUBLE_CURTAIN)
      ? { toggles: [{ deviceKey: shortPressKey!["button_deviceKey"], track: shortPressKey!["button_channel"] }] }
      : keyActionByType(shortPressKey, key);
  },
} satisfies Partial<DeviceKind>;
