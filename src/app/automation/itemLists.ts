import type { AttachInfo } from "#app/base/attachInfo";
import { groupBy } from "#app/base/groupBy";
import type { Id, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { recordKey } from "#app/model/recordKey";
import { isNormalZone } from "#app/model/zones";
import { appText } from "#app/translation/appText";
import type { ChooserRoom } from "#app/widgets/lists/sectionsByRoom";
import {
  creatObjForDefence,
  creatObjForDevice,
  creatObjForVirtualDevice,
  type DefenceItem,
  type SceneListItem,
} from "./editorItem";
import { hasControl } from "./keyControls";

interface Purpose {
  /** Whether a kind can serve it. */
  fits(info: AttachInfo): boolean;
  /** Gateways can act too, ahead of the devices. */
  offersGateways?: boolean;
  /** Only what has a code in the controls of keys. */
  isCoded?: boolean;
}

const acts = ({ scene }: AttachInfo) => scene.supportCommon;
const SCENE: Purpose = { fits: acts, offersGateways: true };

/** What devices are chosen for. All else is a scene, also the type names that some panels come with. */
const PURPOSES = new Map<string | undefined, Purpose>([
  ["deviceLink", { fits: ({ deviceLink }) => deviceLink.supportTrigger }],
  ["securityLink", { fits: ({ defence }) => defence.supportSensor }],
  ["touchControl", { fits: acts }],
  ["multifunctionPanel", { fits: acts }],
  ["fourStemNode", { fits: acts, isCoded: true }],
  ["newfourStemNode", { ...SCENE, isCoded: true }],
  ["lcd", { fits: acts, isCoded: true }],
]);

type Choice = Pick<SceneListItem, "function" | "dlActionCron" | "dlActionTime">;

/** What was chosen for an item, without the item. */
const choiceOf = ({ function: action, dlActionCron, dlActionTime }: Choice): Choice => ({
  ...(action && { function: action }),
  ...(dlActionCron !== undefined && { dlActionCron }),
  ...(dlActionTime !== undefined && { dlActionTime }),
});

/** What was chosen before, by the record that it is for. Two actions of the same one become one. */
function choicesByKey(chosen: Iterable<SceneListItem>): Map<string, Choice> {
  const choices = new Map<string, Choice>();
  for (const item of chosen) {
    const key = recordKey(item.deviceModel);
    const earlier = choices.get(key);
    const choice = choiceOf(item);
    const action = choice.function && { function: { ...earlier?.function, ...choice.function } };
    choices.set(key, { ...earlier, ...choice, ...action });
  }
  return choices;
}

/** Some gateways have channels of their own. */
const hangsOn = (gatewayKey: string, { deviceInfo, masterDeviceKey }: VdeviceRecord): boolean =>
  deviceInfo?.gatewayDeviceKey === gatewayKey || masterDeviceKey === gatewayKey;

/**
 * What an editor offers for a purpose; the chosen ones have their actions. By the scene's rule linkages and zones choose
 * what they switch, not what they watch.
 */
export function getDisplayDeviceArray(
  chosen: Iterable<SceneListItem> = [],
  purpose?: string,
  gatewayKey?: string,
  isSceneRule = false,
): SceneListItem[] {
  const { fits, offersGateways, isCoded } = (!isSceneRule && PURPOSES.get(purpose)) || SCENE;
  const isOffered = ({ attachInfo }: { attachInfo?: AttachInfo }) => attachInfo !== undefined && fits(attachInfo);
  const devices = [...AppData.deviceMap.values()].filter(
    (device) => isOffered(device) && (!gatewayKey || device.gatewayDeviceKey === gatewayKey),
  );
  const channels = [...AppData.vDeviceMap.values()].filter(
    (vdevice) => isOffered(vdevice) && (!gatewayKey || hangsOn(gatewayKey, vdevice)),
  );
  if (devices.length + channels.length === 0) return [];
  const gateways = offersGateways ? [...AppData.gatewayMap.values()].filter(isOffered) : [];
  const choices = choicesByKey(chosen);
  const items = [
    ...[...gateways, ...devices].map((device) => creatObjForDevice(device)),
    ...channels.map((vdevice) => creatObjForVirtualDevice(vdevice)),
  ];
  return (isCoded ? items.filter(hasControl) : items).map((item) => ({
    ...item,
    ...choices.get(recordKey(item.deviceModel)),
  }));
}

/** Linkages can await several things of one device, and have it do several: each chosen one stands for itself. */
export function withSelectedActions(
  offered: readonly SceneListItem[],
  chosen: Iterable<SceneListItem>,
): SceneListItem[] {
  const byKey = groupBy(chosen, ({ deviceModel }) => recordKey(deviceModel));
  return offered.flatMap((item) => {
    const own = byKey.get(recordKey(item.deviceModel)) ?? [{}];
    return own.map((choice) => ({ ...item, ...choiceOf(choice) }));
  });
}

/** The zones that can be disarmed; the chosen ones have their actions. */
export function getDisplayDefenceArray(chosen: Iterable<DefenceItem> = []): DefenceItem[] {
  const actions = new Map(Array.from(chosen, (item) => [String(item.defenceId), item.function]));
  return [...AppData.defenceMap.values()]
    .filter(isNormalZone)
    .map((zone) => creatObjForDefence(zone, actions.get(String(zone.defenceId))));
}

/** The indoor units, which can sound an alarm; the chosen ones have their actions. */
export function getDisplayIndoorArray(chosen: Iterable<SceneListItem> = []): SceneListItem[] {
  const actions = new Map(Array.from(chosen, (item) => [item.deviceKey, item.function]));
  return [...AppData.intercomMap.values()]
    .filter(({ attachInfo }) => attachInfo?.defence.supportAlarm)
    .map((unit) => creatObjForDevice(unit, actions.get(unit.deviceKey)));
}

/** The rooms of the items, in the order of their first ones. Items of a deleted room have none. */
export function getDispalyRoomArray(items: Iterable<{ roomId?: Id | null }>): ChooserRoom[] {
  const rooms = new Map<string | undefined, ChooserRoom>();
  for (const { roomId } of items) {
    const key = roomId == null ? undefined : String(roomId);
    if (rooms.has(key)) continue;
    const room = key === undefined ? { roomName: appText("网关") } : AppData.roomMap.get(key);
    if (room) rooms.set(key, room);
  }
  return [...rooms.values()];
}
