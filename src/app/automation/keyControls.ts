import { debug } from "#app/base/debug";
import { groupBy } from "#app/base/groupBy";
import { recordsIn } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { controlTypes } from "#app/catalogue/panels/controlTypes";
import type { SlaveDevice } from "#app/catalogue/slaveDevices";
import { AppData } from "#app/model/AppData";
import {
  creatObjForDevice,
  creatObjForVirtualDevice,
  type SceneListItem,
  sceneBlockOf,
  withSelection,
} from "./editorItem";

/*
 * Buttons of LCD panels and stem nodes store their actions in a separate format: a flat list of controls, each with the
 * code of its kind (`controlTypes`).
 */

/** Returns the control of a button that switches a single lamp. */
export const lampControl = ({ slave_deviceKey, slave_channel }: SlaveDevice): Fields => ({
  type: controlTypes.switch,
  deviceKey: slave_deviceKey,
  ch: slave_channel,
  switch_ch1: true,
});

/** Returns the lamp of a button that runs no scene, as a list with at most one entry. */
export const lampsControlledBy = (controls: readonly Fields[]): SlaveDevice[] =>
  controls.slice(0, 1).map(({ deviceKey, ch }) => ({
    channel: 1,
    slave_deviceKey: String(deviceKey),
    slave_channel: ch,
  }));

const CODES: readonly unknown[] = Object.values(controlTypes);

/**
 * Returns whether the item is an indoor unit of an air conditioner. These have no code: all units of a master share one
 * control, which has it.
 */
const isUnit = ({ deviceModel }: SceneListItem): boolean =>
  deviceModel.attachInfo?.scene.stored?.list === "slave_status";

/** Returns whether buttons can control the item. Some kinds support scenes, but have no code. */
export const hasControl = (item: SceneListItem): boolean =>
  isUnit(item) || CODES.includes(withSelection(item, true).function?.["type"]);

/** Returns the action that a control contains for this channel of its master, or `undefined` if there is none. */
function actionFor({ deviceKey: _key, ...control }: Fields, channel: VdeviceRecord): Fields | undefined {
  const { type, ch, switch_ch1 } = control;
  if (Number(type) !== controlTypes.switch) return channel.attachInfo?.scene.stored?.read?.(control, channel);
  // The field has this name for every channel.
  return sameId(channel.channel, ch) ? { type, ch, [`switch_ch${ch}`]: switch_ch1 } : undefined;
}

function itemsOf(control: Fields, channels: readonly VdeviceRecord[]): SceneListItem[] {
  const { deviceKey, ...action } = control;
  const device = AppData.deviceMap.get(deviceKey) ?? AppData.gatewayMap.get(deviceKey);
  if (!device) return [];
  if (!CODES.includes(Number(action["type"]))) {
    debug("干接点,LCD情景模式----数据出现错误");
    return [];
  }
  if (!device.attachInfo?.hasVdevice) return [creatObjForDevice(device, action)];
  return channels.flatMap((channel) => {
    const action = actionFor(control, channel);
    return action ? [creatObjForVirtualDevice(channel, action)] : [];
  });
}

/** Converts a button's controls to editor items. Skips deleted devices, and those that support no actions. */
export function DeviceConfigSceneDecode(controls: readonly Fields[] | undefined): SceneListItem[] {
  const channels = groupBy(AppData.vDeviceMap.values(), ({ masterDeviceKey }) => masterDeviceKey);
  return recordsIn(controls)
    .flatMap((control) => itemsOf(control, channels.get(control["deviceKey"]) ?? []))
    .filter((item) => sceneBlockOf(item).supportCommon);
}

function controlOf({ deviceKey, function: action }: SceneListItem): Fields {
  const { type, ch = 1 } = action!;
  if (Number(type) !== controlTypes.switch) return { ...action, deviceKey };
  // Actions from scenes may contain a channel's state in a field without its number.
  return { deviceKey, type, ch, switch_ch1: action![`switch_ch${ch}`] ?? action!["switch"] };
}

/** Converts items to a button's controls. The indoor units of a master share one control, at the end. */
export function DeviceConfigSceneEncode(items: readonly SceneListItem[]): Fields[] {
  const acting = items.filter((item) => item.function);
  const units = groupBy(acting.filter(isUnit), ({ deviceKey }) => deviceKey);
  return structuredClone([
    ...acting.filter((item) => !isUnit(item)).map(controlOf),
    ...Array.from(units, ([deviceKey, group]) => ({
      type: controlTypes.vrv,
      deviceKey,
      slave_status: group.map((unit) => unit.function),
    })),
  ]);
}
