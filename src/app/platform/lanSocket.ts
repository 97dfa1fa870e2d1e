import { isRecord, parseJson } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { NearbyAddress } from "../../settings";
import { bindUdp } from "./udp";

interface Nearby {
  /** To everybody near, or to the one at this address. */
  say(message: Fields, address?: string): void;
  close(): void;
}

/** Speaks with devices on the home's network, a JSON record a datagram, until it is closed. */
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
