import type { ActionLabel, AttachInfo, ItemTarget, SceneBlock } from "#app/base/attachInfo";
import type { DefenceRecord, DeviceRecord, Fields, HomeRecord, Id, VdeviceRecord } from "#app/base/records";
import { toggleCommand } from "#app/catalogue/kinds/channels";
import { defenceObj } from "#app/catalogue/kinds/zones";
import { findRecord, recordKey } from "#app/model/recordKey";
import { roomNameOf } from "#app/model/roomName";
import { appText } from "#app/translation/appText";

/** What the lists of editors show: something that can act, and what it shall do. Without `function` it isn't chosen. */
export interface EditorItem {
  name: string;
  /** Name of its picture. */
  icon?: string;
  roomId?: Id;
  deviceModel: { attachInfo?: AttachInfo; alias?: string };
  function?: Fields;
}

/** A device or a virtual device in an editor. It names the model's own record, which editors only read. */
export interface SceneListItem extends EditorItem, ItemTarget {
  type: "device" | "vdevice";
  deviceModel: DeviceRecord | VdeviceRecord;
  deviceKey: string;
  channel: Id;
  outdoorAddr: Id;
  /** Seconds to wait before its action. */
  delay?: number;
  /** The days and the hours that its action is limited to. */
  dlActionCron?: string;
  dlActionTime?: string[];
}

/** A security zone in an editor, to be armed or disarmed. */
export interface DefenceItem extends EditorItem {
  type: "defence";
  defenceId: Id;
}

/** Editors change what they are given: the stored action stays as it is. */
const withChannel = (value: Fields, ch: number): Fields => ({ ...structuredClone(value), ch });

/** Devices, gateways and indoor units. */
export function creatObjForDevice(device: DeviceRecord, value?: Fields): SceneListItem {
  const { deviceKey, deviceType, attachInfo, roomId, alias = "" } = device;
  return {
    type: "device",
    deviceModel: device,
    deviceKey,
    name: alias,
    channel: 1,
    outdoorAddr: -1,
    ...(deviceType !== undefined && { deviceType }),
    ...(attachInfo?.iconOnline !== undefined && { icon: attachInfo.iconOnline }),
    ...(roomId !== undefined && { roomId }),
    ...(value && { function: withChannel(value, 1) }),
  };
}

export function creatObjForVirtualDevice(vdevice: VdeviceRecord, value?: Fields): SceneListItem {
  const { masterDeviceKey, type, attachInfo, roomId, alias = "", channel = 1, outdoorAddr = -1 } = vdevice;
  return {
    type: "vdevice",
    deviceModel: vdevice,
    deviceKey: masterDeviceKey,
    name: alias,
    channel,
    outdoorAddr,
    ...(type !== undefined && { deviceType: type }),
    ...(attachInfo?.iconStateOn !== undefined && { icon: attachInfo.iconStateOn }),
    ...(roomId !== undefined && { roomId }),
    ...(value && { function: withChannel(value, Number(channel)) }),
  };
}

/** What can start a linkage, with its condition under the category that it belongs to. Channels never do. */
export function creatObjForDeviceTrigger(device: DeviceRecord, value: Fields, category: string): SceneListItem {
  const item = creatObjForDevice(device, value);
  return { ...item, function: { [category]: item.function } };
}

export const creatObjForDefence = (zone: DefenceRecord, value?: Fields): DefenceItem => ({
  type: "defence",
  defenceId: zone.defenceId,
  name: zone.alias ?? "",
  icon: defenceObj.iconOnline!,
  deviceModel: { ...zone, attachInfo: defenceObj },
  ...(value && { function: { ...value } }),
});

/** Whether the home still has what it names. */
export const existsInHome = ({ deviceModel }: SceneListItem): boolean =>
  findRecord(recordKey(deviceModel)) !== undefined;

/** Where it stands, in a list of what acts: only gateways are in no room. */
export const itemRoomText = (item: EditorItem): string | undefined =>
  item.roomId == null ? appText("网关") : roomNameOf(item);

/** What its kind says of its actions. */
export const sceneBlock = ({ deviceModel }: EditorItem): SceneBlock =>
  deviceModel.attachInfo?.scene ?? { supportCommon: false };

/** How its action reads; nothing while it has none. */
export const actionLabel = (item: EditorItem): ActionLabel | undefined =>
  item.function && sceneBlock(item).actionObject?.(item.function, item.deviceModel as HomeRecord);

/** What the buttons of an item have it do; "reverse" is to change from on to off or back. */
export type SwitchMode = "on" | "off" | "reverse";

const isReverse = (field: string): boolean => field.endsWith("_reverse");
export const isToggleAction = ({ function: action = {} }: EditorItem): boolean => Object.keys(action).some(isReverse);

/** An action without its order to change from on to off or back, beside which no other would count. */
const plain = (action: Fields): Fields =>
  Object.fromEntries(Object.entries(structuredClone(action)).filter(([field]) => !isReverse(field)));

/** The item switched by its buttons. Others that show the old one see no change. */
export const switched = <T extends EditorItem>(item: T, state: SwitchMode): T => {
  if (state === "reverse") {
    const { channel } = item as ItemTarget;
    return { ...item, function: { ch: Number(channel), ...toggleCommand(channel) } };
  }
  const current = item.function && plain(item.function);
  const action = sceneBlock(item).jsonAccordState?.(state, current, item as ItemTarget);
  return action ? { ...item, function: action } : item;
};

/** The item chosen, with what its kind does by default; or, when it was chosen, without an action. */
export function toggled<T extends EditorItem>(item: T, isChosen = !item.function): T {
  const { function: _action, ...rest } = item;
  const { jsonDefault = item.deviceModel.attachInfo?.defence.alarmJsonDefault } = sceneBlock(item);
  const action = isChosen && jsonDefault?.(item as ItemTarget);
  return (action ? { ...rest, function: action } : rest) as T;
}

/**
 * A scene's action as keys of panels take it: with the code of its kind. An order to change from on to off or back, which
 * their editors don't offer, gives way to what the kind does by default.
 */
export function toPanelKeyItem(item: SceneListItem): SceneListItem {
  const usual = toggled(item, true);
  const { type } = usual.function ?? {};
  if (isToggleAction(item)) return usual;
  return type === undefined ? item : { ...item, function: { ...item.function, type } };
}
