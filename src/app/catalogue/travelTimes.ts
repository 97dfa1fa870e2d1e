import type { HomeRecord } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";

/** Returns whether a curtain can't be moved yet, because its travel times haven't been measured. */
export function lacksTravelTimes(record: HomeRecord): boolean {
  if (!record.attachInfo?.curtain?.isTimed) return false;
  const { curtain_up_total_time, curtain_down_total_time } = stateOf(record).configuration;
  return [curtain_up_total_time, curtain_down_total_time].some((time) => time === undefined || time === null);
}
