import { Agent } from "node:https";
import { connect, type Socket, type TcpNetConnectOpts } from "node:net";
import type { Duplex } from "node:stream";

const lines = new WeakMap<Duplex, Socket>();

/** An HTTPS agent that remembers the TCP socket below each TLS socket, because only a TCP socket can be reset. */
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

/** Returns the TCP socket below a TLS socket. A TCP socket is returned as it is. */
export const tcpSocketOf = (socket: Socket): Socket => lines.get(socket) ?? socket;
