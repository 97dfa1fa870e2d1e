import {
  Agent,
  type IncomingMessage,
  request as plainRequest,
  type RequestOptions,
  type ServerResponse,
} from "node:http";
import { request as tlsRequest } from "node:https";
import type { Socket } from "node:net";
import { pipeline } from "node:stream";
import { constants, createBrotliCompress, createBrotliDecompress, createUnzip } from "node:zlib";
import { createSlotPool } from "./createSlotPool";
import { createLookup, isForbiddenAddress } from "./homeNetwork";
import { logCertificateError } from "./logCertificateError";
import { resetConnection } from "./resetConnection";
import { SecureAgent, tcpSocketOf } from "./SecureAgent";

/** Maximum size of the body of a request or reply (bytes), uncompressed. */
const BODY_LIMIT = 32 * 1024 * 1024;
const DEFAULT_TIMEOUT_MS = 30_000;
const MAX_TIMEOUT_MS = 120_000;
/** Maximum number of pending requests of all phones: each takes memory until its phone has read the reply. */
const MAX_REQUESTS = 48;
/** Minimum size (bytes) of a reply to compress. A smaller one fits into one or two packets anyway. */
const MIN_COMPRESSED_SIZE = 1400;
/**
 * Compresses the data of a thousand devices to a 27th in 3 ms, which only pays off over a network. The default window
 * compresses no better, and needs 7 MB more for each reply that waits for its phone.
 */
const COMPRESSION = { params: { [constants.BROTLI_PARAM_QUALITY]: 3, [constants.BROTLI_PARAM_LGWIN]: 18 } };

/**
 * Reuses a connection only for requests that follow immediately. Later, the server might close it just as a request is
 * sent, and it would be unknown whether the server has handled that request.
 */
const KEEP_ALIVE = { keepAlive: true, scheduling: "lifo", timeout: 1000 } as const;
const createSenders = () => ({
  plain: { send: plainRequest, agent: new Agent(KEEP_ALIVE) },
  secure: { send: tlsRequest, agent: new SecureAgent(KEEP_ALIVE) },
});
type Senders = ReturnType<typeof createSenders>;

/**
 * Headers that only the host sets. If a page set the length or encoding of the body, the server could read the next
 * request as a part of this one. With `host`, a page could reach another site on the same server.
 */
const HOST_HEADERS = new Set([
  ...["accept-encoding", "connection", "content-length", "expect", "host"],
  ...["te", "trailer", "transfer-encoding", "upgrade"],
]);

/** A request to forward for the page. Its body is the body of the page's own request. */
interface ForwardedRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  timeout?: number;
}

