import { randomInt } from "node:crypto";
import { createSocket, type Socket as Port } from "node:dgram";
import { once } from "node:events";
import type { Socket } from "node:net";
import type { WebSocket } from "ws";
import type { SocketEndpoint } from "./pipe";

/** A connection to the home network that a page has named, and the number of its UDP port pairs. */
export interface NamedConnection {
  line: Socket;
  pairs: number;
}

/** Maximum number of port pairs per connection: a stream needs one for video and one for audio. */
const MOST = 2;
/** Range of the ports, which are selected at random so that others can't guess them. The first of a pair is even. */
const [FIRST, LAST] = [49_152, 65_534];
const TRIES = 10;
/** Range of the peer's first port: lower ports are for system services, and a second port must follow. */
const [LOWEST, HIGHEST] = [1024, 65_534];
/** Receive buffer (bytes). The packets of a large video frame arrive all at once. */
const BURST = 1024 * 1024;
/** Maximum amount of data that waits for a slow page (bytes). Further datagrams are dropped. */
const BACKLOG = 1024 * 1024;
/** An empty RTCP receiver report. Sending it makes firewalls accept the stream. */
const GREETING = Buffer.of(0x80, 201, 0, 1, 0, 0, 0, 0);

async function bind(port: number, address: string): Promise<Port> {
  const socket = createSocket({ type: "udp4", recvBufferSize: BURST });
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
    const port = FIRST + 2 * randomInt((LAST - FIRST) / 2 + 1);
    const bound = await Promise.allSettled([bind(port, address), bind(port + 1, address)]);
    const ports = bound.flatMap((one) => (one.status === "fulfilled" ? [one.value] : []));
    if (ports.length === 2) return ports;
    for (const one of ports) one.close();
    if (tries === TRIES) throw new Error("no two ports are free");
  }
}

/**
 * Binds an even port and the next one for a page, and forwards datagrams that come from the peer of its pipe. The first
 * message to the page contains the even port. The page replies with the peer's first port, and the host sends
 * `GREETING` to both ports there; the page can't send other data.
 */
async function joinPair(page: WebSocket, pipe: NamedConnection): Promise<void> {
  const { line } = pipe;
  const { localAddress, remoteAddress } = line;
  const end = () => page.close();
  pipe.pairs++;
  line.once("close", end);
  page.on("error", () => {});
  page.on("close", () => {
    pipe.pairs--;
    line.off("close", end);
  });

  const ports = await bindPair(localAddress!).catch(() => []);
  const close = () => {
    for (const port of ports) port.close();
  };
  if (ports.length === 0 || line.destroyed || page.readyState !== page.OPEN) {
    close();
    end();
    return;
  }
  page.on("close", close);
  for (const port of ports) {
    port.on("error", end);
    port.on("message", (data, { address }) => {
      if (address === remoteAddress && page.bufferedAmount < BACKLOG) page.send(data);
    });
  }
  page.on("message", (message: Buffer) => {
    const to = message.length === 2 ? message.readUInt16BE() : 0;
    if (to < LOWEST || to > HIGHEST) return;
    for (const [place, port] of ports.entries()) port.send(GREETING, to + place, remoteAddress, () => {});
  });
  const { port } = ports[0].address();
  page.send(Buffer.of(port >> 8, port & 255));
}

/** Binds a UDP port pair for a page, for the peer of a pipe that the page has named. */
export const udpPairEndpoint =
  (pipes: Map<string, NamedConnection>): SocketEndpoint =>
  (wanted) => {
    const pipe = pipes.get(wanted.get("pipe") ?? "");
    return pipe && pipe.pairs < MOST ? (page) => void joinPair(page, pipe) : undefined;
  };
