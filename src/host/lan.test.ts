import { once } from "node:events";
import { mkdtempSync, readdirSync, statSync, writeFileSync } from "node:fs";
import { createServer, type IncomingHttpHeaders } from "node:http";
import { request } from "node:https";
import { type AddressInfo, connect } from "node:net";
import { networkInterfaces, tmpdir } from "node:os";
import { join } from "node:path";
import { connect as tlsConnect } from "node:tls";
import { brotliDecompressSync, gzipSync } from "node:zlib";
import { afterAll, beforeAll, expect, onTestFinished, test } from "vitest";
import { WebSocket } from "ws";
import { type HostOptions, type RunningHost, startHost } from "./host";

const page = mkdtempSync(join(tmpdir(), "page-"));
writeFileSync(join(page, "index.html"), "the app");
writeFileSync(join(page, "app.js"), "the app");
const folder = join(page, "keys");
const printed: string[] = [];
const lan = { folder, certificatePort: 0, log: (line: string) => printed.push(line) };

const LONG = "灯".repeat(10_000);
/** Addresses at which other machines reach this one. */
const outer = Object.values(networkInterfaces()).flatMap((addresses = []) => addresses.filter((own) => !own.internal));

/** A server on the host's machine, open to every client. */
const server = createServer((request, reply) => {
  if (request.url === "/endless") reply.write(LONG);
  else if (request.url === "/cut") reply.write(LONG, () => reply.destroy());
  else if (request.url === "/packed") reply.setHeader("content-encoding", "gzip").end(gzipSync(LONG));
  else if (request.url === "/picture") reply.setHeader("content-type", "image/png").end(LONG);
  else reply.end(request.url === "/long" ? LONG : "the server");
});
await once(server.listen(0), "listening");
const { port } = server.address() as AddressInfo;

const options: HostOptions = {
  port: 0,
  page,
  settings: {},
  servers: [`http://127.0.0.1:${port}`],
  pipes: [{ host: "127.0.0.1", port, tls: false }],
  lan,
};

let host: RunningHost;
/** The authority's certificate, as a phone downloads it. */
let ca: string;

