import type { DeviceRecord, Fields, Id, VdeviceRecord } from "#app/base/records";
import type { WiFiDeviceTopicKey } from "#app/base/WiFiDeviceTopicKey";
import type { Home } from "../home/Home";
import type { Device } from "./Device";
import type { ElectricalLoad } from "./ElectricalLoad";
import type { HabitName } from "./energyUse";
import type { KeyAction, KeyPress } from "./KeyPress";

/** The requests that set up panels and terminals. */
export type SetUpRequest = "CONFIGURATION_LCD" | "CONFIGURATION_MULTIFUNCTION_PANEL" | "CONFIGURATION_TOUCH_CONTROL";

/** One of several forms in which a kind of device comes. */
export interface Variant {
  name: string;
  /** Where its state differs from the kind's. */
  state: Fields;
}

/** What the demo home knows of a kind of device. */
export interface DeviceKind {
  typeName: string;
  /** The state it comes out of the box with. */
  function: Fields;
  configuration?: Fields;
  /** What its record says beside the usual. */
  record?: Partial<DeviceRecord>;
  /** It needs no gateway, but reports under this key. */
  wifi?: keyof typeof WiFiDeviceTopicKey;
  /** Its virtual devices, each with `alias` and `type` (`VdeviceType`); the first is on channel 1 unless it says so. */
  channels?: Partial<VdeviceRecord>[];
  variants?: Variant[];
  /** What changes when `given` is written into its `function`; without it, just that. */
  write?(device: Device, given: Fields): Fields;
  /** The same for its `configuration`, whose orders can change its `function` too. */
  configure?(given: Fields, device: Device): { function?: Fields; configuration: Fields };
  /** What it does to others in the home when `given` is written into its `function`. */
  act?(home: Home, device: Device, given: Fields): void;
  /** How its `configuration` takes in what it reports of such a change; without it, key by key. */
  keep?(stored: Fields, changes: Fields): Fields;
  /** Which request of the cloud sets it up, and what such a command changes, unless it makes no sense. */
  setUp?: { request: SetUpRequest; change(stored: Fields, command: Fields): Fields | undefined };
  /** What comes of a pressed key, if anything. */
  press?(device: Device, press: KeyPress): KeyAction | undefined;
  /** How long it takes to do what is written (ms), when it answers only then. */
  takes?(given: Fields): number;
  /** How its `function` takes in such a change; without it, key by key. */
  merge?(state: Fields, changes: Fields): Fields;
  /** What hangs on it, when it measures energy, and what its `function` tells of that. */
  habit?: HabitName;
  measure?(load: ElectricalLoad): Fields;
  /** What it does by itself after a command or question: the next change of its `function`, until there is none. */
  goOn?(device: Device): Fields | undefined;
  /** How long each of these changes takes (ms), when it is more than half a second. */
  pace?: number;
  /** What it sounds the alarm for in this state, if it does. */
  alarm?(state: Fields): string | false;
  /** What to write to switch it, or one of its channels. */
  turn?(isOn: boolean, channel: number, outdoorAddr?: Id, track?: Id): Fields;
  /** Whether that is off, where its state doesn't look like what is written. */
  isOff?(state: Fields, channel: number): boolean;
}
