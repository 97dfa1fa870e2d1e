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

/** What an order calls an entry: a kind and an id. Favourites and rooms number the kinds differently. */
export const FAVORITE_TYPES = { device: 1, scene: 3, vdevice: 4 };
export const ROOM_CONTENT_TYPES = { device: 5, vdevice: 6, scene: 7 };

export const orderEntryKey = ({ type, keyword }: { type: Id; keyword: Id }): string => `${type} ${keyword}`;

export function toOrderEntry(item: HomeRecord | SceneRecord, kinds: typeof FAVORITE_TYPES) {
  if ("sceneId" in item) return { type: kinds.scene, keyword: item.sceneId };
  if ("vdeviceId" in item) return { type: kinds.vdevice, keyword: item.vdeviceId };
  return { type: kinds.device, keyword: item.deviceKey ?? "" };
}

const nameBy = (kinds: typeof FAVORITE_TYPES) => (item: HomeRecord | SceneRecord) =>
  orderEntryKey(toOrderEntry(item, kinds));

/** The records that have cards and pass, devices first; each is marked with what it is. */
export function cardRecords(passes: (record: HomeRecord) => boolean = () => true, withMeters = false): HomeRecord[] {
  const take = (map: Map<unknown, HomeRecord>, isVdevice: boolean) => {
    const taken = [...map.values()].filter((record) => record.attachInfo?.isShowHomePage && passes(record));
    for (const record of taken) record.isVdevice = isVdevice;
    return taken;
  };
  const devices = [...take(AppData.deviceMap, false), ...take(AppData.vDeviceMap, true)];
  return withMeters ? [...devices, ...take(AppData.meterMap, true)] : devices;
}

/** Favourite devices in the order of the favourites. */
export function favoriteDevices({ withMeters = false } = {}): HomeRecord[] {
  const all = cardRecords(({ commonFlag }) => sameId(commonFlag, 2), withMeters);
  return orderedFirst(all, [...AppData.commonDevMap.values()].map(orderEntryKey), nameBy(FAVORITE_TYPES));
}

/** The content order of a room; the cache gives it as text, which is parsed once. */
function contentOrder(room: RoomRecord): string[] {
  if (typeof room.roomSenenDevSortList === "string") {
    room.roomSenenDevSortList = recordsIn(parseJson(room.roomSenenDevSortList)) as RoomContentEntry[];
  }
  return (room.roomSenenDevSortList ?? []).map(orderEntryKey);
}

/** Devices of a room: as the model has them, or in the order that the user gave the room. */
export function roomDevices(room: RoomRecord, { ordered = false } = {}): HomeRecord[] {
  const all = cardRecords(({ roomId }) => sameId(roomId, room.roomId));
  return ordered ? orderedFirst(all, contentOrder(room), nameBy(ROOM_CONTENT_TYPES)) : all;
}

const isEnabledScene = ({ flag, state }: SceneRecord): boolean => sameId(flag, 0) && state === "enable";
const isInRoom = ({ roomId }: SceneRecord): boolean => AppData.roomMap.has(String(roomId ?? ""));

/** Scenes that stand among the favourites: marked so, or never marked and in no room. */
export const favoriteScenes = (limit = Number.POSITIVE_INFINITY): SceneRecord[] =>
  [...AppData.sceneMap.values()]
    .filter(isEnabledScene)
    .filter((scene) => sameId(scene.commonFlag, 2) || ((scene.commonFlag ?? null) === null && !isInRoom(scene)))
    .slice(0, limit);

/** Enabled scenes in no room, or in one that is gone. */
export const roomlessScenes = (): SceneRecord[] =>
  [...AppData.sceneMap.values()].filter((scene) => isEnabledScene(scene) && !isInRoom(scene));

/** Enabled scenes of a room, as the model has them. */
export const roomScenes = (room: RoomRecord): SceneRecord[] =>
  [...AppData.sceneMap.values()].filter((scene) => sameId(scene.roomId, room.roomId) && isEnabledScene(scene));

/** The first scenes of a room, linkages and switched-off ones too, in the order that the user gave the room. */
export function firstRoomScenes(room: RoomRecord, limit: number): SceneRecord[] {
  const first = [...AppData.sceneMap.values()].filter(({ roomId }) => sameId(roomId, room.roomId)).slice(0, limit);
  return orderedFirst(first, contentOrder(room), nameBy(ROOM_CONTENT_TYPES));
}

/** Meters of a room, in map order. */
export const roomMeters = (room: RoomRecord): MeterRecord[] =>
  [...AppData.meterMap.values()].filter(({ roomId }) => sameId(roomId, room.roomId));

/** The device through which a meter is read, whose state its card shows. A meter without one has no card. */
export function collectorOf(record: HomeRecord): DeviceRecord | undefined {
  return isCollectorMeter(record) ? AppData.deviceMap.get(String(record.deviceKey)) : undefined;
}
