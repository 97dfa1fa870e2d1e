import type { DeviceRecord, Fields, StateInfo } from "#app/base/records";
import type { ElectricalLoad } from "./ElectricalLoad";

/** A simulated device, gateway or indoor unit: its record at the cloud and the state it is in. */
export class Device {
  /** What it keeps to itself, such as the brightness to come back to. */
  readonly memory: Fields = {};
  /** The `function` of its state when it reported last. */
  told: Fields;

  constructor(
    readonly record: DeviceRecord,
    readonly state: StateInfo,
    /** What hangs on it, when it measures energy. */
    readonly load?: ElectricalLoad,
  ) {
    this.told = state.function;
  }

  /** The record as the cloud hands it out. */
  toJSON(): DeviceRecord {
    return { ...this.record, stateInfo: JSON.stringify(this.state) };
  }
}
