import { Agent } from "node:https";
import { connect, type Socket, type TcpNetConnectOpts } from "node:net";
import type { Duplex } from "node:stream";

const tcpSockets = new WeakMap<Duplex, Socket>();

/** An HTTPS agent that remembers the TCP socket below each TLS socket, because only a TCP socket can be reset. */
export class SecureAgent extends Agent {
  override createConnection(...[options, callback]: Parameters<Agent["createConnection"]>) {
    const socket = connect(options as TcpNetConnectOpts);
    const secureOptions = { ...options, socket } as typeof options;
    const tlsSocket = super.createConnection(secureOptions, callback)!;
    socket.on("error", (error) => tlsSocket.destroy(error));
    tcpSockets.set(tlsSocket, socket);
    return tlsSocket;
  }
}

/** Returns the TCP socket below a TLS socket. A TCP socket is returned as it is. */
export const tcpSocketOf = (socket: Socket): Socket => tcpSockets.get(socket) ?? socket;
