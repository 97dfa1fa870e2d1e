import { parseJson, recordsIn } from "#app/base/parseJson";
import type {
  DeviceRecord,
  HomeRecord,
  Id,
  MeterRecord,
  RoomContentEntry,
  RoomRecord,
  SceneRecord,
} from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isCollectorMeter } from "#app/catalogue/kindGroups";
import { AppData } from "#app/model/AppData";
import { orderedFirst } from "#app/model/orderedFirst";

/**
 * Type numbers of the entries in a stored order, which consist of a type and an id. Favorites and rooms use different
 * ones.
 */
export const FAVORITE_TYPES = { device: 1, scene: 3, vdevice: 4 };
export const ROOM_CONTENT_TYPES = { device: 5, vdevice: 6, scene: 7 };

export const orderEntryKey = ({ type, keyword }: { type: Id; keyword: Id }): string => `${type} ${keyword}`;

export function toOrderEntry(item: HomeRecord | SceneRecord, kinds: typeof FAVORITE_TYPES) {
  if ("sceneId" in item) return { type: kinds.scene, keyword: item.sceneId };
  if ("vdeviceId" in item) return { type: kinds.vdevice, keyword: item.vdeviceId };
  return { type: kinds.device, keyword: item.deviceKey ?? "" };
}

const keyBy = (kinds: typeof FAVORITE_TYPES) => (item: HomeRecord | SceneRecord) =>
  orderEntryKey(toOrderEntry(item, kinds));

/** Returns the records that have cards and match `passes`, devices first. Sets `isVdevice` on each of them. */
export function cardRecords(passes: (record: HomeRecord) => boolean = () => true, withMeters = false): HomeRecord[] {
  const recordsOf = (map: Map<unknown, HomeRecord>, isVdevice: boolean) => {
    const matches = [...map.values()].filter((record) => record.attachInfo?.isShowHomePage && passes(record));
    for (const record of matches) record.isVdevice = isVdevice;
    return matches;
  };
  const devices = [...recordsOf(AppData.deviceMap, false), ...recordsOf(AppData.vDeviceMap, true)];
  return withMeters ? [...devices, ...recordsOf(AppData.meterMap, true)] : devices;
}

/** Favorite devices, sorted by the order of the favorites. */
export function favoriteDevices({ withMeters = false } = {}): HomeRecord[] {
  const all = cardRecords(({ commonFlag }) => sameId(commonFlag, 2), withMeters);
  return orderedFirst(all, [...AppData.commonDevMap.values()].map(orderEntryKey), keyBy(FAVORITE_TYPES));
}

/** Returns the order of a room's contents. The cache contains it as JSON, which is parsed only once. */
function contentOrder(room: RoomRecord): string[] {
  if (typeof room.roomSenenDevSortList === "string") {
    room.roomSenenDevSortList = recordsIn(parseJson(room.roomSenenDevSortList)) as RoomContentEntry[];
  }
  return (room.roomSenenDevSortList ?? []).map(orderEntryKey);
}

/** Devices of a room, in the order of the model or, if `ordered`, in the user's order. */
export function roomDevices(room: RoomRecord, { ordered = false } = {}): HomeRecord[] {
  const all = cardRecords(({ roomId }) => sameId(roomId, room.roomId));
  return ordered ? orderedFirst(all, contentOrder(room), keyBy(ROOM_CONTENT_TYPES)) : all;
}

const isEnabledScene = ({ flag, state }: SceneRecord): boolean => sameId(flag, 0) && state === "enable";
const isInRoom = ({ roomId }: SceneRecord): boolean => AppData.roomMap.has(String(roomId ?? ""));

/** Scenes shown as favorites: those with the mark, and those that never got one and are in no room. */
export const favoriteScenes = (limit = Number.POSITIVE_INFINITY): SceneRecord[] =>
  [...AppData.sceneMap.values()]
    .filter(isEnabledScene)
    .filter((scene) => sameId(scene.commonFlag, 2) || ((scene.commonFlag ?? null) === null && !isInRoom(scene)))
    .slice(0, limit);

/** Enabled scenes in no room, or in a deleted one. */
export const roomlessScenes = (): SceneRecord[] =>
  [...AppData.sceneMap.values()].filter((scene) => isEnabledScene(scene) && !isInRoom(scene));

/** Enabled scenes of a room, in the order of the model. */
export const roomScenes = (room: RoomRecord): SceneRecord[] =>
  [...AppData.sceneMap.values()].filter((scene) => sameId(scene.roomId, room.roomId) && isEnabledScene(scene));

/** The first `limit` scenes of a room, sorted in the user's order. They include linkages and disabled scenes. */
export function firstRoomScenes(room: RoomRecord, limit: number): SceneRecord[] {
  const first = [...AppData.sceneMap.values()].filter(({ roomId }) => sameId(roomId, room.roomId)).slice(0, limit);
  return orderedFirst(first, contentOrder(room), keyBy(ROOM_CONTENT_TYPES));
}

/** Meters of a room, in map order. */
export const roomMeters = (room: RoomRecord): MeterRecord[] =>
  [...AppData.meterMap.values()].filter(({ roomId }) => sameId(roomId, room.roomId));

/** Returns the device through which a meter is read. The meter's card shows its state; without one there is no card. */
export function meterCollectorOf(record: HomeRecord): DeviceRecord | undefined {
  return isCollectorMeter(record) ? AppData.deviceMap.get(String(record.deviceKey)) : undefined;
}
