import type { CommonUseEntry, DeviceRecord, Fields, RoomContentEntry, VdeviceRecord } from "../../app/base/records";
import { Device } from "../devices/Device";
import type { DeviceKind } from "../devices/DeviceKind";
import { deviceKinds } from "../devices/deviceKinds";
import { buildScene } from "./buildScene";
import { findTarget, type House, type Target } from "./House";
import type { HousePlan, PlannedDevice } from "./HousePlan";

const HOUSE_ID = 1;

function newDevice(kind: DeviceKind, deviceKey: string, state: Fields, own: Partial<DeviceRecord>): Device {
  const record = {
    deviceKey,
    houseId: HOUSE_ID,
    sn: `${kind.code}${deviceKey}0`,
    typecode: kind.code,
    typeName: kind.typeName,
    swVersion: "1.2.0",
    offline: false,
    ...own,
  };
  return new Device(record, { function: { ...kind.function, ...state }, configuration: { ...kind.configuration } });
}

function furnish(house: House, plan: PlannedDevice, roomId: number, gatewayDeviceKey: string): void {
  const { name, kind, state = {}, channels } = plan;
  const number = house.devices.size + 1;
  const deviceKey = String(20_000_000 + number);
  const { channelType }: DeviceKind = deviceKinds[kind];
  const vdeviceList = channels?.map((alias, index): VdeviceRecord => {
    const channel = index + 1;
    const type = Number(channelType);
    return {
      vdeviceId: number * 10 + channel,
      masterDeviceKey: deviceKey,
      roomId,
      alias,
      channel,
      type,
      commonFlag: 1,
    };
  });
  const record = { alias: name, roomId, gatewayDeviceKey, channel: "plc", commonFlag: 1 };
  house.devices.set(
    deviceKey,
    newDevice(deviceKinds[kind], deviceKey, state, { ...record, ...(vdeviceList && { vdeviceList }) }),
  );
}

/** Kinds of entry among the favourites, and in a room's content order. */
const ENTRY_TYPES = { device: [1, 5], channel: [4, 6], scene: [3, 7] } as const;

function entryOf({ device, channel, scene }: Target, list: 0 | 1): RoomContentEntry {
  if (scene) return { type: ENTRY_TYPES.scene[list], keyword: scene["sceneId"] };
  if (channel) return { type: ENTRY_TYPES.channel[list], keyword: String(channel["vdeviceId"]) };
  return { type: ENTRY_TYPES.device[list], keyword: device!.record.deviceKey };
}

/** Makes the records of a house out of its plan. */
export function buildHouse(plan: HousePlan): House {
  const house: House = {
    record: { houseId: HOUSE_ID, name: plan.name, location: plan.location },
    rooms: new Map(),
    gateways: new Map(),
    devices: new Map(),
    scenes: new Map(),
    common: [],
  };
  const gatewayKeys = plan.gateways.map(({ name, offline = false }, index) => {
    const key = String(10_000_001 + index);
    house.gateways.set(key, newDevice(deviceKinds.gateway, key, {}, { alias: name, offline }));
    return key;
  });
  plan.rooms.forEach(({ name, picture, gateway, devices }, index) => {
    const roomId = 101 + index;
    const status = index === 0 ? "1" : "0";
    house.rooms.set(String(roomId), { roomId, roomName: name, houseId: HOUSE_ID, imageId: picture, status });
    for (const device of devices) furnish(house, device, roomId, gatewayKeys[device.gateway ?? gateway]);
  });
  plan.scenes.forEach((scene, index) => {
    const sceneId = 501 + index;
    house.scenes.set(String(sceneId), { sceneId, houseId: HOUSE_ID, ...buildScene(house, scene) });
  });
  house.common = plan.common.map((name, index): CommonUseEntry => {
    const target = findTarget(house, name);
    Object.assign(target.scene ?? target.channel ?? target.device!.record, { commonFlag: 2 });
    return { id: 901 + index, ...entryOf(target, 0) };
  });
  [...house.rooms.values()].forEach((room, index) => {
    const { name, order } = plan.rooms[index];
    if (order) room.roomSenenDevSortList = order.map((item) => entryOf(findTarget(house, name + item), 1));
  });
  return house;
}
