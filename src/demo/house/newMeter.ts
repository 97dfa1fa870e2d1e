import type { Fields, MeterRecord } from "../../app/base/records";
import { sameId } from "../../app/base/sameId";

/** What meters are, by the `type` of their record. */
export const MeterType = { RAIL_MOUNTED: 0, ELECTRICITY: 1, COLLECTED: 2 } as const;

/** Makes a meter's record. One that is read through a collector has no switch for its mark: it is always a favourite. */
export const newMeter = (own: MeterRecord, reading: Fields): MeterRecord => ({
  ...own,
  state: 1,
  commonFlag: sameId(own.type, MeterType.COLLECTED) ? 2 : 1,
  meterValue: JSON.stringify({ function: reading }),
});
