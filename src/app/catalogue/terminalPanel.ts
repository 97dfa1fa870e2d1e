import { recordsIn } from "../base/parseJson";
import type { DeviceRecord, Fields, Id } from "../base/records";
import { sameId } from "../base/sameId";
import { orderedFirst } from "../model/orderedFirst";
import { stateOf } from "../model/stateInfo";

/** A key of a terminal, a four-inch screen or a panel adapter, as the cloud keeps it. */
export interface TerminalKey {
  button_id: Id;
  button_name?: string;
  button_screen_id?: Id;
  /** 0 runs a scene of its own, 255 reports; all others stand for a kind of device. */
  button_type?: Id;
  icon_id?: Id;
  /** What it controls: a device with its channel, or a meter by its number. */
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
  /** The ids of its keys in the order in which they are shown; new ones may be missing. */
  button_sort_list?: Id[];
}

export const REPORT = 255;
export const SCENE = 0;

const inSortOrder = <T extends Fields>(items: unknown, order: unknown, id: string): T[] =>
  orderedFirst(recordsIn(items) as T[], Array.isArray(order) ? order.map(String) : [], (item) => String(item[id]));

/** The screens of a terminal as they are shown. */
export function terminalScreens(panel: DeviceRecord): TerminalScreen[] {
  const { screen_list, screen_sort_list } = stateOf(panel).configuration;
  return inSortOrder<TerminalScreen>(screen_list, screen_sort_list, "screen_id");
}

/** The keys of a screen as they are shown. */
export const terminalKeys = ({ button_list, button_sort_list }: TerminalScreen): TerminalKey[] =>
  inSortOrder<TerminalKey>(button_list, button_sort_list, "button_id");

/** A key as its panel has it now. */
export const terminalKeyAt = (panel: DeviceRecord, screenId: Id, buttonId: Id): TerminalKey | undefined =>
  terminalScreens(panel)
    .filter(({ screen_id }) => sameId(screen_id, screenId))
    .flatMap(terminalKeys)
    .find(({ button_id }) => sameId(button_id, buttonId));

/** Whether a key runs a scene or reports; all others stand for a device. */
export const runsOrReports = ({ button_type }: TerminalKey): boolean =>
  sameId(button_type, SCENE) || sameId(button_type, REPORT);
