import { isIP, connect as plainConnect, type Socket } from "node:net";
import { connect as tlsConnect } from "node:tls";
import type { WebSocket } from "ws";
import { type HomePort, isAllowedPort } from "./homeNetwork";
import { logCertificateError } from "./logCertificateError";
import { resetConnection } from "./resetConnection";
import type { NamedConnection } from "./udpPortPair";

/** Maximum amount of data that waits for a slow server (bytes). */
const MAX_SERVER_BACKLOG = 1024 * 1024;
/** Maximum amount of data that waits for a slow page (bytes): small, to detect early whether it still flows. */
const MAX_CLIENT_BACKLOG = 64 * 1024;
/** Idle time before TCP keep-alive checks whether a server still responds (ms). */
const KEEP_ALIVE_DELAY_MS = 10_000;

/** How long a server may take to read the closing message before its connection is reset (ms). */
const CLOSING_TIME_MS = 500;

/** Returns a function that connects a page's WebSocket as requested, `undefined` if the page may not do that. */
export type SocketEndpoint = (query: URLSearchParams) => ((page: WebSocket) => void) | undefined;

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
function connectPipe(client: WebSocket, { host, port, tls }: PipeTarget, answersWithin = 0): Socket {
  const socket = plainConnect({ host, port });
  const server = tls ? tlsConnect({ socket, host, servername: isIP(host) ? undefined : host }) : socket;
  socket.setNoDelay(true);
  // A server that loses power doesn't close the connection.
  socket.setKeepAlive(true, KEEP_ALIVE_DELAY_MS);
  const reset = () => resetConnection(socket);
  let replyTimer: NodeJS.Timeout | undefined;
  const clearReplyTimer = () => {
    clearTimeout(replyTimer);
    replyTimer = undefined;
  };
  let closingMessage = "";
  client.on("message", (data: Buffer, isBinary) => {
    if (client.readyState !== client.OPEN) return;
    if (!isBinary) {
      closingMessage = String(data);
      return;
    }
    server.write(data);
    // Until the server has sent something, the connection may not be established yet.
    if (answersWithin > 0 && server.bytesRead > 0) replyTimer ??= setTimeout(reset, answersWithin);
    // A server that has stopped reading is treated as offline: the waiting data would arrive too late.
    if (server.writableLength > MAX_SERVER_BACKLOG) reset();
  });
  client.on("close", () => {
    if (!closingMessage) return reset();
    server.write(closingMessage);
    // A server that is blocked while it sends a stream wouldn't read the message.
    server.resume();
    setTimeout(reset, CLOSING_TIME_MS);
  });
  client.on("error", reset);
  server.on("data", (chunk) => {
    clearReplyTimer();
    if (client.readyState !== client.OPEN) return;
    client.send(chunk, () => {
      if (server.isPaused() && client.bufferedAmount < MAX_CLIENT_BACKLOG) server.resume();
    });
    if (client.bufferedAmount > MAX_CLIENT_BACKLOG) server.pause();
  });
  server.on("end", reset);
  for (const each of [socket, server]) each.on("error", () => client.terminate());
  server.on("close", () => {
    clearReplyTimer();
    client.close();
  });
  server.on("error", (error) => logCertificateError(`${host}:${port}`, server, error));
  return server;
}

/** Connects to `targets`, and to these ports in the home network. Connections with a name are stored in `named`. */
export const tcpEndpoint =
  (targets: PipeTarget[], homePorts: HomePort[], named: Map<string, NamedConnection>): SocketEndpoint =>
  (query) => {
    const target = targets.find(
      ({ host, port, tls }) =>
        query.get("host") === host && query.get("port") === String(port) && query.get("tls") === String(tls),
    );
    if (target) return (page) => void connectPipe(page, target, Number(query.get("answersWithin")));
    const host = query.get("host") ?? "";
    const port = Number(query.get("port"));
    if (!isAllowedPort(homePorts, host, port)) return undefined;
    const name = query.get("name");
    return (client) => {
      const socket = connectPipe(client, { host, port, tls: false });
      socket.once("connect", () => {
        if (name && !named.has(name)) {
          named.set(name, { socket, pairs: 0 });
          socket.once("close", () => named.delete(name));
        }
        // An empty message tells the page that the connection is established.
        client.send(Buffer.alloc(0));
      });
    };
  };
