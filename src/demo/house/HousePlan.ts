import type { Fields } from "../../app/base/records";
import type { KindName } from "../devices/deviceKinds";

/** What an action does to a device, channel or scope: switch it, or write these fields. */
export type PlannedAction = "on" | "off" | Fields;

export interface PlannedDevice {
  name: string;
  kind: KindName;
  /** Where it differs from a new device of its kind. */
  state?: Fields;
  /** Names of what hangs on its channels, in their order. */
  channels?: string[];
  /** When it hangs on another gateway than the rest of its room. */
  gateway?: number;
}

export interface PlannedScene {
  name: string;
  /** Number of its picture. */
  picture?: number;
  room?: string;
  /** By room and name; or one word for all lamps of its room, without a room those of the whole house. */
  actions: "on" | "off" | Record<string, PlannedAction>;
  /** A linkage runs at this time, as cron text. */
  time?: string;
}

/** A house as a table to read; `buildHouse` makes the records. */
export interface HousePlan {
  name: string;
  location: string;
  gateways: { name: string; offline?: boolean }[];
  /** The first room is the default room. `gateway` counts from 0; `order` names what comes first in the room. */
  rooms: { name: string; picture: number; gateway: number; devices: PlannedDevice[]; order?: string[] }[];
  scenes: PlannedScene[];
  /** Favourites, in their order. */
  common: string[];
}
