import type { Socket } from "node:net";

/**
 * Resets a connection and drops its unsent data, which a normal close would still deliver when the network returns.
 * `resetAndDestroy` would wait for a socket that is still connecting.
 */
export const resetConnection = (socket: Socket): void =>
  void (socket.connecting ? socket.destroy() : socket.resetAndDestroy());
