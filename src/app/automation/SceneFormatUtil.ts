import type { AttachInfo, CloudActionFormat } from "#app/base/attachInfo";
import { groupBy } from "#app/base/groupBy";
import { isRecord, recordsIn } from "#app/base/parseJson";
import type { ActionListEntry, DeviceAction, Fields, VdeviceRecord, ZoneAction } from "#app/base/records";
import { switchFieldsIn, toggleFieldsIn } from "#app/catalogue/kinds/channels";
import { AppData } from "#app/model/AppData";
import {
  creatObjForDefence,
  creatObjForDevice,
  creatObjForDeviceTrigger,
  creatObjForVirtualDevice,
  type DefenceItem,
  type SceneListItem,
  sceneBlockOf,
} from "./editorItem";

/** Stored actions are external input: some lack most fields. */
type Stored = readonly (ActionListEntry | Fields)[] | null | undefined;

const cloudFormat = ({ attachInfo }: { attachInfo?: AttachInfo }): CloudActionFormat => attachInfo?.scene.stored ?? {};

const present = (fields: Fields): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined && value !== null));

const withLimits = (item: SceneListItem, { delay, cron, time }: Fields): SceneListItem => ({
  ...item,
  ...present({ delay, dlActionCron: cron, dlActionTime: time }),
});

const limitsOf = ({ delay, dlActionCron, dlActionTime }: SceneListItem): Fields =>
  present({ delay, cron: dlActionCron, time: dlActionTime });

const deviceOf = (key: string) =>
  AppData.gatewayMap.get(key) ?? AppData.deviceMap.get(key) ?? AppData.intercomMap.get(key);

/**
 * Returns items for the targets of a stored command: the device, or those channels of a master that the command
 * contains.
 */
function itemsOf({ deviceKey, function: command }: Fields, channels: readonly VdeviceRecord[]): SceneListItem[] {
  const device = deviceOf(deviceKey);
  if (!device || !isRecord(command)) return [];
  if (!device.attachInfo?.hasVdevice) return [creatObjForDevice(device, command)];
  return channels.flatMap((channel) => {
    const action =
      toggleFieldsIn(command, channel.channel) ?? (cloudFormat(channel).read ?? switchFieldsIn)(command, channel);
    return action ? [creatObjForVirtualDevice(channel, action)] : [];
  });
}

/** Converts stored actions to editor items. Skips deleted devices, and those that support no actions. */
export function SceneDeviceLinkDecode(entries: Stored): SceneListItem[] {
  const channels = groupBy(AppData.vDeviceMap.values(), ({ masterDeviceKey }) => masterDeviceKey);
  return recordsIn(entries).flatMap((entry) =>
    itemsOf(entry, channels.get(entry["deviceKey"]) ?? [])
      .filter((item) => sceneBlockOf(item).supportCommon)
      .map((item) => withLimits(item, entry)),
  );
}

/** Returns the action or condition without the fields that only editors and panels need. */
export function commandOf({ function: action }: Pick<SceneListItem, "function">): Fields {
  const { type: _type, ch: _ch, message: _message, ...command } = structuredClone(action ?? {});
  return command;
}

const entry = (item: SceneListItem, command: Fields): DeviceAction => ({
  type: cloudFormat(item.deviceModel).actionType ?? "controlDevice",
  deviceKey: item.deviceKey,
  cmd: "write",
  function: command,
});

/** Returns an item's action with the commands that some devices need before and after it, in the order of execution. */
function entriesOf(item: SceneListItem): DeviceAction[] {
  const { list, first, okKey } = cloudFormat(item.deviceModel);
  const main = list ? { [list]: [commandOf(item)] } : commandOf(item);
  const preceding = first?.(item.function ?? {}, item);
  const ok = okKey && { infrared_send_code: 0, infrared_send_key: okKey };
  return [preceding, main, ok].flatMap((command) =>
    // The cloud executes commands by their `sort` number, so an action that needs another command first has the higher
    // one.
    command ? [{ sort: preceding && command === main ? "1" : "0", ...entry(item, command), ...limitsOf(item) }] : [],
  );
}

const selectedItems = (items: readonly SceneListItem[]): SceneListItem[] => items.filter((item) => item.function);

/** Combines the actions of all channels of a master into one command, if the master takes them as a list. */
function groupsOf(items: readonly SceneListItem[], list: "slave_status" | "channel_collection"): DeviceAction[] {
  const listed = items.filter((item) => cloudFormat(item.deviceModel).list === list);
  return Array.from(groupBy(listed, ({ deviceKey }) => deviceKey).values(), (group) => ({
    sort: "0",
    ...entry(group[0]!, { [list]: group.map(commandOf) }),
    delay: group.at(-1)!.delay ?? 0,
  }));
}

/** Converts items to the stored actions of a scene, a zone's alarm or a panel's button. */
export function SceneDeviceLinkEncode(items: readonly SceneListItem[]): ActionListEntry[] {
  const acting = selectedItems(items);
  return [
    ...acting.filter((item) => !cloudFormat(item.deviceModel).list).flatMap(entriesOf),
    ...groupsOf(acting, "slave_status"),
    ...groupsOf(acting, "channel_collection"),
  ];
}

/** Converts items to the actions that a panel stores for a button. */
export const toKeyActions = (items: readonly SceneListItem[]): Fields[] =>
  recordsIn(SceneDeviceLinkEncode(items)).map(({ deviceKey, function: action }) => ({ deviceKey, function: action }));

/**
 * Converts items to the stored actions of a linkage's step. The caller adds the step's number. Channels aren't
 * combined, because each action has its own limits.
 */
export const newVersionDeviceLinkageActionList = (items: readonly SceneListItem[]): ActionListEntry[] =>
  selectedItems(items)
    .flatMap(entriesOf)
    .map(({ sort: _sort, ...stored }) => stored);

/** Converts the stored conditions of one category to editor items. Only devices trigger linkages, never channels. */
export const newSceneDeviceLinkDecode = (entries: Stored, category: string): SceneListItem[] =>
  recordsIn(entries).flatMap((stored) => {
    const device = deviceOf(stored["deviceKey"]);
    if (!device?.attachInfo?.deviceLink.supportTrigger || !isRecord(stored["function"])) return [];
    return [withLimits(creatObjForDeviceTrigger(device, stored["function"], category), stored)];
  });

export const SceneDeviceLinkDecodeDefence = (entries: Stored): DefenceItem[] =>
  recordsIn(entries).flatMap(({ defenceId, defenceState }) => {
    const zone = AppData.defenceMap.get(String(defenceId));
    return zone && defenceState ? [creatObjForDefence(zone, { defenceState })] : [];
  });

export const SceneDeviceLinkEncodeDefence = (zones: readonly DefenceItem[]): ZoneAction[] =>
  zones.flatMap(({ defenceId, function: action }) =>
    action ? [{ sort: "0", type: "defence", defenceId: String(defenceId), defenceState: action["defenceState"] }] : [],
  );
