import type { Fields } from "#app/base/records";
import { hostSettings } from "./hostSettings";
import { queryLanDevices } from "./queryLanDevices";

/**
 * A page can't search for Wi-Fi networks or join one. So it configures a new device over the home network, not over
 * the device's own hotspot. Each message is a JSON record in one datagram:
 *
 * - to all devices, `FindHotspots`. Devices that wait for their setup reply with `Hotspot`
 * - to one of them, `JoinNetwork`. It replies with `NetworkJoined`
 */
interface FindHotspots {
  cmd: "findHotspots";
  /** Key of a device that was set up before and has just been reset. */
  deviceKey?: string;
}

/** The network that a device opens until it has joined another one. */
export interface Hotspot {
  cmd: "hotspot";
  ssid: string;
  sn: string;
  deviceKey: string;
}

interface JoinNetwork {
  cmd: "joinNetwork";
  /** Hotspot of the device that must join. */
  ssid: string;
  network: { ssid: string; password: string };
  /** How the device connects to its broker. Gateways don't need this. */
  broker?: Record<string, unknown>;
}

export interface NetworkJoined {
  cmd: "networkJoined";
  ssid: string;
  joined: boolean;
}

/** Timeouts for finding the device, and for its reply after joining the network (ms). */
const SEARCH_TIMEOUT_MS = 4000;
const JOIN_TIMEOUT_MS = 20_000;

const isHotspot = (message: Fields): message is Fields & Hotspot =>
  message["cmd"] === "hotspot" && ["ssid", "sn", "deviceKey"].every((field) => typeof message[field] === "string");

/**
 * Searches for a hotspot whose name contains the text, or starts with it. Calls `onResult` with the name, "" if there
 * is none. `matches` selects the right device if several types share a name. Returns a function that stops the search.
 */
export function getWifiName(
  prefix: string,
  isContains: boolean,
  onResult: (ssid: string) => void,
  matches: (hotspot: Hotspot) => boolean = () => true,
): () => void {
  const { send, end } = queryLanDevices(
    hostSettings.nearby!.hotspots,
    (message) => {
      if (!isHotspot(message) || !matches(message)) return;
      const { ssid } = message;
      if (!(isContains ? ssid.includes(prefix) : ssid.startsWith(prefix))) return;
      end();
      onResult(ssid);
    },
    () => onResult(""),
  );
  send({ cmd: "findHotspots" } satisfies FindHotspots, SEARCH_TIMEOUT_MS);
  return end;
}

interface JoinOptions {
  /** Key of the device, if it is known. */
  deviceKey?: string;
  matches(hotspot: Hotspot): boolean;
  network: JoinNetwork["network"];
  broker?: JoinNetwork["broker"];
}

/**
 * After `found` follows `joined`, `refused` or `silent` (no reply). If no device is found, the only step is `missing`.
 */
export type JoinProgress = "found" | "joined" | "refused" | "silent" | "missing";

/** Finds a device and makes it join the network. Returns a function that stops this. */
export function joinDeviceToNetwork(
  { deviceKey, matches, network, broker }: JoinOptions,
  onProgress: (step: JoinProgress, device?: Hotspot) => void,
): () => void {
  let device: Hotspot | undefined;
  const { send, end } = queryLanDevices(
    hostSettings.nearby!.hotspots,
    (message, address) => {
      if (device) {
        if (message["cmd"] !== "networkJoined" || message["ssid"] !== device.ssid) return;
        end();
        onProgress(message["joined"] === true ? "joined" : "refused", device);
      } else if (isHotspot(message) && (!deviceKey || message.deviceKey === deviceKey) && matches(message)) {
        device = message;
        send(
          { cmd: "joinNetwork", ssid: device.ssid, network, broker } satisfies JoinNetwork,
          JOIN_TIMEOUT_MS,
          address,
        );
        onProgress("found", device);
      }
    },
    () => onProgress(device ? "silent" : "missing"),
  );
  send({ cmd: "findHotspots", deviceKey } satisfies FindHotspots, SEARCH_TIMEOUT_MS);
  return end;
}
