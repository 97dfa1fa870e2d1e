import type { Fields } from "#app/base/records";
import { hostSettings } from "./hostSettings";
import { queryLanDevices } from "./queryLanDevices";

/**
 * A page can't look for Wi-Fi networks nor join one. What a phone would do in a device's own network goes over the home's
 * instead, each message a JSON record in one datagram:
 *
 * - to all, `FindHotspots`; who waits to be set up answers with its `Hotspot`
 * - to that one, `JoinNetwork`; it answers `NetworkJoined`
 */
interface FindHotspots {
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

interface JoinNetwork {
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

/** How long a search lasts, and how long a device may take to join (ms). */
const SEARCH = 4000;
const JOIN = 20_000;

const isHotspot = (message: Fields): message is Fields & Hotspot =>
  message["cmd"] === "hotspot" && ["ssid", "sn", "deviceKey"].every((field) => typeof message[field] === "string");

/**
 * Looks for a hotspot whose name holds the text, or begins with it, and tells the name: "" when there is none. Where several
 * kinds share a name, `supportsCategory` knows the one that is meant. Returns how to stop.
 */
export function getWifiName(
  prefix: string,
  isContains: boolean,
  answer: (ssid: string) => void,
  fits: (hotspot: Hotspot) => boolean = () => true,
): () => void {
  const { say, end } = queryLanDevices(
    hostSettings.nearby!.hotspots,
    (message) => {
      if (!isHotspot(message) || !fits(message)) return;
      const { ssid } = message;
      if (!(isContains ? ssid.includes(prefix) : ssid.startsWith(prefix))) return;
      end();
      answer(ssid);
    },
    () => answer(""),
  );
  say({ cmd: "findHotspots" } satisfies FindHotspots, SEARCH);
  return end;
}

interface Introduction {
  /** The one that is meant, if it is known. */
  deviceKey?: string;
  fits(hotspot: Hotspot): boolean;
  network: JoinNetwork["network"];
  broker?: JoinNetwork["broker"];
}

/** `found` is followed by `joined`, `refused` or `silent`; without it comes `missing`. */
export type JoinProgress = "found" | "joined" | "refused" | "silent" | "missing";

/** Finds the device and tells it its network. Returns how to stop. */
export function joinDeviceToNetwork(
  { deviceKey, fits, network, broker }: Introduction,
  tell: (step: JoinProgress, device?: Hotspot) => void,
): () => void {
  let device: Hotspot | undefined;
  const { say, end } = queryLanDevices(
    hostSettings.nearby!.hotspots,
    (message, address) => {
      if (device) {
        if (message["cmd"] !== "networkJoined" || message["ssid"] !== device.ssid) return;
        end();
        tell(message["joined"] === true ? "joined" : "refused", device);
      } else if (isHotspot(message) && (!deviceKey || message.deviceKey === deviceKey) && fits(message)) {
        device = message;
        say({ cmd: "joinNetwork", ssid: device.ssid, network, broker } satisfies JoinNetwork, JOIN, address);
        tell("found", device);
      }
    },
    () => tell(device ? "silent" : "missing"),
  );
  say({ cmd: "findHotspots", deviceKey } satisfies FindHotspots, SEARCH);
  return end;
}
