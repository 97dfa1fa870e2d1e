import type { ActionLabel, AttachInfo, ItemTarget, SceneBlock } from "#app/base/attachInfo";
import type { DefenceRecord, DeviceRecord, Fields, HomeRecord, Id, VdeviceRecord } from "#app/base/records";
import { toggleCommand } from "#app/catalogue/kinds/channels";
import { defenceObj } from "#app/catalogue/kinds/zones";
import { findRecord, recordKey } from "#app/model/recordKey";
import { roomNameOf } from "#app/model/roomName";
import { appText } from "#app/translation/appText";

/**
 * An item in the lists of editors: a device or zone, and its action or condition. Without `function` it isn't selected.
 */
export interface EditorItem {
  name: string;
  /** Name of the icon. */
  icon?: string;
  roomId?: Id;
  deviceModel: { attachInfo?: AttachInfo; alias?: string };
  function?: Fields;
}

/** A device or virtual device in an editor. `deviceModel` is the model's record, so editors must not change it. */
export interface SceneListItem extends EditorItem, ItemTarget {
  type: "device" | "vdevice";
  deviceModel: DeviceRecord | VdeviceRecord;
  deviceKey: string;
  channel: Id;
  outdoorAddr: Id;
  /** Delay before the action (s). */
  delay?: number;
  /** Days and hours to which the action is limited. */
  dlActionCron?: string;
  dlActionTime?: string[];
}

/** A security zone in an editor, to be armed or disarmed. */
export interface DefenceItem extends EditorItem {
  type: "defence";
  defenceId: Id;
}

/** Copies the action, because editors change it and the stored one must stay as it is. */
const withChannel = (value: Fields, ch: number): Fields => ({ ...structuredClone(value), ch });

/** Creates an item for a device, gateway or indoor station. */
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

/**
 * Creates an item for a device that triggers a linkage, with its condition under the category. Channels never trigger
 * one.
 */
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

/** Returns the same key for all items of a device or zone. */
export const itemKey = (item: SceneListItem | DefenceItem): string =>
  item.type === "defence" ? `z:${item.defenceId}` : recordKey(item.deviceModel);

/** Returns whether the item's device still exists. */
export const existsInHome = ({ deviceModel }: SceneListItem): boolean =>
  findRecord(recordKey(deviceModel)) !== undefined;

/** Returns the name of the item's room. Gateways have none: for them it returns "网关". */
export const itemRoomText = (item: EditorItem): string | undefined =>
  item.roomId == null ? appText("网关") : roomNameOf(item);

/** Returns the properties of the item's kind for actions. */
export const sceneBlockOf = ({ deviceModel }: EditorItem): SceneBlock =>
  deviceModel.attachInfo?.scene ?? { supportCommon: false };

/** Returns the label of the item's action, or `undefined` if it has none. */
export const actionLabel = (item: EditorItem): ActionLabel | undefined =>
  item.function && sceneBlockOf(item).actionObject?.(item.function, item.deviceModel as HomeRecord);

/** Effect of an item's button: "reverse" toggles the item. */
export type SwitchMode = "on" | "off" | "reverse";

const isReverse = (field: string): boolean => field.endsWith("_reverse");
export const isToggleAction = ({ function: action = {} }: EditorItem): boolean => Object.keys(action).some(isReverse);

/** Returns the action without its toggle fields, which would override all others. */
const withoutToggles = (action: Fields): Fields =>
  Object.fromEntries(Object.entries(structuredClone(action)).filter(([field]) => !isReverse(field)));

/** Returns a copy of the item with the action for this button. */
export const withSwitchAction = <T extends EditorItem>(item: T, state: SwitchMode): T => {
  if (state === "reverse") {
    const { channel } = item as ItemTarget;
    return { ...item, function: { ch: Number(channel), ...toggleCommand(channel) } };
  }
  const current = item.function && withoutToggles(item.function);
  const action = sceneBlockOf(item).jsonAccordState?.(state, current, item as ItemTarget);
  return action ? { ...item, function: action } : item;
};

/**
 * Returns a copy of the item that is selected, with the default action of its kind, or not selected, without an action.
 */
export function withSelection<T extends EditorItem>(item: T, isChosen = !item.function): T {
  const { function: _action, ...rest } = item;
  const { jsonDefault = item.deviceModel.attachInfo?.defence.alarmJsonDefault } = sceneBlockOf(item);
  const action = isChosen && jsonDefault?.(item as ItemTarget);
  return (action ? { ...rest, function: action } : rest) as T;
}

/**
 * Converts an item of a scene for a panel's button: adds the code of its kind. A toggle action, which the editors of
 * panels don't offer, is replaced by the default action of its kind.
 */
export function toPanelKeyItem(item: SceneListItem): SceneListItem {
  const defaultItem = withSelection(item, true);
  const { type } = defaultItem.function ?? {};
  if (isToggleAction(item)) return defaultItem;
  return type === undefined ? item : { ...item, function: { ...item.function, type } };
}
