import { once } from "node:events";
import { mkdtempSync, writeFileSync } from "node:fs";
import { createServer, request } from "node:http";
import { type AddressInfo, connect, createServer as createTcp, type Socket } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { createServer as createTls } from "node:tls";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { WebSocket } from "ws";
import { homeAuthority, hostCertificate } from "./certificates";
import { type RunningHost, startHost } from "./host";

const portOf = (server: { address(): unknown }) => (server.address() as AddressInfo).port;

const MEGABYTE = Buffer.alloc(1 << 20);

const cloud = createServer(async (incoming, reply) => {
  if (incoming.url === "/cut") {
    reply.writeHead(200, { "content-length": "9" }).write("half", () => reply.destroy());
  } else if (incoming.url === "/endless") {
    // After the connection has closed, `write` reports an error immediately.
    while (!(await new Promise((done) => reply.write(MEGABYTE, done))));
  } else if (incoming.url === "/upgrade") {
    reply.writeHead(101, { connection: "upgrade", upgrade: "other" }).end();
  } else if (incoming.url !== "/silent") {
    const body = (await incoming.toArray()).join("");
    const { token, "content-length": length } = incoming.headers;
    reply.writeHead(418, { resultcode: "0" }).end(`${incoming.method} ${token} ${length} ${body}`);
  }
});
const connected: Socket[] = [];
const broker = createTcp((socket) => {
  connected.push(socket);
  socket.on("data", (bytes) => (String(bytes) === "end" ? socket.end() : socket.write(`>${bytes}`)));
  socket.on("error", () => {});
});
/** A certificate for this machine, signed by an untrusted authority. */
const noFiles = { read: () => "", write() {} };
const untrusted = await hostCertificate(noFiles, await homeAuthority(noFiles), ["localhost", "127.0.0.1"]);
const impostor = createTls({ cert: untrusted, key: untrusted }, (socket) =>
  socket.on("error", () => {}).end("HTTP/1.1 200 OK\r\n\r\n"),
);
const servers = [cloud, broker, impostor];

let host: RunningHost;
let cookie: string;

beforeAll(async () => {
  await Promise.all(servers.map((server) => new Promise<void>((done) => server.listen(0, "127.0.0.1", done))));
  const page = mkdtempSync(join(tmpdir(), "page-"));
  writeFileSync(join(page, "index.html"), '<script type="application/json" id="settings">{}</script>');
  const pipes = [broker, impostor].map((server) => ({
    host: "127.0.0.1",
    port: portOf(server),
    tls: server === impostor,
  }));
  host = await startHost({ port: 0, page, settings: { text: "</script>" }, pipes });
  const reply = await fetch(host.address);
  cookie = reply.headers.get("set-cookie")!.split(";")[0];
  expect(await reply.text()).toContain('{"text":"\\u003c/script>"}');
});

afterAll(async () => {
  await host.close();
  cloud.closeAllConnections();
  for (const server of servers) server.close();
});

const order = (url: string, more = {}) =>
  encodeURIComponent(JSON.stringify({ method: "PUT", url, headers: { token: "t" }, ...more }));
const atCloud = (path: string) => `http://127.0.0.1:${portOf(cloud)}${path}`;

test.each(["PUT", "DELETE"])(
  "forwards a page's %s request to the cloud, and returns the complete reply",
  async (method) => {
    const headers = { cookie, "x-order": order(atCloud("/x"), { method }) };
    const reply = await fetch(`${host.address}/host/http`, { method: "POST", headers, body: "灯" });
    expect(reply.headers.get("x-reply-status")).toBe("418");
    expect(JSON.parse(decodeURIComponent(reply.headers.get("x-reply-headers")!))).toMatchObject({ resultcode: "0" });
    expect(await reply.text()).toBe(`${method} t 3 灯`);
  },
);

test("logs a server with an invalid certificate once", async () => {
  const logged = vi.spyOn(console, "error").mockImplementation(() => {});
  const address = `https://localhost:${portOf(impostor)}`;
  for (const path of ["/", "/again"]) {
    const headers = { cookie, "x-order": order(address + path) };
    expect((await fetch(`${host.address}/host/http`, { method: "POST", headers })).status).toBe(502);
  }
  expect(logged.mock.calls).toEqual([[expect.stringContaining(address)]]);
  logged.mockRestore();
});

