import type { Fields, MeterRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { ElectricalLoad } from "../devices/ElectricalLoad";
import { meterReading } from "../devices/energy";
import type { House } from "./House";

/** What meters are, by the `type` of their record. */
export const MeterType = { RAIL_MOUNTED: 0, ELECTRICITY: 1, COLLECTED: 2 } as const;

/** Brings a meter's last reading up to date. A rail-mounted one is a device, which tells it. */
export function readMeter({ loads, devices }: House, meter: MeterRecord): MeterRecord {
  const load = loads.get(String(meter.meterNo));
  const reading: Fields | undefined = load ? meterReading(load) : devices.get(String(meter.deviceKey))?.state.function;
  const { switch_ch1 = true, electricity, current, power } = reading ?? {};
  meter.meterValue = JSON.stringify({ function: { switch_ch1, electricity, current, power } });
  return meter;
}

/** Makes a meter's record. One that is read through a collector has no switch for its mark: it is always a favourite. */
export function newMeter(house: House, own: MeterRecord, since?: number): MeterRecord {
  const meterNo = String(own.meterNo);
  if (!sameId(own.type, MeterType.RAIL_MOUNTED)) house.loads.set(meterNo, new ElectricalLoad("home", meterNo, since));
  return readMeter(house, { ...own, state: 1, commonFlag: sameId(own.type, MeterType.COLLECTED) ? 2 : 1 });
}
