import type { DeviceRecord, Fields, StateInfo } from "#app/base/records";
import type { ElectricalLoad } from "./ElectricalLoad";

/** A simulated device, gateway or indoor station: its record in the cloud and its state. */
export class Device {
  /** Data that the device doesn't report, such as the brightness to restore. */
  readonly memory: Fields = {};
  /** `function` of the state when the device last reported it. */
  lastReport: Fields;

  constructor(
    readonly record: DeviceRecord,
    readonly state: StateInfo,
    /** The connected load, if the device measures energy. */
    readonly load?: ElectricalLoad,
  ) {
    this.lastReport = state.function;
  }

  /** The record as the cloud sends it. */
  toJSON(): DeviceRecord {
    return { ...this.record, stateInfo: JSON.stringify(this.state) };
  }
}
