import { once } from "node:events";
import { mkdtempSync, writeFileSync } from "node:fs";
import { createServer, type IncomingHttpHeaders, type RequestListener } from "node:http";
import { createServer as createTls } from "node:https";
import type { AddressInfo, Socket } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { brotliCompressSync, deflateSync, gzipSync } from "node:zlib";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { PausableProxy } from "../../test/PausableProxy";
import { homeAuthority, hostCertificate } from "./certificates";
import { type RunningHost, startHost } from "./host";

const noFiles = { read: () => "", write() {} };
const certificate = await hostCertificate(noFiles, await homeAuthority(noFiles), ["127.0.0.1"]);
const receivedPaths: string[] = [];
/** The connection of each request. */
const connections: Socket[] = [];
const LONG = "灯".repeat(10_000);
/** Compressed replies, by the path of the request. */
const COMPRESSED: Record<string, [encoding: string, body: Buffer]> = {
  "/gzip": ["gzip", gzipSync(LONG)],
  "/deflate": ["deflate", deflateSync(LONG)],
  "/br": ["br", brotliCompressSync(LONG)],
  "/empty": ["gzip", Buffer.alloc(0)],
  "/bomb": ["gzip", gzipSync(Buffer.alloc(40 << 20))],
  "/broken": ["gzip", Buffer.from("no such thing")],
};
/** Headers of the last request. */
let received: IncomingHttpHeaders;
const handle: RequestListener = ({ url, socket, headers }, reply) => {
  received = headers;
  receivedPaths.push(url!);
  connections.push(socket);
  const [encoding, body] = COMPRESSED[url!] ?? [];
  if (encoding) reply.setHeader("content-encoding", encoding);
  setTimeout(() => reply.end(body ?? String(headers["accept-encoding"])), url === "/slow" ? 1500 : 0);
};
// Keeps connections open between requests, like a real cloud.
const options = { keepAliveTimeout: 75_000 };
const servers = {
  http: createServer(options, handle),
  https: createTls({ ...options, cert: certificate, key: certificate }, handle),
};
const proxy = new PausableProxy();
let host: RunningHost;
let cookie: string;

beforeAll(async () => {
  // Node.js doesn't trust the test's certificate authority.
  vi.stubEnv("NODE_TLS_REJECT_UNAUTHORIZED", "0");
  for (const server of Object.values(servers)) await once(server.listen(0, "127.0.0.1"), "listening");
  const page = mkdtempSync(join(tmpdir(), "page-"));
  writeFileSync(join(page, "index.html"), "");
  host = await startHost({ port: 0, page, settings: {}, pipes: [] });
  cookie = (await fetch(host.address)).headers.get("set-cookie")!.split(";")[0];
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await host.close();
  for (const one of [proxy, ...Object.values(servers)]) one.close();
});

const portOf = (kind: keyof typeof servers) => (servers[kind].address() as AddressInfo).port;
const ask = (url: string, timeout = 5000, pageHeaders = {}) => {
  const order = { method: "POST", url, headers: pageHeaders, timeout };
  const headers = { cookie, "x-order": encodeURIComponent(JSON.stringify(order)) };
  return fetch(`${host.address}/host/http`, { method: "POST", headers });
};

test.each(["http", "https"] as const)("a request that has timed out never reaches the cloud, over %s", async (kind) => {
  receivedPaths.length = 0;
  const server = `${kind}://127.0.0.1:${await proxy.to(portOf(kind))}`;
  const statusOf = async (path: string, timeout?: number) => (await ask(server + path, timeout)).status;
  expect(await statusOf("/first")).toBe(200);
  proxy.silence();
  expect(await statusOf("/late", 300)).toBe(502);
  proxy.restore();
  expect(await statusOf("/next")).toBe(200);
  expect(receivedPaths).toEqual(["/first", "/next"]);
});

test.each(["http", "https"] as const)(
  "reuses a connection for a request that follows immediately, then closes it, over %s",
  async (kind) => {
    connections.length = 0;
    const server = `${kind}://127.0.0.1:${portOf(kind)}`;
    for (const path of ["/slow", "/second"]) expect((await ask(server + path)).status).toBe(200);
    await vi.waitFor(() => expect(connections[1]!.destroyed).toBe(true), 2000);
    expect(connections[0]).toBe(connections[1]);
  },
);

test("decompresses replies in all formats, and fails for a broken reply or one that is too long", async () => {
  const textOf = async (path: string) => (await ask(`http://127.0.0.1:${portOf("http")}${path}`)).text();
  expect(await textOf("/")).toBe("gzip");
  for (const path of ["/gzip", "/deflate", "/br"]) expect(await textOf(path), path).toBe(LONG);
  expect(await textOf("/empty")).toBe("");
  for (const path of ["/bomb", "/broken"]) await expect(textOf(path), path).rejects.toThrow();
});

test.each([
  { "content-length": "400" },
  { "Content-Length": "400" },
  { "transfer-encoding": "chunked", trailer: "x" },
  { "Transfer-Encoding": "chunked", Connection: "close, te", TE: "trailers" },
  { expect: "100-continue", host: "other.example", "accept-encoding": "br" },
  { Upgrade: "other", connection: "upgrade" },
])("replaces the page's headers %j with the host's own", async (pageHeaders) => {
  const server = `http://127.0.0.1:${portOf("http")}`;
  expect((await ask(server, 1000)).status).toBe(200);
  const expected = { ...received, token: "t" };
  expect((await ask(server, 1000, { ...pageHeaders, token: "t" })).status).toBe(200);
  expect(received).toEqual(expected);
});
