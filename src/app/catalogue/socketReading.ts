import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";

/**
 * Returns the last reading of a socket. Sockets behind a gateway have a list with a reading per minute, which is
 * missing at first.
 */
export function socketReading(record: DeviceRecord): Fields {
  const state = stateOf(record).function;
  return record.attachInfo?.socket?.isWifi ? state : (recordsIn(state["minuteFreezeData"]).at(-1) ?? {});
}

export const isSocketOn = (record: DeviceRecord): boolean => Boolean(stateOf(record).function["switch_ch1"]);
