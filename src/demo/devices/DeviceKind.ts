import type { Fields } from "../../app/base/records";
import type { Device } from "./Device";

/** What the demo home knows of a kind of device. */
export interface DeviceKind {
  typeName: string;
  /** The type code of those that the house is furnished with. */
  code: string;
  /** The state it comes out of the box with. */
  function: Fields;
  configuration?: Fields;
  /** Which virtual devices its channels are (`VdeviceType`). */
  channelType?: string;
  /** What changes when `given` is written into its `function`; without it, just that. */
  write?(device: Device, given: Fields): Fields;
  /** What to write to switch it, or one of its channels. */
  turn?(isOn: boolean, channel: number): Fields;
}
