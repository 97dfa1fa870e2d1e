import type { Fields, VdeviceRecord } from "#app/base/records";
import type { KindName } from "../devices/deviceKinds";

/** What an action does to a device, channel or scope: switch it, or write these fields. */
export type PlannedAction = "on" | "off" | Fields;

export interface PlannedDevice {
  name: string;
  kind: KindName;
  /** Where it differs from a new device of its kind. */
  state?: Fields;
  /** What its owner has set on it. Where the key of a device belongs, its room and name stand. */
  configuration?: Fields;
  /** Its firmware, where that tells one generation from another. */
  version?: string;
  /** Its temperature rules, a JSON text. */
  alarmConfig?: string;
  /** The class that its energy counts to. */
  energyClass?: string;
  /** The channels that a floor-heating panel switches, by room and name. */
  heats?: string[];
  /** Names of what hangs on its channels, in their order, or what its owner has hung there; without them, all that its kind comes with. */
  channels?: (string | Partial<VdeviceRecord>)[];
  /** When it isn't the next number. */
  key?: string;
  /** The model, when it isn't the first of its kind: what the serial number begins with. */
  code?: string;
  /** The code printed on it, as far as the cloud knows it. */
  label?: { aid: string; password: string; masterAid?: string };
  /** When it hangs on another gateway than the rest of its room. */
  gateway?: number;
}

export interface PlannedMeter {
  name: string;
  /** 0 rail-mounted, 1 electricity meter, 2 read through a collector. */
  type: 0 | 1 | 2;
  /** The device of its room that it is, or through which it is read; without one it hangs on the room's gateway. */
  device?: string;
  /** When it hangs on another gateway than the rest of its room. */
  gateway?: number;
}

export interface PlannedScene {
  name: string;
  /** Number of its picture. */
  picture?: number;
  room?: string;
  /** By room and name; or one word for all that can be switched in its room, without a room in the whole house. */
  actions: "on" | "off" | Record<string, PlannedAction>;
  /** The zones that it arms (on) or disarms. */
  zones?: Record<string, "on" | "off">;
  /** A linkage runs at this time, as cron text. */
  time?: string;
  /** A linkage from before conditions had groups, switched off: it starts when all of these devices tell this. */
  awaits?: Record<string, Fields>;
}

export interface PlannedZone {
  /** At most four Chinese characters or eight letters. */
  name: string;
  /** It watches day and night, and can't be disarmed. */
  isAlways?: boolean;
  /** So long (s) it waits before it sounds the alarm. */
  delay?: number;
  /** Its sensors, each with what it reports in an alarm. */
  watches: Record<string, Fields>;
  /** What is switched on then. */
  alarms: string[];
}

export interface PlannedRoom {
  name: string;
  picture: number;
  /** Its place among the gateways, from 0. */
  gateway: number;
  devices: PlannedDevice[];
  /** What came into the house when all rooms were furnished: its numbers follow all others. */
  later?: PlannedDevice[];
  meters?: PlannedMeter[];
  /** Names what comes first in the room. */
  order?: string[];
}

export interface PlannedGateway {
  name: string;
  kind?: KindName;
  /** What its serial number begins with, when its kind has several models. */
  code?: string;
  offline?: boolean;
  configuration?: Fields;
}

/** A house as a table to read; `buildHouse` makes the records. */
export interface HousePlan {
  name: string;
  location: string;
  gateways: PlannedGateway[];
  intercoms?: { name: string; kind: KindName }[];
  /** The first is the default room. */
  rooms: PlannedRoom[];
  zones?: PlannedZone[];
  scenes: PlannedScene[];
  /** Favourites, in their order. */
  common: string[];
  energyClasses?: string[];
  /** English for names of devices that would be too long when translated word by word. */
  englishNames?: Record<string, string>;
}
