import { isIP, connect as plainConnect, type Socket } from "node:net";
import { connect as tlsConnect } from "node:tls";
import type { WebSocket } from "ws";
import { type HomePort, isAllowedPort } from "./homeNetwork";
import { logCertificateError } from "./logCertificateError";
import { resetConnection } from "./resetConnection";
import type { NamedConnection } from "./udpPortPair";

/** Maximum amount of data that waits for a slow server (bytes). */
const BACKLOG = 1024 * 1024;
/** Maximum amount of data that waits for a slow page (bytes): small, to detect early whether it still flows. */
const AHEAD = 64 * 1024;
/** Idle time before TCP keep-alive checks whether a server still responds (ms). */
const SILENCE = 10_000;

/** How long a server may take to read the closing message before its connection is reset (ms). */
const CLOSING_TIME_MS = 500;

/** Returns a function that connects a page's WebSocket as requested, `undefined` if the page may not do that. */
export type SocketEndpoint = (wanted: URLSearchParams) => ((page: WebSocket) => void) | undefined;

export interface PipeTarget {
  host: string;
  port: number;
  tls: boolean;
}

/**
 * Connects a page's WebSocket to a server by TCP or TLS. If one of the connections closes, so does the other one.
 * `answersWithin` is for servers that reply to every message: the connection is reset if no reply arrives in this time
 * (ms), because a suspended page can't check that. A text message isn't forwarded: the server gets the last one as a
 * closing message, when the page closes or disappears.
 */
function joinPipe(page: WebSocket, { host, port, tls }: PipeTarget, answersWithin = 0): Socket {
  const line = plainConnect({ host, port });
  const server = tls ? tlsConnect({ socket: line, host, servername: isIP(host) ? undefined : host }) : line;
  line.setNoDelay(true);
  // A server that loses power doesn't close the connection.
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
    // Until the server has sent something, the connection may not be established yet.
    if (answersWithin > 0 && server.bytesRead > 0) owing ??= setTimeout(end, answersWithin);
    // A server that has stopped reading is treated as offline: the waiting data would arrive too late.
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

/** Connects to `targets`, and to these ports in the home network. Connections with a name are stored in `named`. */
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
        // An empty message tells the page that the connection is established.
        page.send(Buffer.alloc(0));
      });
    };
  };
