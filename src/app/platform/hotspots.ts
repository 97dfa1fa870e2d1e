import type { Fields } from "../base/records";
import { hostSettings } from "./hostSettings";
import { meetNearby } from "./nearby";

/**
 * A page can't look for Wi-Fi networks nor join one. What a phone would do in a device's own network goes over the home's
 * instead, each message a JSON record in one datagram:
 *
 * - to all, `FindHotspots`; who waits to be set up answers with its `Hotspot`
 * - to that one, `JoinNetwork`; it answers `NetworkJoined`
 */
export interface FindHotspots {
  cmd: "findHotspots";
  /** One that is set up already and has just been reset. */
  deviceKey?: string;
}

/** The network that a device opens until it is told another. */
export interface Hotspot {
  cmd: "hotspot";
  ssid: string;
  sn: string;
  deviceKey: string;
}

export interface JoinNetwork {
  cmd: "joinNetwork";
  /** The hotspot of the one that is meant. */
  ssid: string;
  network: { ssid: string; password: string };
  /** How a device reaches its broker. Gateways know. */
  broker?: Record<string, unknown>;
}

export interface NetworkJoined {
  cmd: "networkJoined";
  ssid: string;
  joined: boolean;
}

/** Between two times of saying the same: datagrams get lost. */
const AGAIN = 1000;
const LOOK = 4000;
const HAND_OVER = 20_000;

interface Talk {
  /** Goes on with this, to one or to all, and ends when nothing came of it for `patience` ms. */
  say(message: object, patience: number, address?: string): void;
  end(): void;
}

/** `hear` is called until the talk ends, `silent` when it ends by itself. */
function talk(hear: (message: Fields, address: string) => void, silent: () => void): Talk {
  let again: ReturnType<typeof setInterval> | undefined;
  let giveUp: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;
  const quiet = () => {
    clearInterval(again);
    clearTimeout(giveUp);
  };
  const end = () => {
    isOver = true;
    quiet();
    nearby.close();
  };
  const fall = () => {
    if (isOver) return;
    end();
    silent();
  };
  const nearby = meetNearby(
    hostSettings.nearby!.hotspots,
    (message, address) => {
      if (!isOver) hear(message, address);
    },
    fall,
  );
  const say = (message: object, patience: number, address?: string) => {
    quiet();
    const speak = () => nearby.say({ ...message }, address);
    speak();
    again = setInterval(speak, AGAIN);
    giveUp = setTimeout(fall, patience);
  };
  return { say, end };
}

const isHotspot = (message: Fields): message is Fields & Hotspot =>
  message["cmd"] === "hotspot" && [message["ssid"], message["sn"], message["deviceKey"]].every(isText);
const isText = (value: unknown) => typeof value === "string";

/** Looks for a hotspot whose name holds the text, or begins with it, and tells the name: "" when there is none. Returns how to stop. */
export function getWifiName(prefix: string, isContains: boolean, answer: (ssid: string) => void): () => void {
  const { say, end } = talk(
    (message) => {
      if (!isHotspot(message)) return;
      const { ssid } = message;
      if (!(isContains ? ssid.includes(prefix) : ssid.startsWith(prefix))) return;
      end();
      answer(ssid);
    },
    () => answer(""),
  );
  say({ cmd: "findHotspots" } satisfies FindHotspots, LOOK);
  return end;
}

export interface Introduction {
  /** The one that is meant, if it is known. */
  deviceKey?: string;
  fits(hotspot: Hotspot): boolean;
  network: JoinNetwork["network"];
  broker?: JoinNetwork["broker"];
}

/** `found` is followed by `joined`, `refused` or `silent`; without it comes `missing`. */
export type SetupStep = "found" | "joined" | "refused" | "silent" | "missing";

/** Finds the device and tells it its network. Returns how to stop. */
export function introduce(
  { deviceKey, fits, network, broker }: Introduction,
  tell: (step: SetupStep, device?: Hotspot) => void,
): () => void {
  let device: Hotspot | undefined;
  const { say, end } = talk(
    (message, address) => {
      if (device) {
        if (message["cmd"] !== "networkJoined" || message["ssid"] !== device.ssid) return;
        end();
        tell(message["joined"] === true ? "joined" : "refused", device);
      } else if (isHotspot(message) && (!deviceKey || message.deviceKey === deviceKey) && fits(message)) {
        device = message;
        say({ cmd: "joinNetwork", ssid: device.ssid, network, broker } satisfies JoinNetwork, HAND_OVER, address);
        tell("found", device);
      }
    },
    () => tell(device ? "silent" : "missing"),
  );
  say({ cmd: "findHotspots", deviceKey } satisfies FindHotspots, LOOK);
  return end;
}
