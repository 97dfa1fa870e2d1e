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
  readonly alarmSystem: HomeAlarmSystem;
  readonly music: MusicHosts;
  /** Settings that the cloud stores for the user, by name. */
  readonly userConfig: Map<string, string>;
  /** The current time for scenes and linkages. */
  now(): number;
  /** Calls `task` now or after `ms`. An error in `task`, for example because of invalid input, doesn't stop the home. */
  schedule(ms: number, task: () => void): void;
  /** Finds a device or gateway by its key. */
  find(key: string): Device | undefined;
  isReachable(device: Device): boolean;
  faultsOf(deviceKey: string): InjectedFaults;
  /** Writes to a device and returns the changes to report. */
  write(device: Device, given: Fields): Fields;
  /** Sends a report about a device, as its gateway would. */
  report(device: Device, fields: Fields): void;
  /** Changes the state of a device without a command. The device reports the change. */
  simulateChange(device: Device, changes: Fields): void;
  /** Called when a user views a device: updates its readings, and makes it report them for a limited time. */
  startLiveReadings(device: Device): void;
  /** Calls `change`, which changes a device, and notifies the user of new alerts. */
  notifyNewAlerts(device: Device, change: () => void): void;
  run(scene: Fields): void;
  /** Notifies the phones of a change in the cloud. `data` contains the whole record. */
  sendNotice(cmd: string, data: unknown, more?: Fields): void;
  /** Adds a message to the message center and returns its text. */
  addMessage(device: Device, text: string, remark?: string, time?: string): string;
  /** Adds a message and sends a push notification. It opens the message center, unless `extras` have another type. */
  notifyUser(device: Device, title: string, text: string, more?: { remark?: string; extras?: Fields }): void;
}

/** Monitors the home with the armed zones. */
interface HomeAlarmSystem {
  readonly isArmed: boolean;
  setZoneState(zone: DefenceRecord, state: unknown): boolean;
  arm(zone: DefenceRecord): void;
  disarm(zone: DefenceRecord): void;
  release(deviceKey: string): void;
  handleReport(device: Device, fields: Fields): void;
}
