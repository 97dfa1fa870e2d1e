import type { Fields, MeterRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { ElectricalLoad } from "../devices/ElectricalLoad";
import { measuredValues } from "../devices/energy";
import type { House } from "./House";

/** Kinds of meters, by the `type` of their record. */
export const MeterType = { RAIL_MOUNTED: 0, ELECTRICITY: 1, COLLECTED: 2 } as const;

/** Updates the last reading of a meter. A rail-mounted meter is a device that reports its reading. */
export function updateMeterValue({ loads, devices }: House, meter: MeterRecord): MeterRecord {
  const load = loads.get(String(meter.meterNo));
  const reading: Fields | undefined = load
    ? measuredValues(load)
    : devices.get(String(meter.deviceKey))?.state.function;
  const { switch_ch1 = true, electricity, current, power } = reading ?? {};
  meter.meterValue = JSON.stringify({ function: { switch_ch1, electricity, current, power } });
  return meter;
}

/** Creates the record of a meter. A meter behind a collector is always a favorite, because the app can't mark it. */
export function newMeter(house: House, fields: MeterRecord, since?: number): MeterRecord {
  const meterNo = String(fields.meterNo);
  if (!sameId(fields.type, MeterType.RAIL_MOUNTED))
    house.loads.set(meterNo, new ElectricalLoad("home", meterNo, since));
  return updateMeterValue(house, { ...fields, state: 1, commonFlag: sameId(fields.type, MeterType.COLLECTED) ? 2 : 1 });
}
