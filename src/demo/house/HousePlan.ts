import type { Fields, VdeviceRecord } from "#app/base/records";
import type { KindName } from "../devices/deviceKinds";

/** Action of a scene on a device or channel: switch it on or off, or write these fields. */
export type PlannedAction = "on" | "off" | Fields;

export interface PlannedDevice {
  name: string;
  kind: KindName;
  /** The fields that differ from a new device of its kind. */
  state?: Fields;
  /** The user's settings. Instead of a device's key they contain the names of its room and the device. */
  configuration?: Fields;
  /** Firmware version, if it distinguishes generations of the device. */
  version?: string;
  /** Temperature rules, as a JSON string. */
  alarmConfig?: string;
  /** The energy class of the device. */
  energyClass?: string;
  /** The channels that a floor heating panel switches, by the names of room and channel. */
  heats?: string[];
  /** The virtual devices on its channels, by name or with other fields, in order. Defaults to those of its kind. */
  channels?: (string | Partial<VdeviceRecord>)[];
  /** Defaults to the next number. */
  key?: string;
  /** Start of the serial number, which identifies the model. Defaults to the first model of the kind. */
  code?: string;
  /** The code printed on the device, if the cloud has it. */
  label?: { aid: string; password: string; masterAid?: string };
  /** Index of the gateway. Defaults to the gateway of the room. */
  gateway?: number;
}

export interface PlannedMeter {
  name: string;
  /** 0 rail-mounted, 1 electricity meter, 2 read through a collector. */
  type: 0 | 1 | 2;
  /** The device in the same room that contains or reads the meter. Defaults to the gateway of the room. */
  device?: string;
  /** Index of the gateway. Defaults to the gateway of the room. */
  gateway?: number;
}

export interface PlannedScene {
  name: string;
  /** Number of the icon. */
  picture?: number;
  room?: string;
  /**
   * By the names of room and device. "on" and "off" apply to everything in the room that can be switched, or in the
   * house if `room` is omitted.
   */
  actions: "on" | "off" | Record<string, PlannedAction>;
  /** The zones to arm ("on") or disarm ("off"). */
  zones?: Record<string, "on" | "off">;
  /** Start time of a linkage, as a cron expression. */
  time?: string;
  /** Makes a disabled linkage in the old format, without groups. It starts when all these devices report this. */
  awaits?: Record<string, Fields>;
}

export interface PlannedZone {
  /** At most four Chinese characters or eight letters. */
  name: string;
  /** Whether this is a 24-hour zone, which can't be disarmed. */
  isAlways?: boolean;
  /** Delay before the alarm sounds (s). */
  delay?: number;
  /** The sensors, each with the state that it reports in an alarm. */
  watches: Record<string, Fields>;
  /** The devices that are switched on in an alarm. */
  alarms: string[];
}

export interface PlannedRoom {
  name: string;
  picture: number;
  /** Index of the gateway, from 0. */
  gateway: number;
  devices: PlannedDevice[];
  /** Devices that were added after all rooms had been furnished. Their keys follow those of all other devices. */
  later?: PlannedDevice[];
  meters?: PlannedMeter[];
  /** The names of the first entries in the room. */
  order?: string[];
}

export interface PlannedGateway {
  name: string;
  kind?: KindName;
  /** Start of the serial number, which identifies the model. Defaults to the first model of the kind. */
  code?: string;
  offline?: boolean;
  configuration?: Fields;
}

/** The readable description of a house, from which `buildHouse` creates the records. */
export interface HousePlan {
  name: string;
  location: string;
  gateways: PlannedGateway[];
  intercoms?: { name: string; kind: KindName }[];
  /** The first is the default room. */
  rooms: PlannedRoom[];
  zones?: PlannedZone[];
  scenes: PlannedScene[];
  /** The favorites, in order. */
  common: string[];
  energyClasses?: string[];
  /** English names of devices whose literal translation would be too long. */
  englishNames?: Record<string, string>;
}
