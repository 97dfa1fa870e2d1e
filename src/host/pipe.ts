import { isIP, connect as plainConnect, type Socket } from "node:net";
import { connect as tlsConnect } from "node:tls";
import type { WebSocket } from "ws";
import { type HomePort, isAllowedPort } from "./homeNetwork";
import { logCertificateError } from "./logCertificateError";
import { resetConnection } from "./resetConnection";
import type { NamedConnection } from "./udpPortPair";

/** Bytes that may wait for a server that is slow to read. */
const BACKLOG = 1024 * 1024;
/** Bytes that may wait for such a page: so few that it soon shows whether they still flow. */
const AHEAD = 64 * 1024;
/** After this long without a byte a server is asked whether it is still there (ms). */
const SILENCE = 10_000;

/** How long a server may take to read the closing message before its connection is reset (ms). */
const CLOSING_TIME_MS = 500;

/** What a page's WebSocket may be joined to; nothing when it asks for what it may not have. */
export type SocketEndpoint = (wanted: URLSearchParams) => ((page: WebSocket) => void) | undefined;

export interface PipeTarget {
  host: string;
  port: number;
  tls: boolean;
}

/**
 * Joins a page's WebSocket to a TCP or TLS connection: bytes pass both ways, and when one end closes so does the other.
 * A server that answers everything does so within `answersWithin` ms or is gone, which a page can't tell in its sleep.
 * A text message isn't forwarded: the server gets the last one as a closing message, when the page closes or disappears.
 */
function joinPipe(page: WebSocket, { host, port, tls }: PipeTarget, answersWithin = 0): Socket {
  const line = plainConnect({ host, port });
  const server = tls ? tlsConnect({ socket: line, host, servername: isIP(host) ? undefined : host }) : line;
  line.setNoDelay(true);
  // One that lost its power says no goodbye.
  line.setKeepAlive(true, SILENCE);
  const end = () => resetConnection(line);
  let owing: NodeJS.Timeout | undefined;
  const settle = () => {
    clearTimeout(owing);
    owing = undefined;
  };
  let closingMessage = "";
  page.on("message", (data: Buffer, isBinary) => {
    if (page.readyState !== page.OPEN) return;
    if (!isBinary) {
      closingMessage = String(data);
      return;
    }
    server.write(data);
    // Until it has spoken, it may still be coming about.
    if (answersWithin > 0 && server.bytesRead > 0) owing ??= setTimeout(end, answersWithin);
    // A server that stopped reading is as good as gone: what waits for it would come too late.
    if (server.writableLength > BACKLOG) end();
  });
  page.on("close", () => {
    if (!closingMessage) return end();
    server.write(closingMessage);
    // A server that is blocked while it sends a stream wouldn't read the message.
    server.resume();
    setTimeout(end, CLOSING_TIME_MS);
  });
  page.on("error", end);
  server.on("data", (chunk) => {
    settle();
    if (page.readyState !== page.OPEN) return;
    page.send(chunk, () => {
      if (server.isPaused() && page.bufferedAmount < AHEAD) server.resume();
    });
    if (page.bufferedAmount > AHEAD) server.pause();
  });
  server.on("end", end);
  for (const each of [line, server]) each.on("error", () => page.terminate());
  server.on("close", () => {
    settle();
    page.close();
  });
  server.on("error", (error) => logCertificateError(`${host}:${port}`, server, error));
  return server;
}

/** Leads to the configured servers, and on these ports to the home's own network. `named` keeps the latter by name. */
export const tcpEndpoint =
  (targets: PipeTarget[], homePorts: HomePort[], named: Map<string, NamedConnection>): SocketEndpoint =>
  (wanted) => {
    const target = targets.find(
      ({ host, port, tls }) =>
        wanted.get("host") === host && wanted.get("port") === String(port) && wanted.get("tls") === String(tls),
    );
    if (target) return (page) => void joinPipe(page, target, Number(wanted.get("answersWithin")));
    const host = wanted.get("host") ?? "";
    const port = Number(wanted.get("port"));
    if (!isAllowedPort(homePorts, host, port)) return undefined;
    const name = wanted.get("name");
    return (page) => {
      const line = joinPipe(page, { host, port, tls: false });
      line.once("connect", () => {
        if (name && !named.has(name)) {
          named.set(name, { line, pairs: 0 });
          line.once("close", () => named.delete(name));
        }
        // An empty message says that the connection stands: the page can't see it otherwise.
        page.send(Buffer.alloc(0));
      });
    };
  };
