import type { Fields, RoomContentEntry } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { type House, newId } from "./House";

/** The favorites, or the order of a room's contents. */
type Order = "common" | "room";

const FAVORITE = 2;

/** Returns the entry of a device, channel or scene in a sort order. */
export function toStoredOrderEntry(record: Fields, order: Order): RoomContentEntry {
  const [device, channel, scene] = order === "common" ? [1, 4, 3] : [5, 6, 7];
  if ("sceneId" in record) return { type: scene, keyword: record["sceneId"] };
  if ("vdeviceId" in record) return { type: channel, keyword: String(record["vdeviceId"]) };
  return { type: device, keyword: record["deviceKey"] };
}

export const storedOrderKey = ({ type, keyword }: RoomContentEntry): string => `${type} ${keyword}`;

/** Returns everything that a sort order can contain, by the key of its entry. */
export function sortableItems({ devices, gateways, intercoms, scenes }: House, order: Order): Map<string, Fields> {
  const masters = [...devices.values(), ...gateways.values(), ...intercoms.values()].map(({ record }) => record);
  const records: Fields[] = [
    ...masters.slice(0, devices.size),
    ...masters.flatMap(({ vdeviceList = [] }) => vdeviceList),
    ...scenes.values(),
  ];
  return new Map(records.map((record) => [storedOrderKey(toStoredOrderEntry(record, order)), record]));
}

/** Updates the sort orders after a change in the house: removes deleted entries, and adds new favorites at the end. */
export function updateSortOrders(house: House): void {
  const favorites = sortableItems(house, "common");
  for (const [name, { commonFlag }] of favorites) if (!sameId(commonFlag, FAVORITE)) favorites.delete(name);
  house.common = house.common.filter((entry) => favorites.has(storedOrderKey(entry)));
  for (const entry of house.common) favorites.delete(storedOrderKey(entry));
  for (const record of favorites.values())
    house.common.push({ id: newId(house), ...toStoredOrderEntry(record, "common") });

  const contents = sortableItems(house, "room");
  for (const room of house.rooms.values()) {
    const { roomSenenDevSortList: order } = room;
    if (Array.isArray(order)) room.roomSenenDevSortList = order.filter((entry) => contents.has(storedOrderKey(entry)));
  }
}
