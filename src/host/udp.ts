import { createSocket, type Socket } from "node:dgram";
import type { WebSocket } from "ws";
import { type HomePort, type HomePorts, isAllowedPort } from "./homeNetwork";
import type { SocketEndpoint } from "./pipe";

/** Each message starts with the address (4 bytes) and port (2 bytes) of the peer, followed by the datagram's data. */
const HEADER_LENGTH = 6;
/** Maximum amount of data that waits for a slow page (bytes). Further datagrams are dropped. */
const MAX_CLIENT_BACKLOG = 1024 * 1024;

interface SharedPort {
  socket: Socket;
  clients: Set<WebSocket>;
}

/** Exchanges datagrams between pages and the home network. Pages that request the same port share it. */
export function udpEndpoint(rows: HomePorts["udp"]): SocketEndpoint {
  const bound = new Map<number, SharedPort>();

  const bind = (from: number): SharedPort => {
    const socket = createSocket("udp4");
    const shared = { socket, clients: new Set<WebSocket>() };
    socket.on("message", (data, { address, port }) => {
      const message = Buffer.alloc(HEADER_LENGTH + data.length);
      message.set(address.split(".").map(Number));
      message.writeUInt16BE(port, 4);
      message.set(data, HEADER_LENGTH);
      for (const client of shared.clients) if (client.bufferedAmount < MAX_CLIENT_BACKLOG) client.send(message);
    });
    socket.on("error", () => {
      // The next page tries to bind the port again.
      bound.delete(from);
      for (const client of shared.clients) client.close();
    });
    socket.bind(from, () => socket.setBroadcast(true));
    bound.set(from, shared);
    return shared;
  };

  const connectClient = (client: WebSocket, from: number, to: HomePort[]): void => {
    const shared = bound.get(from) ?? bind(from);
    const { socket, clients } = shared;
    clients.add(client);
    client.on("message", (message: Buffer) => {
      if (client.readyState !== client.OPEN || message.length < HEADER_LENGTH) return;
      const address = message.subarray(0, 4).join(".");
      const port = message.readUInt16BE(4);
      if (!isAllowedPort(to, address, port)) return;
      // Without a network there will be no reply, so notify the page immediately.
      socket.send(message.subarray(HEADER_LENGTH), port, address, (error) => error && client.close());
    });
    client.on("error", () => {});
    client.on("close", () => {
      clients.delete(client);
      if (clients.size > 0) return;
      socket.close();
      if (bound.get(from) === shared) bound.delete(from);
    });
  };

  return (query) => {
    const allowed = rows.filter(({ from }) => query.get("port") === String(from));
    const [first] = allowed;
    return first && ((client) => connectClient(client, first.from, allowed));
  };
}
