import type { DeviceRecord, Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { orderedFirst } from "#app/model/orderedFirst";
import { stateOf } from "#app/model/stateInfo";
import { namedRecords, REPORT_KEY, SCENE_KEY } from "./keyTypes";

/** A button of a terminal, a four-inch screen or a panel adapter, as the cloud stores it. */
export interface TerminalKey {
  button_id: Id;
  button_name?: string;
  button_screen_id?: Id;
  /** 0: runs its own scene, 255: only reports a press. All others are for a kind of device. */
  button_type?: Id;
  icon_id?: Id;
  /** The controlled device with its channel, or a meter's number. */
  button_deviceKey?: string;
  button_channel?: Id;
  button_channel_2?: Id;
  button_subtype?: Id;
  scene_mode_ctrl_collection?: Fields[];
}

export interface TerminalScreen {
  screen_id: Id;
  screen_name?: string;
  screen_icon_id?: Id;
  button_list?: TerminalKey[];
  /** Ids of the buttons in the order on screen. New buttons may be missing. */
  button_sort_list?: Id[];
}

const inSortOrder = <T extends Fields>(items: unknown, order: unknown, kind: "screen" | "button"): T[] =>
  orderedFirst(namedRecords(items, `${kind}_name`) as T[], Array.isArray(order) ? order.map(String) : [], (item) =>
    String(item[`${kind}_id`]),
  );

/** Returns a terminal's screens in the order in which it shows them. */
export function terminalScreens(panel: DeviceRecord): TerminalScreen[] {
  const { screen_list, screen_sort_list } = stateOf(panel).configuration;
  return inSortOrder<TerminalScreen>(screen_list, screen_sort_list, "screen");
}

/** Returns a screen's buttons in the order in which it shows them. */
export const terminalKeys = ({ button_list, button_sort_list }: TerminalScreen): TerminalKey[] =>
  inSortOrder<TerminalKey>(button_list, button_sort_list, "button");

/** Returns a button as it is currently stored. If there are duplicates, the later one has priority. */
export function terminalKeyAt(panel: DeviceRecord, screenId: Id, buttonId: Id): TerminalKey | undefined {
  const stored = terminalScreens(panel)
    .filter(({ screen_id }) => sameId(screen_id, screenId))
    .flatMap(terminalKeys)
    .filter(({ button_id }) => sameId(button_id, buttonId));
  return stored.length > 0 ? Object.assign({}, ...stored) : undefined;
}

/** Returns whether a button runs a scene or only reports a press. All others control a device. */
export const isSceneOrReportKey = ({ button_type }: TerminalKey): boolean =>
  sameId(button_type, SCENE_KEY) || sameId(button_type, REPORT_KEY);
