import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import type { Fields, RoomContentEntry } from "#app/base/records";
import type { Device } from "../devices/Device";
import type { House } from "./House";
import { updateSortOrders } from "./sortOrders";

/** Fields that belong to the position in the house and not to the device itself. */
const PLACE = ["alias", "roomId", "commonFlag", "tag", "alarmConfig", "push_delay_time", "vdeviceList"];

/** Cameras keep their own configuration, which contains their icon and verification code. */
const CAMERAS: string[] = [DeviceType.TYPE_LECHANGE, DeviceType.TYPE_EZVIZ];

/** Replaces a device or gateway with a new one of the same kind, and updates everything that refers to it. */
export function swapDevice(house: House, old: Device, successor: Device): void {
  const [oldKey, newKey] = [old.record.deviceKey, successor.record.deviceKey];
  const [from, to]: Fields[] = [old.record, successor.record];
  for (const field of PLACE) to[field] = from[field];
  for (const channel of successor.record.vdeviceList ?? []) channel.masterDeviceKey = newKey;
  if (!CAMERAS.includes(convertSnToType(successor.record.sn))) successor.state.configuration = old.state.configuration;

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
  updateSortOrders(house);
  // Scenes and zones refer to devices in actions and, at any depth, in conditions. Panels do so for their keys.
  const renamed = (field: string, value: unknown) => (/deviceKey$/i.test(field) && value === oldKey ? newKey : value);
  for (const { state } of [...house.devices.values(), ...house.gateways.values()])
    state.configuration = JSON.parse(JSON.stringify(state.configuration), renamed);
  const rewritten = <R>(records: Map<string, R>): Map<string, R> =>
    new Map([...records].map(([id, record]) => [id, JSON.parse(JSON.stringify(record), renamed)]));
  house.scenes = rewritten(house.scenes);
  house.zones = rewritten(house.zones);
}
