import type { HomeRecord } from "#app/base/records";
import { AppData } from "./AppData";
import { meterKeyOf } from "./meters";

/** Returns a record's key. Prefixes: "d:" device or indoor station, "v:" virtual device, "m:" meter, "g:" gateway. */
export function recordKey(record: HomeRecord): string {
  if ("vdeviceId" in record) return `v:${record.vdeviceId}`;
  if ("meterNo" in record) return `m:${meterKeyOf(record)}`;
  const deviceKey = String(record.deviceKey);
  return !AppData.deviceMap.has(deviceKey) && AppData.gatewayMap.has(deviceKey) ? `g:${deviceKey}` : `d:${deviceKey}`;
}

/** Returns the current record of a key. Don't store records: each load replaces all of them. */
export function findRecord(key: string): HomeRecord | undefined {
  const id = key.slice(2);
  if (key.startsWith("v:")) return AppData.vDeviceMap.get(id);
  if (key.startsWith("m:")) return AppData.meterMap.get(id);
  return key.startsWith("g:") ? AppData.gatewayMap.get(id) : (AppData.deviceMap.get(id) ?? AppData.intercomMap.get(id));
}
