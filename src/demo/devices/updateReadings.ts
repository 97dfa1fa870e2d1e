import type { Device } from "./Device";
import { kindOf } from "./deviceKinds";

/** Updates the readings of a device that measures energy. */
export function updateReadings({ record, state, load }: Device): void {
  if (load) Object.assign(state.function, kindOf(record.sn)?.measure?.(load));
}