function readForwardedRequest(incoming: IncomingMessage): ForwardedRequest | undefined {
  try {
    const forwarded = JSON.parse(decodeURIComponent(String(incoming.headers["x-order"])));
    const { protocol } = new URL(forwarded.url);
    return protocol === "http:" || protocol === "https:" ? forwarded : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Returns request options that block addresses closed to the phone. They check the lookup of the connection itself,
 * because another lookup could return another address.
 */
function blockClosedAddresses({ hostname }: URL, { remoteAddress = "", localAddress = "" }: Socket): RequestOptions {
  const ends = [remoteAddress, localAddress];
  // `lookup` isn't called for IP addresses, so check them here.
  if (isForbiddenAddress(hostname.replace(/[[\]]/g, ""), ends)) throw new Error("forbidden address");
  return { lookup: createLookup(ends) };
}

const shouldCompress = ({ headers }: IncomingMessage): boolean =>
  !/^(image|audio|video)|zip/.test(headers["content-type"] ?? "") &&
  (headers["content-encoding"] !== undefined || !(Number(headers["content-length"]) < MIN_COMPRESSED_SIZE));

/** Some servers ignore `accept-encoding`, and name a format even for an empty body: don't reject it as truncated. */
const createUnzipper = () => createUnzip({ finishFlush: constants.Z_SYNC_FLUSH });
const DECOMPRESSORS = new Map([
  ["gzip", createUnzipper],
  ["deflate", createUnzipper],
  ["br", () => createBrotliDecompress({ finishFlush: constants.BROTLI_OPERATION_FLUSH })],
]);

/** Forwards a reply to the page while it arrives, decompressed, and compressed again if `mustCompress` is set. */
function forwardReply(reply: IncomingMessage, outgoing: ServerResponse, mustCompress: boolean, fail: () => void): void {
  if (mustCompress) outgoing.setHeader("content-encoding", "br");
  const headers = encodeURIComponent(JSON.stringify(reply.headers));
  outgoing.writeHead(200, { "x-reply-status": String(reply.statusCode), "x-reply-headers": headers });
  const decompress = DECOMPRESSORS.get((reply.headers["content-encoding"] ?? "").toLowerCase());
  const body = decompress ? [reply, decompress()] : [reply];
  const plain = body.at(-1)!;
  let size = 0;
  plain.on("data", (chunk: Buffer) => {
    size += chunk.length;
    if (size > BODY_LIMIT) plain.destroy(new Error("reply too long"));
  });
  pipeline(
    [...body, ...(mustCompress ? [createBrotliCompress(COMPRESSION)] : []), outgoing],
    (error) => error && fail(),
  );
}

/**
 * Sends one request for the page, without the browser's restrictions on other origins. If `servers` is set, the page
 * may be on another machine: it can reach only these origins on this machine, and gets compressed replies.
 */
function forwardHttp(
  incoming: IncomingMessage,
  outgoing: ServerResponse,
  { plain, secure }: Senders,
  servers?: string[],
): void {
  const forwarded = readForwardedRequest(incoming);
  const length = Number(incoming.headers["content-length"]);
  if (!forwarded || !(length <= BODY_LIMIT)) {
    outgoing.writeHead(forwarded ? 413 : 400).end();
    return;
  }
  const reject = () => {
    if (outgoing.headersSent) outgoing.destroy();
    else outgoing.writeHead(502).end();
  };
  const url = new URL(forwarded.url);
  const { send, agent } = url.protocol === "https:" ? secure : plain;
  let call: ReturnType<typeof send>;
  try {
    // Without a length, Node.js would send the body in chunks, which small servers don't support, or for DELETE without
    // any header that announces it.
    const ownLength = length > 0 && { "content-length": String(length) };
    const pageHeaders = Object.entries(forwarded.headers).filter(([name]) => !HOST_HEADERS.has(name.toLowerCase()));
    const headers = { ...Object.fromEntries(pageHeaders), "accept-encoding": "gzip", ...ownLength };
    const restrictions = servers && !servers.includes(url.origin) ? blockClosedAddresses(url, incoming.socket) : {};
    call = send(url, { ...restrictions, agent, method: forwarded.method, headers });
  } catch {
    reject();
    return;
  }
  let hasReplied = false;
  /** Aborts the request. For the page it has failed, so the server must not handle it later. */
  const abort = (error?: Error) => {
    if (!hasReplied && call.socket) resetConnection(tcpSocketOf(call.socket));
    call.destroy(error);
  };
  const timeout = Math.min(forwarded.timeout ?? DEFAULT_TIMEOUT_MS, MAX_TIMEOUT_MS);
  const timer = setTimeout(() => abort(new Error("timeout")), timeout);
  call.on("error", (error) => {
    logCertificateError(url.origin, call.socket, error);
    reject();
  });
  call.on("close", () => {
    clearTimeout(timer);
    // A server that switches to another protocol causes neither a reply nor an error.
    if (!outgoing.headersSent) reject();
  });
  call.on("response", (reply) => {
    hasReplied = true;
    const acceptsBrotli = servers !== undefined && String(incoming.headers["accept-encoding"]).includes("br");
    forwardReply(reply, outgoing, acceptsBrotli && shouldCompress(reply), reject);
  });
  outgoing.on("close", () => abort());
  incoming.pipe(call);
}

/** Forwards the requests of all phones. Pages on other machines can reach `servers` (origins) at any address. */
export function httpEndpoint(servers?: string[]) {
  const takeSlot = createSlotPool(MAX_REQUESTS);
  // On a shared connection, a phone could damage another phone's request, or reach a server that is closed to it.
  const sendersByPhone = new Map<string, Senders>();

  return (incoming: IncomingMessage, outgoing: ServerResponse, phone: string): void => {
    const release = takeSlot(phone);
    if (!release) {
      // Not 403: the page would renew its secret and send the request again.
      outgoing.writeHead(503).end();
      return;
    }
    outgoing.on("close", release);
    const senders = sendersByPhone.get(phone) ?? createSenders();
    sendersByPhone.set(phone, senders);
    forwardHttp(incoming, outgoing, senders, servers);
  };
}
