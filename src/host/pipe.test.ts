import { once } from "node:events";
import { mkdtempSync, writeFileSync } from "node:fs";
import { type AddressInfo, createServer, type Socket } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { createServer as createTls } from "node:tls";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { WebSocket } from "ws";
import { PausableProxy } from "../../test/PausableProxy";
import { homeAuthority, hostCertificate } from "./certificates";
import { type RunningHost, startHost } from "./host";

const noFiles = { read: () => "", write() {} };
const authority = await homeAuthority(noFiles);
const certificate = await hostCertificate(noFiles, authority, ["127.0.0.1"]);
vi.mock("node:tls", async (original) => {
  const tls = await original<typeof import("node:tls")>();
  return { ...tls, connect: (options: object) => tls.connect({ ...options, ca: authority }) };
});

const STREAM = Buffer.alloc(160 << 20);
/** All data that the servers have received. */
let received = "";
const listen = (socket: Socket) => {
  socket.on("error", () => {});
  socket.on("data", (bytes) => {
    received += bytes;
    socket.write(String(bytes) === "stream" ? STREAM : "heard");
  });
};
const servers = [createServer(listen), createTls({ cert: certificate, key: certificate }, listen)];
const [toHost, toServer] = [new PausableProxy(), new PausableProxy()];
let host: RunningHost;
let headers: { cookie: string; host: string };
/** Ports at which the proxies forward to the host and to each server. */
let [hostPort, ...ports]: number[] = [];

beforeAll(async () => {
  for (const server of servers) await new Promise<void>((done) => server.listen(0, "127.0.0.1", done));
  ports = await Promise.all(servers.map((server) => toServer.to((server.address() as AddressInfo).port)));
  const page = mkdtempSync(join(tmpdir(), "page-"));
  writeFileSync(join(page, "index.html"), "");
  const pipes = ports.map((port, at) => ({ host: "127.0.0.1", port, tls: at === 1 }));
  host = await startHost({ port: 0, page, settings: {}, pipes });
  const address = new URL(host.address);
  hostPort = await toHost.to(Number(address.port));
  const reply = await fetch(host.address);
  headers = { cookie: reply.headers.get("set-cookie")!.split(";")[0], host: address.host };
});
afterAll(async () => {
  await host.close();
  for (const one of [toHost, toServer, ...servers]) one.close();
});

// In these tests, only the host uses the fake timers.
beforeEach(() => void vi.useFakeTimers({ toFake: ["setInterval", "clearInterval", "Date"] }));
afterEach(() => void vi.useRealTimers());

/** Opens a pipe, and waits for the server's first reply. */
async function open(at: number, through = `127.0.0.1:${hostPort}`, more = ""): Promise<WebSocket> {
  received = "";
  const query = `host=127.0.0.1&port=${ports[at]}&tls=${at === 1}${more}`;
  const page = new WebSocket(`ws://${through}/host/pipe?${query}`, { headers });
  await once(page, "open");
  page.send(Buffer.from("first"));
  await once(page, "message");
  return page;
}

const connections = () => new Promise((done) => servers[0].getConnections((_, count) => done(count)));
const shortPause = () => new Promise((done) => setTimeout(done, 100));

test.each([
  ["TCP", 0],
  ["TLS", 1],
])("data that waits for an unresponsive server is dropped when the page closes, over %s", async (_, at) => {
  const page = await open(at);
  toServer.silence();
  page.send(Buffer.from("late"));
  await shortPause();
  page.close();
  await once(page, "close");
  await shortPause();
  toServer.restore();
  await shortPause();
  expect(received).toBe("first");
});

test.each([
  ["closes", (page: WebSocket) => page.close()],
  ["disappears", (page: WebSocket) => page.terminate()],
])("a server gets the page's last text message when the page %s, then the connection ends", async (_, leave) => {
  const page = await open(0);
  for (const text of ["replaced", "farewell"]) page.send(text);
  await shortPause();
  expect(received).toBe("first");
  leave(page);
  await shortPause();
  expect(received).toBe("firstfarewell");
  for (let i = 0; i < 5; i++) await shortPause();
  expect(await connections()).toBe(0);
});

test("resets the connection if a required reply is missing, even if the page is suspended", async () => {
  const page = await open(0, undefined, "&answersWithin=200");
  page.send(Buffer.from("second"));
  for (let i = 0; i < 3; i++) await shortPause();
  expect(page.readyState).toBe(page.OPEN);
  toServer.silence();
  page.send(Buffer.from("late"));
  for (let i = 0; i < 3; i++) await shortPause();
  toServer.restore();
  await shortPause();
  expect([received, page.readyState]).toEqual(["firstsecond", page.CLOSED]);
});

/** Advances the clock by two heartbeats, and lets pending data arrive after each. */
async function fiveSeconds(): Promise<void> {
  for (let i = 0; i < 2; i++) {
    vi.advanceTimersByTime(2500);
    await shortPause();
  }
}

test("closes an unresponsive page before its commands time out, and drops what it has sent since then", async () => {
  const page = await open(0);
  for (let i = 0; i < 3; i++) await fiveSeconds();
  toHost.silence();
  page.send(Buffer.from("late"));
  await fiveSeconds();
  toHost.restore();
  await shortPause();
  expect([received, page.readyState]).toEqual(["first", page.CLOSED]);
});

test.each([
  ["reads them first", 0],
  ["runs its timers first", 2500],
])("a host that slept drops messages that may have waited for it, if it %s", async (_, beat) => {
  const page = await open(0);
  vi.setSystemTime(Date.now() + 60_000);
  vi.advanceTimersByTime(beat);
  page.send(Buffer.from("late"));
  await shortPause();
  expect([received, page.readyState]).toEqual(["first", page.CLOSED]);
});

test("a page whose pong is delayed by a stream stays connected while data flows", async () => {
  const page = await open(0, headers.host);
  let read = 0;
  let allowed = 0;
  page.on("message", (bytes: Buffer) => {
    read += bytes.length;
    if (read > allowed) page.pause();
  });
  page.send(Buffer.from("stream"));
  // Reads more than the buffers on the way contain, because only then can the host send more.
  for (; allowed < 96 << 20; allowed += 12 << 20) {
    page.resume();
    do await shortPause();
    while (read <= allowed && page.readyState === page.OPEN);
    vi.advanceTimersByTime(2500);
  }
  // More than the buffers of a closed connection contain.
  expect(read).toBeGreaterThan(80 << 20);
  await fiveSeconds();
  allowed = Number.POSITIVE_INFINITY;
  page.resume();
  await once(page, "close");
  expect(read).toBeLessThan(STREAM.length);
});
