import { createServer, type Socket } from "node:net";
import { listen } from "../../host/listen";

/** Accepts connections on a TCP port. `close` ends them, too. */
export async function acceptSockets(port: number, join: (socket: Socket) => void) {
  const sockets = new Set<Socket>();
  // Without `noDelay`, a small reply would wait about 40 ms for more data.
  const server = createServer({ noDelay: true }, (socket) => {
    sockets.add(socket);
    socket.on("close", () => sockets.delete(socket)).on("error", () => {});
    join(socket);
  });
  const openPort = await listen(server, port);
  const close = () => {
    for (const socket of sockets) socket.destroy();
    return new Promise<void>((done) => server.close(() => done()));
  };
  return { port: openPort, sockets, close };
}
