import type { RequestListener } from "node:http";
import type { Socket } from "node:net";
import { WebSocketServer } from "ws";
import { type AccessControl, createLocalServer, SECURITY_HEADERS } from "./access";
import { createSlotPool } from "./createSlotPool";
import { pageFileHandler } from "./files";
import { monitorHeartbeat } from "./heartbeat";
import type { HomePorts } from "./homeNetwork";
import { httpEndpoint } from "./http";
import { createLanServer, type LanOptions } from "./lan";
import { listen } from "./listen";
import { type PipeTarget, type SocketEndpoint, tcpEndpoint } from "./pipe";
import { type RouterAccess, routerEndpoint } from "./router";
import { udpEndpoint } from "./udp";
import { type NamedConnection, udpPairEndpoint } from "./udpPortPair";

/**
 * Maximum size of a page's message (bytes), and number of sockets for all phones. One phone gets at most half of them.
 */
const MESSAGE_LIMIT = 1024 * 1024;
const MAX_SOCKETS = 128;

export interface HostOptions {
  port: number;
  /** Folder of the built page. */
  page: string;
  /** Settings for the page, embedded in its HTML. */
  settings: unknown;
  /** Servers that pages can connect to by `pipe`, at any address. */
  pipes: PipeTarget[];
  /** Origins that all phones can reach by `http`, even if they are on this machine. */
  servers?: string[];
  /** Serves paired phones in the home network. If omitted, only this machine can reach the host. */
  lan?: LanOptions;
  /** Ports that pages can reach in the home network. */
  home?: HomePorts;
  /** The home's router, and the commands that pages can run there. */
  router?: RouterAccess;
  /** Folder in which the host stores the router's key. If omitted, it forgets the key when it ends. */
  folder?: string;
}

export interface RunningHost {
  address: string;
  close(): Promise<void>;
}

/** Serves the page, and does for it what a browser can't. Rejects requests that don't come from this page. */
export async function startHost(options: HostOptions): Promise<RunningHost> {
  const { port, page, settings, pipes, servers = [], home, lan, router, folder } = options;
  const files = pageFileHandler(page, settings);
  const namedConnections = new Map<string, NamedConnection>();
  const endpoints = new Map<string, SocketEndpoint>([
    ["/host/pipe", tcpEndpoint(pipes, home?.tcp ?? [], namedConnections)],
    ["/host/pair", udpPairEndpoint(namedConnections)],
    ["/host/udp", udpEndpoint(home?.udp ?? [])],
  ]);
  const forwardHttp = httpEndpoint(lan && servers);
  const forwardToRouter = router && routerEndpoint(router, folder);
  const hostServer = lan ? await createLanServer(lan) : createLocalServer();
  const { server } = hostServer;
  let access: AccessControl;

  const handle: RequestListener = (request, reply) => {
    reply.setHeaders(SECURITY_HEADERS);
    const [path] = request.url!.split("?");
    if (!access.isForThisHost(request)) {
      reply.writeHead(403).end();
    } else if (path === "/host/http") {
      const phone = access.phoneOf(request);
      if (request.method === "POST" && phone) forwardHttp(request, reply, phone);
      else reply.writeHead(403).end();
    } else if (path === "/host/router") {
      const phone = access.phoneOf(request);
      if (request.method === "POST" && phone && forwardToRouter) forwardToRouter(request, reply, phone);
      else reply.writeHead(403).end();
    } else if (access.authorize(path, request, reply)) {
      files(path, request, reply);
    }
  };
  server.on("request", (request, reply) => {
    // While a reply waits for an earlier one on the same connection, it has no socket and can't report that this has
    // closed.
    if (reply.socket) handle(request, reply);
    else reply.once("socket", () => handle(request, reply));
  });

  const takeSlot = createSlotPool(MAX_SOCKETS);
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MESSAGE_LIMIT, perMessageDeflate: false });
  server.on("upgrade", (request, socket, head) => {
    // A client that disconnects during the upgrade must not end this process.
    socket.on("error", () => {});
    const [path, query] = request.url!.split("?");
    const phone = access.phoneOf(request);
    const connectClient = phone ? endpoints.get(path)?.(new URLSearchParams(query)) : undefined;
    const release = connectClient && takeSlot(phone);
    if (!release) {
      const rejection = "HTTP/1.1 403 Forbidden\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
      socket.end(rejection, () => socket.destroy());
      return;
    }
    socket.on("close", release);
    sockets.handleUpgrade(request, socket, head, (client) => {
      monitorHeartbeat(client, socket as Socket);
      connectClient(client);
    });
  });

  access = hostServer.access(await listen(server, port, hostServer.listensOn));

  return {
    address: access.address,
    close: () =>
      new Promise((done) => {
        for (const client of sockets.clients) client.terminate();
        server.close(() => done());
        server.closeAllConnections();
      }),
  };
}