test.each([
  ["without the secret", () => ({ cookie: "" }), 403],
  ["from another site's page", () => ({ origin: "http://evil.example" }), 403],
  ["for another host name", () => ({ host: "evil.example" }), 403],
  ["with an invalid order", () => ({ "x-order": "%" }), 400],
  ["for a file URL", () => ({ "x-order": order("file:///etc/passwd") }), 400],
  ["with a body that is too long", () => ({ "content-length": String(1 << 30) }), 413],
  ["to a server that is offline", () => ({ "x-order": order("http://127.0.0.1:1/") }), 502],
  ["to a server that doesn't reply in time", () => ({ "x-order": order(atCloud("/silent"), { timeout: 50 }) }), 502],
  ["to a server that switches to another protocol", () => ({ "x-order": order(atCloud("/upgrade")) }), 502],
  [
    "to a server with an invalid certificate",
    () => ({ "x-order": order(`https://localhost:${portOf(impostor)}/`) }),
    502,
  ],
])("a request %s fails", async (_, own, status) => {
  const headers = { cookie, "x-order": order(atCloud("/")), ...own() };
  const got = await new Promise((done, fail) => {
    const call = request(`${host.address}/host/http`, { method: "POST", headers }, (reply) => {
      done(reply.statusCode);
      call.destroy();
    });
    call.on("error", fail);
    if ("content-length" in headers) call.flushHeaders();
    else call.end();
  });
  expect(got).toBe(status);
});

test.each(["/", "/none", "/host/http"])(
  "other sites can't frame the reply to %s, and browsers don't guess its content type",
  async (path) => {
    const { headers } = await fetch(host.address + path);
    expect(headers.get("content-security-policy")).toBe("frame-ancestors 'self'");
    expect(headers.get("x-content-type-options")).toBe("nosniff");
  },
);

test.each(["/cut", "/endless"])("a reply that is truncated or too long fails: %s", async (path) => {
  const headers = { cookie, "x-order": order(atCloud(path)) };
  const reply = await fetch(`${host.address}/host/http`, { method: "POST", headers });
  await expect(reply.arrayBuffer()).rejects.toThrow();
});

const pipe = (server: { address(): unknown }, headers = { cookie }) => {
  const query = `host=127.0.0.1&port=${portOf(server)}&tls=${server === impostor}`;
  return new WebSocket(`${host.address.replace("http", "ws")}/host/pipe?${query}`, { headers });
};

test("a pipe forwards data both ways, and closes when either side does", async () => {
  const page = pipe(broker);
  await once(page, "open");
  page.send(Buffer.from("on"));
  expect(String((await once(page, "message"))[0])).toBe(">on");
  page.send(Buffer.from("end"));
  await once(page, "close");

  const next = pipe(broker);
  await once(next, "open");
  next.send(Buffer.from("on"));
  await once(next, "message");
  next.terminate();
  await expect(once(connected.at(-1)!, "close")).rejects.toThrow("ECONNRESET");
});

test("exchanges no data with a broker whose certificate is invalid, and logs it", async () => {
  const told = vi.spyOn(console, "error").mockImplementation(() => {});
  const page = pipe(impostor);
  page.on("message", () => expect.unreachable());
  await once(page, "close");
  expect(told.mock.calls).toEqual([[expect.stringContaining(`127.0.0.1:${portOf(impostor)}`)]]);
  told.mockRestore();
});

test.each([
  ["to a server that isn't configured", () => pipe(cloud)],
  ["without the secret", () => pipe(broker, { cookie: "" })],
])("rejects a pipe %s", async (_, open) => {
  const [error] = await once(open(), "error");
  expect(error.message).toContain("403");
});

test("the host survives invalid requests and clients that disconnect early", async () => {
  const port = Number(new URL(host.address).port);
  const upgrade = (path: string) =>
    `GET ${path} HTTP/1.1\r\nHost: x\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n`;
  for (const text of [upgrade("//"), upgrade("/"), `${upgrade("/")}${"x".repeat(1 << 16)}`, "\0\r\n\r\n"]) {
    const caller = connect(port, "127.0.0.1").on("error", () => {});
    await new Promise((sent) => caller.write(text, sent));
    caller.resetAndDestroy();
  }
  // A client that never disconnects must not prevent the host from closing.
  connect({ port, host: "127.0.0.1", allowHalfOpen: true }).resume().unref().write(upgrade("/"));
  expect((await fetch(host.address)).status).toBe(200);
});
