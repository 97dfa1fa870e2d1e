import type { DefenceRecord, Fields } from "#app/base/records";
import type { AlarmList } from "../cloud/AlarmList";
import type { Appliances } from "../devices/appliances";
import type { Device } from "../devices/Device";
import type { House } from "../house/House";
import type { MusicHosts } from "../music/MusicHosts";

/** Injected faults of a device. */
export interface InjectedFaults {
  silent?: boolean;
  errorCode?: number;
  delay?: number;
}

/** The home as its devices, its cloud and the activity simulation see it. `DemoHome` implements it. */
export interface Home {
  readonly house: House;
  readonly alarms: AlarmList;
  readonly appliances: Appliances;
  readonly guard: HomeGuard;
  readonly music: MusicHosts;
  /** Settings that the cloud stores for the user, by name. */
  readonly userConfig: Map<string, string>;
  /** The current time for scenes and linkages. */
  now(): number;
  /** Calls `act` now or after `ms`. An error in `act`, for example because of invalid input, doesn't stop the home. */
  later(ms: number, act: () => void): void;
  /** Finds a device or gateway by its key. */
  find(key: string): Device | undefined;
  isReachable(device: Device): boolean;
  troubleOf(deviceKey: string): InjectedFaults;
  /** Writes to a device and returns the changes to report. */
  write(device: Device, given: Fields): Fields;
  /** Sends a report about a device, as its gateway would. */
  report(device: Device, fields: Fields): void;
  /** Changes the state of a device without a command. The device reports the change. */
  happen(device: Device, changes: Fields): void;
  /** Called when a user views a device: updates its readings, and makes it report them for a limited time. */
  attend(device: Device): void;
  /** Calls `act`, which changes a device, and notifies the user of new alerts. */
  watch(device: Device, act: () => void): void;
  run(scene: Fields): void;
  /** Notifies the phones of a change in the cloud. `data` contains the whole record. */
  notice(cmd: string, data: unknown, more?: Fields): void;
  /** Adds a message to the message center and returns its text. */
  note(device: Device, news: string, remark?: string, time?: string): string;
  /** Adds a message and sends a push notification. It opens the message center, unless `extras` have another type. */
  tell(device: Device, title: string, news: string, more?: { remark?: string; extras?: Fields }): void;
}

/** Monitors the home with the armed zones. */
interface HomeGuard {
  readonly isArmed: boolean;
  turn(zone: DefenceRecord, state: unknown): boolean;
  arm(zone: DefenceRecord): void;
  disarm(zone: DefenceRecord): void;
  release(deviceKey: string): void;
  hear(device: Device, fields: Fields): void;
}
