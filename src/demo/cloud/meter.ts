import type { DeviceRecord, Fields, MeterRecord } from "../../app/base/records";
import { sameId } from "../../app/base/sameId";
import type { DemoHome } from "../DemoHome";
import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";
import { findRoom } from "./find";
import { fieldsIn, idIn, name } from "./given";
import { NO_SUCH_DEVICE } from "./resultCodes";

const RAIL_MOUNTED = 0;
const COLLECTED = 2;

function find({ house }: DemoHome, field: "meterId" | "meterNo", value: string): MeterRecord {
  const meter = house.meters.find((other) => sameId(other[field], value));
  if (!meter) throw new Refusal(NO_SUCH_DEVICE);
  return meter;
}

function update({ home, body }: CloudCall): unknown {
  const meter = find(home, "meterId", idIn(body, "meterId"));
  const news: Fields = fieldsIn(body, { alias: name });
  if (body["roomId"] !== undefined) news["roomId"] = findRoom(home.house, idIn(body, "roomId")).roomId;
  home.notice("updateMeter", Object.assign(meter, news));
  return {};
}

function drop(home: DemoHome, meter: MeterRecord): void {
  home.house.meters = home.house.meters.filter((other) => other !== meter);
  home.notice("delMeter", meter);
}

export function deleteMeter(home: DemoHome, meterNo: string): unknown {
  drop(home, find(home, "meterNo", meterNo));
  return {};
}

/** A meter is read through its device, and gone with it. */
export function deleteMetersOf(home: DemoHome, deviceKeys: string[]): void {
  for (const meter of home.house.meters) if (deviceKeys.includes(String(meter.deviceKey))) drop(home, meter);
}

/** A rail-mounted meter is its device; another one that shows by itself has the mark in common with it. */
export function followDevice(home: DemoHome, { deviceKey, alias, roomId, commonFlag }: DeviceRecord): void {
  for (const meter of home.house.meters) {
    if (!sameId(meter.deviceKey, deviceKey) || sameId(meter.type, COLLECTED)) continue;
    const news: Fields = sameId(meter.type, RAIL_MOUNTED) ? { alias, roomId, commonFlag } : { commonFlag };
    if (Object.entries(news).every(([field, value]) => meter[field as keyof MeterRecord] === value)) continue;
    home.notice("updateMeter", Object.assign(meter, news));
  }
}

export const meterRequests: CloudRequest[] = [
  { name: "UPDATE_ELECMETER", method: "PUT", path: "/authsec/user/meter/update", handle: update },
  {
    name: "DELETE_COLLECTOR_METER",
    method: "POST",
    path: "/authsec/user/config/meter/delete",
    handle: ({ home, body }) => deleteMeter(home, idIn(body, "meterAddress")),
  },
];
