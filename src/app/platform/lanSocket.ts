import { isRecord, parseJson } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { NearbyAddress } from "../../settings";
import { bindUdp } from "./udp";

interface Nearby {
  /** Sends a message to the device at this address, by default to all devices. */
  say(message: Fields, address?: string): void;
  close(): void;
}

/** Exchanges messages with devices in the home network: one JSON record per datagram. */
export function openLanSocket(
  { search, to, from }: NearbyAddress,
  hear: (message: Fields, address: string) => void,
  failed: () => void,
): Nearby {
  const socket = bindUdp(from, {
    message({ data, address }) {
      const message = parseJson(new TextDecoder().decode(data));
      if (isRecord(message)) hear(message, address);
    },
    error: failed,
  });
  return { say: (message, address = search) => socket.send(JSON.stringify(message), to, address), close: socket.close };
}
