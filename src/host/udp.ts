import { createSocket, type Socket } from "node:dgram";
import type { WebSocket } from "ws";
import { type HomePort, type HomePorts, isAllowedPort } from "./homeNetwork";
import type { SocketEndpoint } from "./pipe";

/** Each message starts with the address (4 bytes) and port (2 bytes) of the peer, followed by the datagram's data. */
const HEAD = 6;
/** Maximum amount of data that waits for a slow page (bytes). Further datagrams are dropped. */
const BACKLOG = 1024 * 1024;

interface SharedPort {
  socket: Socket;
  pages: Set<WebSocket>;
}

/** Exchanges datagrams between pages and the home network. Pages that request the same port share it. */
export function udpDoor(rows: HomePorts["udp"]): SocketEndpoint {
  const bound = new Map<number, SharedPort>();

  const bind = (from: number): SharedPort => {
    const socket = createSocket("udp4");
    const shared = { socket, pages: new Set<WebSocket>() };
    socket.on("message", (data, { address, port }) => {
      const message = Buffer.alloc(HEAD + data.length);
      message.set(address.split(".").map(Number));
      message.writeUInt16BE(port, 4);
      message.set(data, HEAD);
      for (const page of shared.pages) if (page.bufferedAmount < BACKLOG) page.send(message);
    });
    socket.on("error", () => {
      // The next page tries to bind the port again.
      bound.delete(from);
      for (const page of shared.pages) page.close();
    });
    socket.bind(from, () => socket.setBroadcast(true));
    bound.set(from, shared);
    return shared;
  };

  const join = (page: WebSocket, from: number, to: HomePort[]): void => {
    const shared = bound.get(from) ?? bind(from);
    const { socket, pages } = shared;
    pages.add(page);
    page.on("message", (message: Buffer) => {
      if (page.readyState !== page.OPEN || message.length < HEAD) return;
      const address = message.subarray(0, 4).join(".");
      const port = message.readUInt16BE(4);
      if (!isAllowedPort(to, address, port)) return;
      // Without a network there will be no reply, so notify the page immediately.
      socket.send(message.subarray(HEAD), port, address, (error) => error && page.close());
    });
    page.on("error", () => {});
    page.on("close", () => {
      pages.delete(page);
      if (pages.size > 0) return;
      socket.close();
      if (bound.get(from) === shared) bound.delete(from);
    });
  };

  return (wanted) => {
    const own = rows.filter(({ from }) => wanted.get("port") === String(from));
    const [first] = own;
    return first && ((page) => join(page, first.from, own));
  };
}
