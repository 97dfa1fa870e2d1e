import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import type { Fields, MeterRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "../devices/Device";
import type { Home } from "../home/Home";
import { newId } from "../house/House";
import { MeterType, newMeter, updateMeterValue } from "../house/newMeter";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { checkHouse, findDevice, findGateway, findRoom } from "./find";
import { fieldsIn, idIn, isNonBlankName, nameIn } from "./requestBody";
import { DEVICE_TAKEN, NO_SUCH_DEVICE } from "./resultCodes";

function find({ house }: Home, field: "meterId" | "meterNo", value: string): MeterRecord {
  const meter = house.meters.find((other) => sameId(other[field], value));
  if (!meter) throw new RequestRejection(NO_SUCH_DEVICE);
  return meter;
}

function update({ home, body }: CloudCall): unknown {
  const meter = find(home, "meterId", idIn(body, "meterId"));
  const changes: Fields = fieldsIn(body, { alias: isNonBlankName });
  if (body["roomId"] !== undefined) changes["roomId"] = findRoom(home.house, idIn(body, "roomId")).roomId;
  home.sendNotice("updateMeter", Object.assign(meter, changes));
  return {};
}

function add(home: Home, input: MeterRecord): unknown {
  const { house } = home;
  if (house.meters.some(({ meterNo }) => sameId(meterNo, input.meterNo))) throw new RequestRejection(DEVICE_TAKEN);
  const meter = newMeter(house, { ...input, meterId: newId(house) }, Date.now());
  house.meters = [...house.meters, meter];
  home.sendNotice("addMeter", meter);
  return {};
}

function addCollected({ home, body }: CloudCall): unknown {
  const { house } = home;
  checkHouse(house, body);
  const { sn, deviceKey } = findDevice(house, idIn(body, "deviceKey")).record;
  if (convertSnToType(sn) !== DeviceType.TYPE_METER_COLLECTOR) throw new RequestRejection(NO_SUCH_DEVICE);
  const { roomId } = findRoom(house, idIn(body, "roomId"));
  const [meterNo, alias] = [idIn(body, "meterAddress"), nameIn(body, "meterName")];
  return add(home, { type: MeterType.COLLECTED, deviceKey, meterNo, alias, roomId });
}

/** Adds a meter that a gateway reads directly. */
export function addElectricityMeter(home: Home, body: Fields): unknown {
  const { house } = home;
  checkHouse(house, body);
  const deviceKey = findGateway(house, idIn(body, "gatewayDeviceKey"));
  const { roomId } = findRoom(house, idIn(body, "roomId"));
  const [meterNo, alias] = [idIn(body, "meterNo"), nameIn(body, "alias")];
  return add(home, { type: MeterType.ELECTRICITY, deviceKey, meterNo, alias, roomId });
}

function drop(home: Home, meter: MeterRecord): void {
  home.house.meters = home.house.meters.filter((other) => other !== meter);
  home.sendNotice("delMeter", meter);
}

export function deleteMeter(home: Home, meterNo: string): unknown {
  drop(home, find(home, "meterNo", meterNo));
  return {};
}

/** Deletes the meters that are read through these devices. */
export function deleteMetersReadBy(home: Home, deviceKeys: string[]): void {
  for (const meter of home.house.meters) if (deviceKeys.includes(String(meter.deviceKey))) drop(home, meter);
}

/** Reads a meter, and notifies the phones if anything has changed. */
export function refreshMeter(home: Home, meter: MeterRecord, changes: Partial<MeterRecord> = {}): void {
  const before = JSON.stringify(meter);
  Object.assign(updateMeterValue(home.house, meter), changes);
  if (JSON.stringify(meter) !== before) home.sendNotice("updateMeter", meter);
}

/** Updates a device's rail-mounted meter, which is the same thing and has the same name, room and readings. */
export function updateRailMeter(home: Home, { record: { deviceKey, alias, roomId, commonFlag } }: Device): void {
  for (const meter of home.house.meters) {
    const isSame = sameId(meter.deviceKey, deviceKey) && sameId(meter.type, MeterType.RAIL_MOUNTED);
    if (isSame) refreshMeter(home, meter, { alias, roomId, commonFlag });
  }
}

export const meterRequests: CloudRequest[] = [
  { name: "ADD_COLLECTOR_METER", method: "POST", path: "/authsec/user/config/meter/add", handle: addCollected },
  { name: "UPDATE_ELECMETER", method: "PUT", path: "/authsec/user/meter/update", handle: update },
  {
    name: "DELETE_COLLECTOR_METER",
    method: "POST",
    path: "/authsec/user/config/meter/delete",
    handle: ({ home, body }) => deleteMeter(home, idIn(body, "meterAddress")),
  },
];
