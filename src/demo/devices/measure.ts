import type { Device } from "./Device";
import { kindOf } from "./deviceKinds";

/** Brings what a device measures up to date. */
export function measure({ record, state, load }: Device): void {
  if (load) Object.assign(state.function, kindOf(record.sn)?.measure?.(load));
}
