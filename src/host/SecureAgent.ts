import { Agent } from "node:https";
import { connect, type Socket, type TcpNetConnectOpts } from "node:net";
import type { Duplex } from "node:stream";

const lines = new WeakMap<Duplex, Socket>();

/** Keeps the plain connection below each encrypted one at hand: no other can be reset. */
export class SecureAgent extends Agent {
  override createConnection(...[options, callback]: Parameters<Agent["createConnection"]>) {
    const socket = connect(options as TcpNetConnectOpts);
    const secured = { ...options, socket } as typeof options;
    const secure = super.createConnection(secured, callback)!;
    socket.on("error", (error) => secure.destroy(error));
    lines.set(secure, socket);
    return secure;
  }
}

/** What carries a request. */
export const tcpSocketOf = (socket: Socket): Socket => lines.get(socket) ?? socket;
