import type { CommonUseEntry, DeviceRecord, Fields, Id, VdeviceRecord } from "../../app/base/records";
import { WiFiDeviceTopicKey } from "../../app/base/WiFiDeviceTopicKey";
import { Device } from "../devices/Device";
import type { DeviceKind } from "../devices/DeviceKind";
import { deviceKinds, type KindName } from "../devices/deviceKinds";
import { typeCodes } from "../devices/typeCodes";
import { buildScene } from "./buildScene";
import { emptyHouse } from "./emptyHouse";
import { findTarget, type House, type Target } from "./House";
import type { HousePlan, PlannedDevice, PlannedMeter } from "./HousePlan";
import { entryOf } from "./orders";

const HOUSE_ID = 1;
const FIRST_ROOM = 101;

/** The virtual devices of a device; `names` are the user's. */
function channelsOf({ channels = [] }: DeviceKind, masterDeviceKey: string, roomId: Id, names?: string[]) {
  // A key may hold letters; read as hexadecimal digits it gives a number of its own.
  const master = Number(masterDeviceKey) || Number.parseInt(masterDeviceKey, 16);
  return channels.slice(0, names?.length).map((own, index): VdeviceRecord => {
    const channel = index + 1;
    const vdeviceId = master * 100 + channel;
    return {
      vdeviceId,
      id: vdeviceId,
      masterDeviceKey,
      roomId,
      channel,
      commonFlag: 1,
      ...own,
      ...(names && { alias: names[index] }),
    };
  });
}

function newDevice(name: KindName, deviceKey: string, state: Fields, own: Partial<DeviceRecord>, names?: string[]) {
  const kind = deviceKinds[name];
  const code = typeCodes.get(name)!;
  const vdeviceList = channelsOf(kind, deviceKey, own.roomId ?? FIRST_ROOM, names);
  const record = {
    deviceKey,
    houseId: HOUSE_ID,
    sn: `${code}${deviceKey}0`,
    typecode: code,
    typeName: kind.typeName,
    swVersion: "1.2.0",
    offline: false,
    ...own,
    ...kind.record,
    ...(vdeviceList.length > 0 && { vdeviceList }),
  };
  return new Device(record, { function: { ...kind.function, ...state }, configuration: { ...kind.configuration } });
}

function furnish(house: House, plan: PlannedDevice, roomId: number, gatewayKey: string): void {
  const { name, kind, state = {}, channels, key } = plan;
  const { wifi } = deviceKinds[kind];
  const deviceKey = key ?? String(20_000_001 + house.devices.size);
  const link = wifi
    ? { gatewayDeviceKey: WiFiDeviceTopicKey[wifi], channel: "wifi" }
    : { gatewayDeviceKey: gatewayKey, channel: "plc" };
  const record = { alias: name, roomId, ...link, commonFlag: 1 };
  house.devices.set(deviceKey, newDevice(kind, deviceKey, state, record, channels));
}

function addMeter(house: House, { name, type, device, reading }: PlannedMeter, roomId: number): void {
  const number = house.meters.length + 1;
  const { deviceKey } = [...house.devices.values()].find(({ record }) => record.alias === device)!.record;
  const meterValue = JSON.stringify({ function: reading });
  const ids = { deviceKey, meterId: number, meterNo: String(40_000_000 + number) };
  house.meters.push({ ...ids, type, alias: name, roomId, state: 1, commonFlag: type === 2 ? 2 : 1, meterValue });
}

const recordOf = ({ device, channel, scene }: Target): Fields => scene ?? channel ?? device!.record;

/** Makes the records of a house out of its plan. */
export function buildHouse(plan: HousePlan): House {
  const house: House = {
    ...emptyHouse(HOUSE_ID),
    record: { houseId: HOUSE_ID, name: plan.name, location: plan.location },
  };
  const gatewayKeys = plan.gateways.map(({ name, kind = "gateway", offline = false }, index) => {
    const key = String(10_000_001 + index);
    house.gateways.set(key, newDevice(kind, key, {}, { alias: name, offline }));
    return key;
  });
  (plan.intercoms ?? []).forEach(({ name, kind }, index) => {
    const key = String(30_000_001 + index);
    house.intercoms.set(key, newDevice(kind, key, {}, { alias: name }));
  });
  plan.rooms.forEach(({ name, picture, gateway, devices, meters = [] }, index) => {
    const roomId = FIRST_ROOM + index;
    const status = index === 0 ? "1" : "0";
    house.rooms.set(String(roomId), { roomId, roomName: name, houseId: HOUSE_ID, imageId: picture, status });
    for (const device of devices) furnish(house, device, roomId, gatewayKeys[device.gateway ?? gateway]);
    for (const meter of meters) addMeter(house, meter, roomId);
  });
  plan.scenes.forEach((scene, index) => {
    const sceneId = 501 + index;
    house.scenes.set(String(sceneId), { sceneId, houseId: HOUSE_ID, ...buildScene(house, scene) });
  });
  house.common = plan.common.map((name, index): CommonUseEntry => {
    const record = recordOf(findTarget(house, name));
    record["commonFlag"] = 2;
    return { id: 901 + index, ...entryOf(record, "common") };
  });
  [...house.rooms.values()].forEach((room, index) => {
    const { name, order } = plan.rooms[index];
    if (order)
      room.roomSenenDevSortList = order.map((item) => entryOf(recordOf(findTarget(house, name + item)), "room"));
  });
  return house;
}