beforeAll(async () => {
  host = await startHost(options);
  const [path] = /[^"]+\.crt/.exec(await (await fetch(certificateUrl())).text())!;
  const base64 = Buffer.from(await (await fetch(certificateUrl() + path)).arrayBuffer()).toString("base64");
  ca = `-----BEGIN CERTIFICATE-----\n${base64}\n-----END CERTIFICATE-----`;
});
afterAll(async () => {
  await host.close();
  server.close().closeAllConnections();
});

/** Returns the URL of the certificate since the host's last start. */
const certificateUrl = () => [...printed.join("\n").matchAll(/http:\S+/g)].at(-1)![0];

interface Reply {
  status?: number;
  headers: IncomingHttpHeaders;
  body: string;
}

/** Sends a request to the host like a phone that trusts only the home's authority. */
const ask = (path: string, headers = {}, method = "GET", servername?: string) =>
  new Promise<Reply>((done, fail) => {
    const call = request(host.address + path, { ca, servername, headers, method, agent: false }, (reply) => {
      const { statusCode: status, headers } = reply;
      const unpack = headers["content-encoding"] === "br" ? brotliDecompressSync : Buffer.from;
      const read = (parts: Buffer[]) => done({ status, headers, body: unpack(Buffer.concat(parts)).toString() });
      reply.toArray().then(read).catch(fail);
    });
    call.on("error", fail).end();
  });

const lastCode = () => /\?pair=.*/.exec(printed.at(-1)!)![0];
const cookieFrom = ({ headers }: Reply) => headers["set-cookie"]?.[0].split(";")[0] ?? "";

test.each([
  ["the page", "/", {}, "GET"],
  ["a file of the page", "/app.js", {}, "GET"],
  ["a missing file", "/none.js", {}, "GET"],
  ["a reply to a forwarded request", "/host/http", { "x-order": "{}" }, "POST"],
  [
    "a reply to a forwarded request from another site's page",
    "/host/http",
    { "x-order": "{}", origin: "https://evil.example" },
    "POST",
  ],
  ["the page with a wrong code", "/?pair=0123456789", {}, "GET"],
  ["the page with an empty code", "/?pair=", {}, "GET"],
  ["an invalid path", "//", {}, "GET"],
])("an unpaired client doesn't get %s", async (_, path, headers, method) => {
  const reply = await ask(path, headers, method);
  expect(reply).toMatchObject({ status: 403, body: expect.not.stringContaining("the app") });
  expect(cookieFrom(reply)).toBe("");
});

const pipe = (headers = {}) =>
  new WebSocket(`${host.address.replace("http", "ws")}/host/pipe?host=127.0.0.1&port=${port}&tls=false`, {
    ca,
    headers,
  });

test("a paired phone gets the page and a pipe, also after a restart; a second phone needs another code", async () => {
  expect((await once(pipe(), "error"))[0].message).toContain("403");
  const code = lastCode();
  const paired = await ask(`/${code}`);
  expect(paired.headers["set-cookie"]![0]).toMatch(/HttpOnly; SameSite=Strict/);
  const cookie = cookieFrom(paired);

  for (const again of [false, true]) {
    if (again) {
      await host.close();
      host = await startHost({ ...options, port: Number(new URL(host.address).port) });
    }
    expect(await ask("/", { cookie })).toMatchObject({ status: 200, body: "the app" });
    expect((await ask("/app.js", { cookie })).body).toBe("the app");
    await once(pipe({ cookie }), "open");
    expect((await once(pipe({ cookie, origin: "https://evil.example" }), "error"))[0].message).toContain("403");
    expect((await ask("/", { cookie: `${cookie}x` })).status).toBe(403);
    expect((await ask("/", { cookie, host: "evil.example" }, "GET", "localhost")).status).toBe(403);
    expect((await ask(`/${code}`)).status).toBe(403);
  }
  expect(lastCode()).not.toBe(code);
  expect(cookieFrom(await ask(`/${lastCode()}`))).not.toBe("");
});

/** Pairs another phone and returns its cookie. */
async function newPhone(): Promise<string> {
  await ask("/");
  return cookieFrom(await ask(`/${lastCode()}`));
}

test("a phone that opens as many sockets as possible leaves some for the others", async () => {
  const [greedy, other] = [await newPhone(), await newPhone()];
  const taken = Array.from({ length: 150 }, () => pipe({ cookie: greedy }));
  await Promise.allSettled(taken.map((socket) => once(socket, "open")));
  const opened = taken.filter(({ readyState }) => readyState === WebSocket.OPEN);
  expect(opened.length).toBeGreaterThan(50);
  await once(pipe({ cookie: other }), "open");

  for (const socket of opened) socket.terminate();
  await Promise.all(opened.map((socket) => once(socket, "close")));
  await once(pipe({ cookie: greedy }), "open");
});

test.each([
  ["the app", () => host.address, () => ask("/")],
  ["the certificate", certificateUrl, () => fetch(certificateUrl())],
])("an unpaired client with as many connections as possible doesn't block %s for the phones", async (_, at, get) => {
  const there = { port: Number(new URL(at()).port), host: "127.0.0.1", localAddress: "127.0.0.2" };
  const taken = Array.from({ length: 300 }, () => connect(there).on("error", () => {}));
  onTestFinished(() => taken.forEach((socket) => void socket.destroy()));
  await Promise.allSettled(taken.map((socket) => once(socket, "connect")));
  await expect(get()).resolves.toBeDefined();
});

const orderTo = (address: string) =>
  encodeURIComponent(JSON.stringify({ method: "GET", url: `http://${address}`, headers: {} }));

/** Makes the host forward a request for a phone. */
const forward = (cookie: string, address: string, headers = {}) =>
  ask("/host/http", { cookie, "x-order": orderTo(address), "content-length": "0", ...headers }, "POST");

test("a phone that doesn't read its replies doesn't block the requests of other phones", async () => {
  const [greedy, other] = [await newPhone(), await newPhone()];
  const { host: name, port: hostPort } = new URL(host.address);
  const head = `POST /host/http HTTP/1.1\r\nHost: ${name}\r\nCookie: ${greedy}\r\nContent-Length: 0\r\n`;
  const sent = `${head}X-Order: ${orderTo(`127.0.0.1:${port}/endless`)}\r\n\r\n`;
  /**
   * Reads only the start of a reply. The second request on the same connection waits until the first one is finished.
   */
  const leaveUnread = async () => {
    const socket = tlsConnect({ port: Number(hostPort), host: "127.0.0.1", servername: "localhost", ca });
    socket.write(sent + sent);
    const [start] = await once(socket, "data");
    socket.pause();
    return { socket, status: String(start).slice(9, 12) };
  };
  for (const _ of [1, 2]) {
    const unread = await Promise.all(Array.from({ length: 60 }, leaveUnread));
    const statuses = unread.map(({ status }) => status);
    expect([statuses.filter((status) => status === "200").length, new Set(statuses)]).toEqual([
      24,
      new Set(["200", "503"]),
    ]);
    expect((await forward(other, `127.0.0.1:${port}`)).body).toBe("the server");
    await Promise.all(unread.map(({ socket }) => once(socket.destroy(), "close")));
  }
});

test("a phone can reach only the configured server on the host's machine, by any name or address", async () => {
  const cookie = await newPhone();
  const statusOf = async (address: string) => (await forward(cookie, address)).headers["x-reply-status"];
  expect(await statusOf(`127.0.0.1:${port}`)).toBe("200");
  const others = ["localhost", "0.0.0.0", "2130706434", "[::1]", "[::ffff:127.0.0.1]"].map((name) => `${name}:${port}`);
  for (const { address, family } of outer) others.push(`${family === "IPv6" ? `[${address}]` : address}:${port}`);
  others.push(`127.0.0.1:${new URL(certificateUrl()).port}`);
  expect(await Promise.all(others.map(statusOf))).toEqual(others.map(() => undefined));
});

test("compresses long replies for phones that can decompress them", async () => {
  const cookie = await newPhone();
  const get = (path: string, headers = {}) => forward(cookie, `127.0.0.1:${port}${path}`, headers);
  const modern = { "accept-encoding": "gzip, br" };
  const packed = await get("/long", modern);
  expect([packed.headers["content-encoding"], packed.body]).toEqual(["br", LONG]);
  expect(decodeURIComponent(String(packed.headers["x-reply-headers"]))).toContain(`"content-length":"30000"`);
  expect(await get("/packed", modern)).toMatchObject({ headers: { "content-encoding": "br" }, body: LONG });
  for (const plain of [await get("/long"), await get("/packed"), await get("/picture", modern)])
    expect([plain.headers["content-encoding"], plain.body]).toEqual([undefined, LONG]);
  expect((await get("/", modern)).body).toBe("the server");
  await expect(get("/cut", modern)).rejects.toThrow();
});

test("other sites can't frame the pages for unpaired clients", async () => {
  const unframed = { "content-security-policy": "frame-ancestors 'self'", "x-content-type-options": "nosniff" };
  const certificateReplies = [await fetch(certificateUrl()), await fetch(`${certificateUrl()}/home-authority.crt`)];
  const asked = [await ask("/"), await ask("/", { "sec-fetch-site": "cross-site" })];
  for (const headers of [
    ...certificateReplies.map((reply) => Object.fromEntries(reply.headers)),
    ...asked.map((r) => r.headers),
  ])
    expect(headers).toMatchObject(unframed);
});

test("only the owner can read the host's files", () => {
  const modes = [folder, ...readdirSync(folder).map((name) => join(folder, name))].map((path) => statSync(path).mode);
  expect(modes.map((mode) => mode & 0o777)).toEqual([0o700, 0o600, 0o600, 0o600]);
});

test("the host survives invalid requests", async () => {
  for (const text of ["GET / HTTP/1.1\r\n\r\n", "\x16\x03\x01\0\x05hello", "\0"]) {
    const caller = connect(Number(new URL(host.address).port), "127.0.0.1").on("error", () => {});
    await new Promise((sent) => caller.write(text, sent));
    caller.resetAndDestroy();
  }
  expect((await ask("/")).status).toBe(403);
});

test("the host can't be reached from the home network by default", async () => {
  const addresses = outer.filter(({ family }) => family === "IPv4");
  const reached = ({ address }: RunningHost) =>
    Promise.all(
      addresses.map(async (own) => {
        const caller = connect(Number(new URL(address).port), own.address);
        const opens = await once(caller, "connect").then(
          () => true,
          () => false,
        );
        caller.destroy();
        return opens;
      }),
    );
  const local = await startHost({ ...options, lan: undefined });
  expect(await reached(host)).toEqual(addresses.map(() => true));
  expect(await reached(local)).toEqual(addresses.map(() => false));
  await local.close();
});
