import { type IncomingMessage, request as plainRequest, type ServerResponse } from "node:http";
import { request as tlsRequest } from "node:https";

/** The longest body either way. */
const BODY_LIMIT = 32 * 1024 * 1024;
const DEFAULT_WAIT = 30_000;
const LONGEST_WAIT = 120_000;

/** What the page wants sent; the body travels as the body of the page's own request. */
interface Order {
  method: string;
  url: string;
  headers: Record<string, string>;
  timeout?: number;
}

function readOrder(incoming: IncomingMessage): Order | undefined {
  try {
    const order = JSON.parse(decodeURIComponent(String(incoming.headers["x-order"])));
    const { protocol } = new URL(order.url);
    return protocol === "http:" || protocol === "https:" ? order : undefined;
  } catch {
    return undefined;
  }
}

/** Sends one request for the page, free of the browser's rules about foreign servers, and hands the reply back as it comes. */
export function forwardHttp(incoming: IncomingMessage, outgoing: ServerResponse): void {
  const order = readOrder(incoming);
  const length = Number(incoming.headers["content-length"]);
  if (!order || !(length <= BODY_LIMIT)) {
    outgoing.writeHead(order ? 413 : 400).end();
    return;
  }
  const refuse = () => {
    if (outgoing.headersSent) outgoing.destroy();
    else outgoing.writeHead(502).end();
  };
  const send = new URL(order.url).protocol === "https:" ? tlsRequest : plainRequest;
  let call: ReturnType<typeof send>;
  try {
    // Without its length a body would go in pieces, which small servers don't take, or with DELETE unannounced.
    const headers = { ...order.headers, ...(length > 0 && { "content-length": String(length) }) };
    call = send(order.url, { method: order.method, headers });
  } catch {
    refuse();
    return;
  }
  const wait = Math.min(order.timeout ?? DEFAULT_WAIT, LONGEST_WAIT);
  const timer = setTimeout(() => call.destroy(new Error("timeout")), wait);
  call.on("error", refuse);
  call.on("close", () => clearTimeout(timer));
  call.on("response", (reply) => {
    const headers = encodeURIComponent(JSON.stringify(reply.headers));
    outgoing.writeHead(200, { "x-reply-status": String(reply.statusCode), "x-reply-headers": headers });
    let size = 0;
    reply.on("data", (chunk: Buffer) => {
      size += chunk.length;
      if (size > BODY_LIMIT) call.destroy(new Error("reply too long"));
    });
    reply.on("error", refuse);
    reply.pipe(outgoing);
  });
  outgoing.on("close", () => call.destroy());
  incoming.pipe(call);
}
