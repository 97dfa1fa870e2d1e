import { randomInt } from "node:crypto";
import { createSocket, type Socket as Port } from "node:dgram";
import { once } from "node:events";
import type { Socket } from "node:net";
import type { WebSocket } from "ws";
import type { SocketEndpoint } from "./pipe";

/** A pipe into the home's network, which a page has given a name, and how many pairs there are beside it. */
export interface NamedConnection {
  line: Socket;
  pairs: number;
}

/** A stream has one for its picture and one for its sound. */
const MOST = 2;
/** Where ports are taken by chance, that nobody can tell which. The first of a pair is even. */
const [FIRST, LAST] = [49_152, 65_534];
const TRIES = 10;
/** Where a stream may come from: below are the services of a machine, and a second port has to follow. */
const [LOWEST, HIGHEST] = [1024, 65_534];
/** A large picture comes all at once (bytes). */
const BURST = 1024 * 1024;
/** Bytes that may wait for a page that is slow to read; what comes then is lost, as datagrams may be. */
const BACKLOG = 1024 * 1024;
/** The least that a listener of a stream says of itself (RTCP). It opens the way back through a firewall. */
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
 * Gives a page an even port and the next, for datagrams from the other end of its pipe and from nobody else. It is told
 * the first, then gets what comes; it says at which port there both are to greet, but not with what.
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

/** Leads to ports of the page's own, beside a pipe that it has named. */
export const udpPairEndpoint =
  (pipes: Map<string, NamedConnection>): SocketEndpoint =>
  (wanted) => {
    const pipe = pipes.get(wanted.get("pipe") ?? "");
    return pipe && pipe.pairs < MOST ? (page) => void joinPair(page, pipe) : undefined;
  };
