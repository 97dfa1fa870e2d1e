import type { MeterRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "./AppData";

/** The key of a meter in `meterMap`: a rail-mounted one is a device, the others go by their number. */
export const meterKeyOf = (meter: MeterRecord): string =>
  String(sameId(meter.type, 0) ? meter.deviceKey || meter.meterNo : meter.meterNo || meter.deviceKey);

/** The filed meter that a notice or a list means. */
export function findMeter(meter: Pick<MeterRecord, "meterNo" | "deviceKey">): MeterRecord | undefined {
  return AppData.meterMap.get(String(meter.meterNo)) ?? AppData.meterMap.get(String(meter.deviceKey));
}
