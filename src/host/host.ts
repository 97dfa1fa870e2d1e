import { randomBytes, timingSafeEqual } from "node:crypto";
import { createServer, type IncomingMessage } from "node:http";
import { WebSocketServer } from "ws";
import { pageFiles } from "./files";
import { forwardHttp } from "./http";
import { listen } from "./listen";
import { joinPipe, type PipeTarget } from "./pipe";

/** One message from the page to a server, and how many pipes may be open at once. */
const MESSAGE_LIMIT = 1024 * 1024;
const PIPES = 16;

export interface HostOptions {
  port: number;
  /** Folder of the built page. */
  page: string;
  /** Handed to the page inside its HTML. */
  settings: unknown;
  /** The only servers that a pipe may reach. */
  pipes: PipeTarget[];
}

export interface RunningHost {
  address: string;
  close(): Promise<void>;
}

/** Serves the page and does for it what a browser can't: nobody else gets an answer. */
export async function startHost({ port, page, settings, pipes }: HostOptions): Promise<RunningHost> {
  const secret = randomBytes(32).toString("base64url");
  const files = pageFiles(page, settings);
  let names = new Set<string>();
  let cookie = "";

  const isOwnAddress = (request: IncomingMessage) => {
    const { host, origin } = request.headers;
    return host !== undefined && names.has(host) && (origin === undefined || origin === `http://${host}`);
  };
  const hasSecret = (request: IncomingMessage) => {
    const given = (request.headers.cookie ?? "").split("; ").find((part) => part.startsWith(`${cookie}=`));
    const value = Buffer.from(given?.slice(cookie.length + 1) ?? "");
    return value.length === secret.length && timingSafeEqual(value, Buffer.from(secret));
  };

  const server = createServer((request, reply) => {
    const [path] = request.url!.split("?");
    if (!isOwnAddress(request)) {
      reply.writeHead(403).end();
    } else if (path === "/host/http") {
      if (request.method === "POST" && hasSecret(request)) forwardHttp(request, reply);
      else reply.writeHead(403).end();
    } else {
      if (path === "/") reply.setHeader("set-cookie", `${cookie}=${secret}; HttpOnly; SameSite=Strict; Path=/`);
      files(path, request, reply);
    }
  });

  const sockets = new WebSocketServer({ noServer: true, maxPayload: MESSAGE_LIMIT, perMessageDeflate: false });
  server.on("upgrade", (request, socket, head) => {
    // A caller that hangs up in the middle must not end this process.
    socket.on("error", () => {});
    const [path, query] = request.url!.split("?");
    const wanted = new URLSearchParams(query);
    const target = pipes.find(
      ({ host, port, tls }) =>
        wanted.get("host") === host && wanted.get("port") === String(port) && wanted.get("tls") === String(tls),
    );
    const allowed = path === "/host/pipe" && target && isOwnAddress(request) && hasSecret(request);
    if (!allowed || sockets.clients.size >= PIPES) {
      const refusal = "HTTP/1.1 403 Forbidden\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
      socket.end(refusal, () => socket.destroy());
      return;
    }
    sockets.handleUpgrade(request, socket, head, (client) => joinPipe(client, target));
  });

  const own = await listen(server, port);
  // As a browser writes them: port 80 goes without saying.
  names = new Set(["localhost", "127.0.0.1"].map((name) => new URL(`http://${name}:${own}`).host));
  cookie = `host${own}`;

  return {
    address: `http://localhost:${own}`,
    close: () =>
      new Promise((done) => {
        for (const client of sockets.clients) client.terminate();
        server.close(() => done());
        server.closeAllConnections();
      }),
  };
}
