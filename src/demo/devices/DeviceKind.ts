import type { TypeName } from "#app/base/DeviceType";
import type { DeviceRecord, Fields, Id, VdeviceRecord } from "#app/base/records";
import type { WiFiDeviceTopicKey } from "#app/base/WiFiDeviceTopicKey";
import type { Home } from "../home/Home";
import type { Device } from "./Device";
import type { ElectricalLoad } from "./ElectricalLoad";
import type { UsageProfileName } from "./energyUse";
import type { KeyAction, KeyPress } from "./KeyPress";

/** The requests that configure panels and terminals. */
export type SetUpRequest = "CONFIGURATION_LCD" | "CONFIGURATION_MULTIFUNCTION_PANEL" | "CONFIGURATION_TOUCH_CONTROL";

/** A variant of a kind of device. */
export interface KindVariant {
  name: string;
  /** The fields that differ from the kind's state. */
  state: Fields;
}

/** How the demo home simulates a kind of device. */
export interface DeviceKind {
  typeName: string;
  /** State of a new device. */
  function: Fields;
  configuration?: Fields;
  /** Additional fields of the device's record. */
  record?: Partial<DeviceRecord>;
  /** For Wi-Fi devices, which need no gateway: the key under which they report. */
  wifi?: keyof typeof WiFiDeviceTopicKey;
  /** Virtual devices with `alias` and `type` (`VdeviceType`). The first has channel 1, unless specified otherwise. */
  channels?: Partial<VdeviceRecord>[];
  variants?: KindVariant[];
  /** Returns the changes after `given` was written to `function`. Defaults to `given`. */
  write?(device: Device, given: Fields): Fields;
  /** Returns the changes after `given` was written to `configuration`. May also change `function`. */
  configure?(given: Fields, device: Device): { function?: Fields; configuration: Fields };
  /** Changes other devices in the home after `given` was written to `function`. */
  afterWrite?(home: Home, device: Device, given: Fields): void;
  /** Merges a reported change into `configuration`. Default: key by key. */
  mergeConfiguration?(stored: Fields, changes: Fields): Fields;
  /** The cloud's request for configuring it. `change` returns the changes, or `undefined` for an invalid command. */
  setUp?: { request: SetUpRequest; change(stored: Fields, command: Fields): Fields | undefined };
  /** Returns the action of a pressed key, if there is one. */
  press?(device: Device, press: KeyPress): KeyAction | undefined;
  /** How long the device takes to execute a command (ms), if it replies only afterwards. */
  executionTime?(given: Fields): number;
  /** Merges a change into `function`. Default: key by key. */
  mergeFunction?(state: Fields, changes: Fields): Fields;
  /** Usage pattern of the load, if the device measures energy. `measure` returns the readings for `function`. */
  usageProfile?: UsageProfileName;
  measure?(load: ElectricalLoad): Fields;
  /** Returns the next automatic change of the `function` fields after a command or read request, if there is one. */
  nextChange?(device: Device): Fields | undefined;
  /** Time between automatic changes (ms). Defaults to half a second. */
  changeInterval?: number;
  /** Returns the cause of the alarm in this state, if there is one. */
  alarmCause?(state: Fields): string | false;
  /** Returns the command that switches the device or one of its channels. */
  onOffCommand?(isOn: boolean, channel: number, outdoorAddr?: Id, track?: Id): Fields;
  /** Whether the device or channel is off. Needed if the state has another format than the command. */
  isOff?(state: Fields, channel: number): boolean;
}

/** Kinds by type name. */
export type DeviceKinds = Partial<Record<TypeName, DeviceKind>>;
