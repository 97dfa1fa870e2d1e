import type { Fields, RoomContentEntry } from "../../app/base/records";
import type { Device } from "../devices/Device";
import type { House } from "./House";
import { settleOrders } from "./orders";

/** What belongs to the place in the house, not to the device that stands there. */
const PLACE = ["alias", "roomId", "commonFlag", "tag", "alarmConfig", "vdeviceList"];

/** Puts a new device or gateway where an old one of its kind was, with all that hung on that and named it. */
export function takePlace(house: House, old: Device, successor: Device): void {
  const [oldKey, newKey] = [old.record.deviceKey, successor.record.deviceKey];
  const [from, to]: Fields[] = [old.record, successor.record];
  for (const field of PLACE) to[field] = from[field];
  for (const channel of successor.record.vdeviceList ?? []) channel.masterDeviceKey = newKey;
  successor.state.configuration = old.state.configuration;

  const replaced = (map: Map<string, Device>) =>
    new Map(
      [...map].flatMap(([key, device]) =>
        key === newKey ? [] : [key === oldKey ? [newKey, successor] : [key, device]],
      ),
    );
  house.devices = replaced(house.devices);
  house.gateways = replaced(house.gateways);
  house.intercoms = replaced(house.intercoms);
  for (const { record } of house.devices.values())
    if (record.gatewayDeviceKey === oldKey) record.gatewayDeviceKey = newKey;
  for (const meter of house.meters) if (meter.deviceKey === oldKey) meter.deviceKey = newKey;

  const passOn = <E extends RoomContentEntry>(order: E[]): E[] =>
    order
      .filter(({ keyword }) => keyword !== newKey)
      .map((entry) => (entry.keyword === oldKey ? { ...entry, keyword: newKey } : entry));
  house.common = passOn(house.common);
  for (const room of house.rooms.values()) {
    const { roomSenenDevSortList: order } = room;
    if (Array.isArray(order)) room.roomSenenDevSortList = passOn(order);
  }
  settleOrders(house);
  // Scenes name devices in their actions and, at any depth, in their conditions.
  const renamed = (key: string, value: unknown) => (key === "deviceKey" && value === oldKey ? newKey : value);
  house.scenes = new Map([...house.scenes].map(([id, scene]) => [id, JSON.parse(JSON.stringify(scene), renamed)]));
}
