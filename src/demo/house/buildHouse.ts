import type { CommonUseEntry, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { kindOf } from "../devices/deviceKinds";
import { inLanguage } from "../language/inLanguage";
import { buildScene } from "./buildScene";
import { buildZone } from "./buildZone";
import { emptyHouse } from "./emptyHouse";
import { findTarget, type House, type Target } from "./House";
import type { HousePlan, PlannedDevice, PlannedMeter } from "./HousePlan";
import { newDevice } from "./newDevice";
import { MeterType, newMeter } from "./newMeter";
import { toStoredOrderEntry } from "./sortOrders";

const HOUSE_ID = 1;
const FIRST_ROOM = 101;

const inHouse = { houseId: HOUSE_ID };

function furnish(house: House, plan: PlannedDevice, roomId: number, gatewayDeviceKey: string): void {
  const {
    name: alias,
    kind,
    key = String(20_000_001 + house.devices.size),
    label,
    alarmConfig,
    energyClass,
    ...setup
  } = plan;
  const fields = {
    ...inHouse,
    alias,
    roomId,
    gatewayDeviceKey,
    commonFlag: 1,
    ...label,
    ...(alarmConfig && { alarmConfig }),
    ...(energyClass && { tag: JSON.stringify({ energy: [{ group_id: 1, categoryname: energyClass }] }) }),
  };
  house.devices.set(key, newDevice(kind, key, fields, setup));
}

/** Returns the number of a gateway's meter. Keys that show the meter refer to it by this number. */
const meterNamed = ({ rooms, meters }: House, name: string) =>
  meters.find(
    ({ type, roomId, alias }) =>
      sameId(type, MeterType.ELECTRICITY) && name === `${rooms.get(String(roomId))?.roomName}${alias}`,
  )?.meterNo;

/** Replaces the names of devices in a configuration with their keys. */
const withKeys = (house: House, configuration: Fields): Fields =>
  JSON.parse(JSON.stringify(configuration), (field, value) =>
    /deviceKey$/i.test(field) && value
      ? (meterNamed(house, value) ?? findTarget(house, value).device!.record.deviceKey)
      : value,
  );

/** Sets the channels of a floor heating panel. The panel's own channel is always number 1. */
function bind(house: House, panel: string, channels: string[]): void {
  findTarget(house, panel).device!.state.configuration["slave_device_configlist"] = channels.map((name) => {
    const { device, channel } = findTarget(house, name);
    return { channel: 1, slave_deviceKey: device!.record.deviceKey, slave_channel: channel!["channel"] };
  });
}

function addMeter(house: House, plan: PlannedMeter, roomId: number, gatewayKey: string): void {
  const { name: alias, type, device } = plan;
  const meterId = house.meters.length + 1;
  const reader = () => [...house.devices.values()].find(({ record }) => record.alias === device)!.record.deviceKey;
  const ids = { meterId, meterNo: String(40_000_000 + meterId), deviceKey: device ? reader() : gatewayKey };
  house.meters.push(newMeter(house, { ...ids, type, alias, roomId }));
}

const recordOf = ({ device, channel, scene }: Target): Fields => scene ?? channel ?? device!.record;

/** Translates the names. Must be the last step, because the plan refers to everything by its Chinese name. */
function translate(house: House, names?: HousePlan["englishNames"]): void {
  const { record, rooms, scenes, zones, gateways, intercoms, devices, meters, energyClasses } = house;
  const allDevices = [gateways, intercoms, devices].flatMap((map) => [...map.values()]);
  const parts = allDevices.flatMap((device) => [device.record, device.state]);
  // Multifunction panels show Chinese in every language.
  const panels = allDevices.filter(
    ({ record: { sn } }) => kindOf(sn)?.setUp?.request === "CONFIGURATION_MULTIFUNCTION_PANEL",
  );
  const screens = panels.map(({ state }) => state.configuration["screen_list"]);
  for (const part of [record, ...rooms.values(), ...scenes.values(), ...zones.values(), ...meters, ...parts])
    Object.assign(part, inLanguage(part, names));
  panels.forEach(({ state }, index) => {
    state.configuration["screen_list"] = screens[index];
  });
  house.energyClasses = inLanguage(energyClasses);
}

/** Creates the records of a house from its plan. */
export function buildHouse(plan: HousePlan): House {
  const house: House = {
    ...emptyHouse(HOUSE_ID),
    record: { houseId: HOUSE_ID, name: plan.name, location: plan.location },
    rooms: new Map(),
    energyClasses: plan.energyClasses ?? [],
  };
  const gatewayKeys = plan.gateways.map(({ name, kind = "gateway", offline = false, code, configuration }, index) => {
    const key = String(10_000_001 + index);
    const setup = { roomId: FIRST_ROOM, code, ...(configuration && { configuration }) };
    house.gateways.set(key, newDevice(kind, key, { ...inHouse, alias: name, offline }, setup));
    return key;
  });
  (plan.intercoms ?? []).forEach(({ name, kind }, index) => {
    const key = String(30_000_001 + index);
    house.intercoms.set(key, newDevice(kind, key, { ...inHouse, alias: name }, { roomId: FIRST_ROOM }));
  });
  plan.rooms.forEach(({ name, picture, gateway, devices, meters = [] }, index) => {
    const roomId = FIRST_ROOM + index;
    const status = index === 0 ? "1" : "0";
    house.rooms.set(String(roomId), { roomId, roomName: name, houseId: HOUSE_ID, imageId: picture, status });
    for (const device of devices) furnish(house, device, roomId, gatewayKeys[device.gateway ?? gateway]);
    for (const meter of meters) addMeter(house, meter, roomId, gatewayKeys[meter.gateway ?? gateway]);
  });
  plan.rooms.forEach(({ gateway, later = [] }, index) => {
    for (const device of later) furnish(house, device, FIRST_ROOM + index, gatewayKeys[device.gateway ?? gateway]);
  });
  for (const { state } of [...house.devices.values(), ...house.gateways.values()])
    state.configuration = withKeys(house, state.configuration);
  for (const { name: room, devices } of plan.rooms)
    for (const { name, heats } of devices) if (heats) bind(house, room + name, heats);
  (plan.zones ?? []).forEach((zone, index) => {
    const defenceId = 701 + index;
    // The app uses the time of creation as the number.
    const ids = { ...inHouse, defenceId, defenceCode: 1_767_225_600_000 + index };
    house.zones.set(String(defenceId), { ...ids, ...buildZone(house, zone) });
  });
  plan.scenes.forEach((scene, index) => {
    const sceneId = 501 + index;
    house.scenes.set(String(sceneId), { sceneId, houseId: HOUSE_ID, ...buildScene(house, scene) });
  });
  house.common = plan.common.map((name, index): CommonUseEntry => {
    const record = recordOf(findTarget(house, name));
    record["commonFlag"] = 2;
    return { id: 901 + index, ...toStoredOrderEntry(record, "common") };
  });
  [...house.rooms.values()].forEach((room, index) => {
    const { name, order } = plan.rooms[index];
    if (order)
      room.roomSenenDevSortList = order.map((item) =>
        toStoredOrderEntry(recordOf(findTarget(house, name + item)), "room"),
      );
  });
  translate(house, plan.englishNames);
  return house;
}
