import type { DefenceRecord, Fields } from "#app/base/records";
import type { AlarmList } from "../cloud/AlarmList";
import type { Appliances } from "../devices/appliances";
import type { Device } from "../devices/Device";
import type { House } from "../house/House";
import type { MusicHosts } from "../music/MusicHosts";

/** How a device misbehaves on purpose. */
export interface InjectedFaults {
  silent?: boolean;
  errorCode?: number;
  delay?: number;
}

/** What its devices, its cloud and whoever lives there have of the home; `DemoHome` makes it run. */
export interface Home {
  readonly house: House;
  readonly alarms: AlarmList;
  readonly appliances: Appliances;
  readonly guard: HomeGuard;
  readonly music: MusicHosts;
  /** What its user has had the cloud keep, by name. */
  readonly userConfig: Map<string, string>;
  /** The time by which scenes and linkages run. */
  now(): number;
  /** Acts now or after `ms`; what a peer sent can break the act, never the home. */
  later(ms: number, act: () => void): void;
  /** A device or gateway by its key. */
  find(key: string): Device | undefined;
  isReachable(device: Device): boolean;
  troubleOf(deviceKey: string): InjectedFaults;
  /** Writes into a device, by whatever road, and returns what there is to report. */
  write(device: Device, given: Fields): Fields;
  /** What the gateway of a device says about it. */
  report(device: Device, fields: Fields): void;
  /** Something happens to a device by itself, and it reports that. */
  happen(device: Device, changes: Fields): void;
  /** Somebody looks at a device: what it measures is as it is now, and it goes on to tell of it. */
  attend(device: Device): void;
  /** Does something to a device, and tells the user what there is to know of it since. */
  watch(device: Device, act: () => void): void;
  run(scene: Fields): void;
  /** Tells the phones what changed at the cloud; `data` holds the whole record. */
  notice(cmd: string, data: unknown, more?: Fields): void;
  /** Writes a message, and gives its text. */
  note(device: Device, news: string, remark?: string, time?: string): string;
  /** Writes a message, and notifies. Without a type among its extras a notification leads to the messages. */
  tell(device: Device, title: string, news: string, more?: { remark?: string; extras?: Fields }): void;
}

/** Watches with the armed zones. */
interface HomeGuard {
  readonly isArmed: boolean;
  turn(zone: DefenceRecord, state: unknown): boolean;
  arm(zone: DefenceRecord): void;
  disarm(zone: DefenceRecord): void;
  release(deviceKey: string): void;
  hear(device: Device, fields: Fields): void;
}
