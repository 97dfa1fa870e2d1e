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
  /** Returns whether devices of this kind are offered. */
  matches(info: AttachInfo): boolean;
  /** Also offers gateways, before the devices. */
  offersGateways?: boolean;
  /** Offers only what `hasControl` accepts. */
  isCoded?: boolean;
}

const supportsActions = ({ scene }: AttachInfo) => scene.supportCommon;
const SCENE: Purpose = { matches: supportsActions, offersGateways: true };

/**
 * The purposes for which devices are selected. All others, such as the type names of some panels, are treated as a
 * scene.
 */
const PURPOSES = new Map<string | undefined, Purpose>([
  ["deviceLink", { matches: ({ deviceLink }) => deviceLink.supportTrigger }],
  ["securityLink", { matches: ({ defence }) => defence.supportSensor }],
  ["touchControl", { matches: supportsActions }],
  ["multifunctionPanel", { matches: supportsActions }],
  ["fourStemNode", { matches: supportsActions, isCoded: true }],
  ["newfourStemNode", { ...SCENE, isCoded: true }],
  ["lcd", { matches: supportsActions, isCoded: true }],
]);

type Choice = Pick<SceneListItem, "function" | "dlActionCron" | "dlActionTime">;

/** Returns only the action of an item and its limits. */
const choiceOf = ({ function: action, dlActionCron, dlActionTime }: Choice): Choice => ({
  ...(action && { function: action }),
  ...(dlActionCron !== undefined && { dlActionCron }),
  ...(dlActionTime !== undefined && { dlActionTime }),
});

/** Returns the selected actions by record key. Several actions for the same record are merged. */
function choicesByKey(selected: Iterable<SceneListItem>): Map<string, Choice> {
  const choices = new Map<string, Choice>();
  for (const item of selected) {
    const key = recordKey(item.deviceModel);
    const earlier = choices.get(key);
    const choice = choiceOf(item);
    const action = choice.function && { function: { ...earlier?.function, ...choice.function } };
    choices.set(key, { ...earlier, ...choice, ...action });
  }
  return choices;
}

/** Returns whether a virtual device belongs to this gateway. Some gateways are also masters of channels. */
const belongsTo = (gatewayKey: string, { deviceInfo, masterDeviceKey }: VdeviceRecord): boolean =>
  deviceInfo?.gatewayDeviceKey === gatewayKey || masterDeviceKey === gatewayKey;

/**
 * Returns the items that an editor offers for a purpose. Selected ones contain their action. `isSceneRule` makes
 * linkages and zones offer what they can control, instead of what can trigger them.
 */
export function getDisplayDeviceArray(
  selected: Iterable<SceneListItem> = [],
  purpose?: string,
  gatewayKey?: string,
  isSceneRule = false,
): SceneListItem[] {
  const { matches, offersGateways, isCoded } = (!isSceneRule && PURPOSES.get(purpose)) || SCENE;
  const isOffered = ({ attachInfo }: { attachInfo?: AttachInfo }) => attachInfo !== undefined && matches(attachInfo);
  const devices = [...AppData.deviceMap.values()].filter(
    (device) => isOffered(device) && (!gatewayKey || device.gatewayDeviceKey === gatewayKey),
  );
  const channels = [...AppData.vDeviceMap.values()].filter(
    (vdevice) => isOffered(vdevice) && (!gatewayKey || belongsTo(gatewayKey, vdevice)),
  );
  if (devices.length + channels.length === 0) return [];
  const gateways = offersGateways ? [...AppData.gatewayMap.values()].filter(isOffered) : [];
  const choices = choicesByKey(selected);
  const items = [
    ...[...gateways, ...devices].map((device) => creatObjForDevice(device)),
    ...channels.map((vdevice) => creatObjForVirtualDevice(vdevice)),
  ];
  return (isCoded ? items.filter(hasControl) : items).map((item) => ({
    ...item,
    ...choices.get(recordKey(item.deviceModel)),
  }));
}

/**
 * Adds the selected conditions or actions to the offered items. In linkages a device can have several of them: each one
 * gets its own item.
 */
export function withSelectedActions(
  offered: readonly SceneListItem[],
  selected: Iterable<SceneListItem>,
): SceneListItem[] {
  const byKey = groupBy(selected, ({ deviceModel }) => recordKey(deviceModel));
  return offered.flatMap((item) => {
    const choices = byKey.get(recordKey(item.deviceModel)) ?? [{}];
    return choices.map((choice) => ({ ...item, ...choiceOf(choice) }));
  });
}

/** Returns the zones that can be disarmed. Selected ones contain their action. */
export function getDisplayDefenceArray(selected: Iterable<DefenceItem> = []): DefenceItem[] {
  const actions = new Map(Array.from(selected, (item) => [String(item.defenceId), item.function]));
  return [...AppData.defenceMap.values()]
    .filter(isNormalZone)
    .map((zone) => creatObjForDefence(zone, actions.get(String(zone.defenceId))));
}

/** Returns the indoor stations that can sound an alarm. Selected ones contain their action. */
export function getDisplayIndoorArray(selected: Iterable<SceneListItem> = []): SceneListItem[] {
  const actions = new Map(Array.from(selected, (item) => [item.deviceKey, item.function]));
  return [...AppData.intercomMap.values()]
    .filter(({ attachInfo }) => attachInfo?.defence.supportAlarm)
    .map((station) => creatObjForDevice(station, actions.get(station.deviceKey)));
}

/** Returns the rooms of the items, in the order of their first items. Deleted rooms are skipped. */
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
