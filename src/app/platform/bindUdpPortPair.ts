import { openHostSocket } from "./hostSocket";

export interface UdpPortPairHandlers {
  /** It stands: this even port of the host, and the next. */
  bound(port: number): void;
  /** Each datagram that the other end of the connection has sent to one of them. */
  data(bytes: Uint8Array): void;
  /** There are none to be had. What ends later only falls silent. */
  failed(): void;
}

export interface UdpPortPair {
  /** Says where they hear, to this port of the other end and the next. */
  greet(port: number): void;
  close(): void;
}

/** Takes two ports beside the connection of this name, for what its server sends by datagrams. */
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
