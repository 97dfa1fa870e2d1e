import { randomInt } from "node:crypto";
import { createSocket, type Socket as Port } from "node:dgram";
import { once } from "node:events";
import type { Socket } from "node:net";
import type { WebSocket } from "ws";
import type { SocketEndpoint } from "./pipe";

/** A connection to the home network that a page has named, and the number of its UDP port pairs. */
export interface NamedConnection {
  socket: Socket;
  pairs: number;
}

/** Maximum number of port pairs per connection: a stream needs one for video and one for audio. */
const MAX_PAIRS = 2;
/** Range of the ports, which are selected at random so that others can't guess them. The first of a pair is even. */
const [FIRST_PORT, LAST_PORT] = [49_152, 65_534];
const MAX_TRIES = 10;
/** Range of the peer's first port: lower ports are for system services, and a second port must follow. */
const [MIN_PEER_PORT, MAX_PEER_PORT] = [1024, 65_534];
/** Receive buffer (bytes). The packets of a large video frame arrive all at once. */
const RECEIVE_BUFFER_SIZE = 1024 * 1024;
/** Maximum amount of data that waits for a slow page (bytes). Further datagrams are dropped. */
const MAX_CLIENT_BACKLOG = 1024 * 1024;
/** An empty RTCP receiver report. Sending it makes firewalls accept the stream. */
const GREETING = Buffer.of(0x80, 201, 0, 1, 0, 0, 0, 0);

async function bind(port: number, address: string): Promise<Port> {
  const socket = createSocket({ type: "udp4", recvBufferSize: RECEIVE_BUFFER_SIZE });
  try {
    await once(socket.bind({ port, address, exclusive: true }), "listening");
    return socket;
  } catch (error) {
    socket.close();
    throw error;
  }
}

async function bindPair(address: string): Promise<Port[]> {
  for (let tries = 1; ; tries++) {
    const port = FIRST_PORT + 2 * randomInt((LAST_PORT - FIRST_PORT) / 2 + 1);
    const bound = await Promise.allSettled([bind(port, address), bind(port + 1, address)]);
    const ports = bound.flatMap((one) => (one.status === "fulfilled" ? [one.value] : []));
    if (ports.length === 2) return ports;
    for (const one of ports) one.close();
    if (tries === MAX_TRIES) throw new Error("no free pair of ports");
  }
}

/**
 * Binds an even port and the next one for a page, and forwards datagrams that come from the peer of its pipe. The first
 * message to the page contains the even port. The page replies with the peer's first port, and the host sends
 * `GREETING` to both ports there; the page can't send other data.
 */
async function connectPair(client: WebSocket, pipe: NamedConnection): Promise<void> {
  const { socket } = pipe;
  const { localAddress, remoteAddress } = socket;
  const end = () => client.close();
  pipe.pairs++;
  socket.once("close", end);
  client.on("error", () => {});
  client.on("close", () => {
    pipe.pairs--;
    socket.off("close", end);
  });

  const ports = await bindPair(localAddress!).catch(() => []);
  const close = () => {
    for (const port of ports) port.close();
  };
  if (ports.length === 0 || socket.destroyed || client.readyState !== client.OPEN) {
    close();
    end();
    return;
  }
  client.on("close", close);
  for (const port of ports) {
    port.on("error", end);
    port.on("message", (data, { address }) => {
      if (address === remoteAddress && client.bufferedAmount < MAX_CLIENT_BACKLOG) client.send(data);
    });
  }
  client.on("message", (message: Buffer) => {
    const to = message.length === 2 ? message.readUInt16BE() : 0;
    if (to < MIN_PEER_PORT || to > MAX_PEER_PORT) return;
    for (const [index, port] of ports.entries()) port.send(GREETING, to + index, remoteAddress, () => {});
  });
  const { port } = ports[0].address();
  client.send(Buffer.of(port >> 8, port & 255));
}

/** Binds a UDP port pair for a page, for the peer of a pipe that the page has named. */
export const udpPairEndpoint =
  (pipes: Map<string, NamedConnection>): SocketEndpoint =>
  (query) => {
    const pipe = pipes.get(query.get("pipe") ?? "");
    return pipe && pipe.pairs < MAX_PAIRS ? (client) => void connectPair(client, pipe) : undefined;
  };
