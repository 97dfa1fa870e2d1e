import type { HomeRecord } from "../base/records";
import { AppData } from "./AppData";
import { meterKeyOf } from "./meters";

/** The key under which a record is woken: "d:" device, "v:" virtual device, "m:" meter. */
export function recordKey(record: HomeRecord): string {
  if ("vdeviceId" in record) return `v:${record.vdeviceId}`;
  if ("meterNo" in record) return `m:${meterKeyOf(record)}`;
  return `d:${record.deviceKey}`;
}

/** The record as the model has it now: a fresh load replaces them all. */
export function recordOf(key: string): HomeRecord | undefined {
  const id = key.slice(2);
  if (key.startsWith("v:")) return AppData.vDeviceMap.get(id);
  return key.startsWith("m:") ? AppData.meterMap.get(id) : AppData.deviceMap.get(id);
}
