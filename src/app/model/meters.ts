import type { MeterRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "./AppData";

/** Returns the key of a meter in `meterMap`: the device key of a rail-mounted meter, otherwise the meter's number. */
export const meterKeyOf = (meter: MeterRecord): string =>
  String(sameId(meter.type, 0) ? meter.deviceKey || meter.meterNo : meter.meterNo || meter.deviceKey);

/** Returns the meter in `meterMap` to which an entry of a notice or list refers. */
export function findMeter(meter: Pick<MeterRecord, "meterNo" | "deviceKey">): MeterRecord | undefined {
  return AppData.meterMap.get(String(meter.meterNo)) ?? AppData.meterMap.get(String(meter.deviceKey));
}
