import { createServer, type IncomingMessage } from "node:http";
import { isRecord, parseJson } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { listen } from "../../host/listen";

export interface ServerRequest {
  method: string;
  path: string;
  headers: Record<string, string>;
  /** The record in the request: empty if there was no body, `undefined` if the body is no record. */
  body?: Fields;
}

export interface ServerReply {
  status?: number;
  headers?: Record<string, string>;
  body?: unknown;
  /** A page or image instead of a record. `headers` must specify its type. */
  content?: string | Uint8Array;
  /** Closes the connection without a reply. */
  isLost?: boolean;
}

export interface Service {
  readonly port: number;
  /** Listens on the same port again. */
  start(): Promise<void>;
  close(): Promise<void>;
}

const MAX_BODY_BYTES = 8 << 20;

async function readCall(request: IncomingMessage): Promise<ServerRequest> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of request) {
    size += chunk.length;
    if (size > MAX_BODY_BYTES) throw new Error("request body too large");
    chunks.push(chunk);
  }
  const text = Buffer.concat(chunks).toString();
  // curl labels every body as a form.
  const isForm =
    !text.startsWith("{") && request.headers["content-type"]?.startsWith("application/x-www-form-urlencoded");
  const body = isForm ? Object.fromEntries(new URLSearchParams(text)) : text === "" ? {} : parseJson(text);
  return {
    method: request.method ?? "",
    path: (request.url ?? "").split("?")[0],
    headers: Object.fromEntries(Object.entries(request.headers).map(([name, value]) => [name, String(value)])),
    ...(isRecord(body) && { body }),
  };
}

/** Starts an HTTP server that only this machine can reach. If `answer` returns `undefined`, no reply is sent. */
export async function serve(
  port: number,
  answer: (call: ServerRequest) => ServerReply | undefined | Promise<ServerReply>,
): Promise<Service> {
  const server = createServer(async (request, response) => {
    try {
      const reply = await answer(await readCall(request));
      if (!reply) return;
      const { status = 200, headers, body, content, isLost } = reply;
      if (isLost) return void response.destroy();
      const json = body === undefined ? "" : JSON.stringify(body);
      response
        .writeHead(status, { "content-type": "application/json; charset=utf-8", ...headers })
        .end(content ?? json);
    } catch (error) {
      // The client has closed the connection during its request.
      if (request.errored) return;
      console.error(`Demo home, ${request.url}:`, error);
      response.writeHead(500).end();
    }
  });
  const close = () =>
    new Promise<void>((done) => {
      server.close(() => done());
      server.closeAllConnections();
    });
  const openPort = await listen(server, port);
  const start = async () => {
    if (!server.listening) await listen(server, openPort);
  };
  return { port: openPort, start, close };
}
