import { debug } from "#app/base/debug";
import { groupBy } from "#app/base/groupBy";
import { recordsIn } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { SlaveDevice } from "#app/catalogue/slaveDevices";
import { AppData } from "#app/model/AppData";
import { controlTypes } from "./controlTypes";
import { creatObjForDevice, creatObjForVirtualDevice, type SceneListItem, sceneBlock, toggled } from "./editorItem";

/*
 * Keys of LCD panels and of stem nodes keep what they do in a form of their own: a flat list of controls, each with the
 * code of its kind.
 */

/** How a key keeps the one lamp that it switches. */
export const lampControl = ({ slave_deviceKey, slave_channel }: SlaveDevice): Fields => ({
  type: controlTypes.switch,
  deviceKey: slave_deviceKey,
  ch: slave_channel,
  switch_ch1: true,
});

/** The lamp of a key that runs no scene: none, or one. */
export const lampIn = (controls: readonly Fields[]): SlaveDevice[] =>
  controls.slice(0, 1).map(({ deviceKey, ch }) => ({
    channel: 1,
    slave_deviceKey: String(deviceKey),
    slave_channel: ch,
  }));

const CODES: readonly unknown[] = Object.values(controlTypes);

/** Indoor units carry no code: all of one master share a control that does. */
const isUnit = ({ deviceModel }: SceneListItem): boolean =>
  deviceModel.attachInfo?.scene.stored?.list === "slave_status";

/** Whether keys know what to do with it: not all that acts in scenes has a code. */
export const hasControl = (item: SceneListItem): boolean =>
  isUnit(item) || CODES.includes(toggled(item, true).function?.["type"]);

/** What a control has this channel of its master do, if anything. */
function actionFor({ deviceKey: _key, ...control }: Fields, channel: VdeviceRecord): Fields | undefined {
  const { type, ch, switch_ch1 } = control;
  if (Number(type) !== controlTypes.switch) return channel.attachInfo?.scene.stored?.read?.(control, channel);
  // Whatever the channel, its state goes by this name.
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

/** A key's controls as editors show them. What is gone, or can't act any more, is left out. */
export function DeviceConfigSceneDecode(controls: readonly Fields[] | undefined): SceneListItem[] {
  const channels = groupBy(AppData.vDeviceMap.values(), ({ masterDeviceKey }) => masterDeviceKey);
  return recordsIn(controls)
    .flatMap((control) => itemsOf(control, channels.get(control["deviceKey"]) ?? []))
    .filter((item) => sceneBlock(item).supportCommon);
}

function controlOf({ deviceKey, function: action }: SceneListItem): Fields {
  const { type, ch = 1 } = action!;
  if (Number(type) !== controlTypes.switch) return { ...action, deviceKey };
  // Scenes may name the state of a way without its number.
  return { deviceKey, type, ch, switch_ch1: action![`switch_ch${ch}`] ?? action!["switch"] };
}

/** The controls of a key; one for all indoor units of a master comes last. */
export function DeviceConfigSceneEncode(items: readonly SceneListItem[]): Fields[] {
  const acting = items.filter((item) => item.function);
  const units = groupBy(acting.filter(isUnit), ({ deviceKey }) => deviceKey);
  return structuredClone([
    ...acting.filter((item) => !isUnit(item)).map(controlOf),
    ...Array.from(units, ([deviceKey, own]) => ({
      type: controlTypes.vrv,
      deviceKey,
      slave_status: own.map((unit) => unit.function),
    })),
  ]);
}
