import type { AttachInfo, CloudActionFormat } from "#app/base/attachInfo";
import { groupBy } from "#app/base/groupBy";
import { isRecord, recordsIn } from "#app/base/parseJson";
import type { ActionListEntry, DeviceAction, Fields, VdeviceRecord, ZoneAction } from "#app/base/records";
import { storedField, toggleField } from "#app/catalogue/kinds/channels";
import { AppData } from "#app/model/AppData";
import {
  creatObjForDefence,
  creatObjForDevice,
  creatObjForDeviceTrigger,
  creatObjForVirtualDevice,
  type DefenceItem,
  type SceneListItem,
  sceneBlock,
} from "./editorItem";

/** Stored actions come from outside, some with only a few of their fields. */
type Stored = readonly (ActionListEntry | Fields)[] | null | undefined;

const storedForm = ({ attachInfo }: { attachInfo?: AttachInfo }): CloudActionFormat => attachInfo?.scene.stored ?? {};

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

/** What a stored command is for: a device, or those channels of a master that it names. */
function itemsOf({ deviceKey, function: command }: Fields, channels: readonly VdeviceRecord[]): SceneListItem[] {
  const device = deviceOf(deviceKey);
  if (!device || !isRecord(command)) return [];
  if (!device.attachInfo?.hasVdevice) return [creatObjForDevice(device, command)];
  return channels.flatMap((channel) => {
    const action = toggleField(command, channel.channel) ?? (storedForm(channel).read ?? storedField)(command, channel);
    return action ? [creatObjForVirtualDevice(channel, action)] : [];
  });
}

/** Stored actions as editors show them. What is gone, or can't act any more, is left out. */
export function SceneDeviceLinkDecode(entries: Stored): SceneListItem[] {
  const channels = groupBy(AppData.vDeviceMap.values(), ({ masterDeviceKey }) => masterDeviceKey);
  return recordsIn(entries).flatMap((entry) =>
    itemsOf(entry, channels.get(entry["deviceKey"]) ?? [])
      .filter((item) => sceneBlock(item).supportCommon)
      .map((item) => withLimits(item, entry)),
  );
}

/** The action or condition without what only editors and panels need. */
export function commandOf({ function: action }: Pick<SceneListItem, "function">): Fields {
  const { type: _type, ch: _ch, message: _message, ...command } = structuredClone(action ?? {});
  return command;
}

const entry = (item: SceneListItem, command: Fields): DeviceAction => ({
  type: storedForm(item.deviceModel).road ?? "controlDevice",
  deviceKey: item.deviceKey,
  cmd: "write",
  function: command,
});

/** An item's action with what goes before and after it, in the order in which they are carried out. */
function entriesOf(item: SceneListItem): DeviceAction[] {
  const { list, first, okKey } = storedForm(item.deviceModel);
  const own = list ? { [list]: [commandOf(item)] } : commandOf(item);
  const before = first?.(item.function ?? {}, item);
  const ok = okKey && { infrared_send_code: 0, infrared_send_key: okKey };
  return [before, own, ok].flatMap((command) =>
    // What waits for another has the later number: the cloud carries them out by it.
    command ? [{ sort: before && command === own ? "1" : "0", ...entry(item, command), ...limitsOf(item) }] : [],
  );
}

const chosen = (items: readonly SceneListItem[]): SceneListItem[] => items.filter((item) => item.function);

/** One command for all channels of a master that takes them in a list. */
function groupsOf(items: readonly SceneListItem[], list: "slave_status" | "channel_collection"): DeviceAction[] {
  const listed = items.filter((item) => storedForm(item.deviceModel).list === list);
  return Array.from(groupBy(listed, ({ deviceKey }) => deviceKey).values(), (group) => ({
    sort: "0",
    ...entry(group[0]!, { [list]: group.map(commandOf) }),
    delay: group.at(-1)!.delay ?? 0,
  }));
}

/** The actions of a scene, a zone's alarm or a panel's key as they are stored. */
export function SceneDeviceLinkEncode(items: readonly SceneListItem[]): ActionListEntry[] {
  const acting = chosen(items);
  return [
    ...acting.filter((item) => !storedForm(item.deviceModel).list).flatMap(entriesOf),
    ...groupsOf(acting, "slave_status"),
    ...groupsOf(acting, "channel_collection"),
  ];
}

/** What a key of a panel keeps of them. */
export const keyActions = (items: readonly SceneListItem[]): Fields[] =>
  recordsIn(SceneDeviceLinkEncode(items)).map(({ deviceKey, function: action }) => ({ deviceKey, function: action }));

/** The same for one step of a linkage, whose number its caller adds. Actions have limits of their own: none are grouped. */
export const newVersionDeviceLinkageActionList = (items: readonly SceneListItem[]): ActionListEntry[] =>
  chosen(items)
    .flatMap(entriesOf)
    .map(({ sort: _sort, ...stored }) => stored);

/** The stored conditions of one category as editors show them. Only whole devices start linkages, never channels. */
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
