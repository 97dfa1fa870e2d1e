import { openHostSocket } from "./hostSocket";

export interface UdpPortPairHandlers {
  /** Called when this even port of the host, and the next one, are bound. */
  bound(port: number): void;
  /** Called for each datagram that the server has sent to one of the ports. */
  data(bytes: Uint8Array): void;
  /** Called if no ports can be bound. Not called if they close later. */
  failed(): void;
}

export interface UdpPortPair {
  /** Sends a greeting from both ports to this port of the server and the next one, which opens firewalls. */
  greet(port: number): void;
  close(): void;
}

/** Binds two UDP ports of the host, to receive datagrams from the server of the connection with this name. */
export function bindUdpPortPair(pipe: string, handlers: UdpPortPairHandlers): UdpPortPair {
  let isBound = false;
  const socket = openHostSocket(["pair", { pipe }], {
    message(bytes) {
      if (isBound) return handlers.data(bytes);
      isBound = true;
      handlers.bound((bytes[0] << 8) | bytes[1]);
    },
    close: () => isBound || handlers.failed(),
  });
  return { greet: (port) => void socket.send(Uint8Array.of(port >> 8, port)), close: socket.close };
}
