import { isRecord, parseJson } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { NearbyAddress } from "../../settings";
import { bindUdp } from "./udp";

interface LanSocket {
  /** Sends a message to the device at this address, by default to all devices. */
  send(message: Fields, address?: string): void;
  close(): void;
}

/** Exchanges messages with devices in the home network: one JSON record per datagram. */
export function openLanSocket(
  { search, to, from }: NearbyAddress,
  onMessage: (message: Fields, address: string) => void,
  onError: () => void,
): LanSocket {
  const socket = bindUdp(from, {
    message({ data, address }) {
      const message = parseJson(new TextDecoder().decode(data));
      if (isRecord(message)) onMessage(message, address);
    },
    error: onError,
  });
  return {
    send: (message, address = search) => socket.send(JSON.stringify(message), to, address),
    close: socket.close,
  };
}
