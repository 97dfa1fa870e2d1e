import { mkdtempSync, writeFileSync } from "node:fs";
import { createServer, request } from "node:http";
import { type AddressInfo, createServer as createTcp } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { WebSocket } from "ws";
import { type RunningHost, startHost } from "./host";

const portOf = (server: { address(): unknown }) => (server.address() as AddressInfo).port;

const cloud = createServer((incoming, reply) => {
  incoming.setEncoding("utf8");
  let body = "";
  incoming.on("data", (text) => {
    body += text;
  });
  incoming.on("end", () => {
    if (incoming.url === "/silent") return;
    reply.writeHead(418, { resultcode: "0" }).end(`${incoming.method} ${incoming.headers["token"]} ${body}`);
  });
});
const broker = createTcp((socket) => {
  socket.on("data", (bytes) => (String(bytes) === "end" ? socket.end() : socket.write(`>${bytes}`)));
  socket.on("error", () => {});
});

let host: RunningHost;
let cookie: string;

beforeAll(async () => {
  await Promise.all([cloud, broker].map((server) => new Promise<void>((done) => server.listen(0, "127.0.0.1", done))));
  const page = mkdtempSync(join(tmpdir(), "page-"));
  writeFileSync(join(page, "index.html"), '<script type="application/json" id="settings">{}</script>');
  const pipes = [{ host: "127.0.0.1", port: portOf(broker), tls: false }];
  host = await startHost({ port: 0, page, settings: { text: "</script>" }, pipes });
  const reply = await fetch(host.address);
  cookie = reply.headers.get("set-cookie")!.split(";")[0];
  expect(await reply.text()).toContain('{"text":"\\u003c/script>"}');
});

afterAll(async () => {
  await host.close();
  cloud.close();
  broker.close();
});

const order = (url: string, timeout?: number) =>
  encodeURIComponent(JSON.stringify({ method: "PUT", url, headers: { token: "t" }, timeout }));

test("a page's request reaches the cloud and its reply comes back whole", async () => {
  const headers = { cookie, "x-order": order(`http://127.0.0.1:${portOf(cloud)}/x`) };
  const reply = await fetch(`${host.address}/host/http`, { method: "POST", headers, body: "灯" });
  expect(reply.headers.get("x-reply-status")).toBe("418");
  expect(JSON.parse(decodeURIComponent(reply.headers.get("x-reply-headers")!))).toMatchObject({ resultcode: "0" });
  expect(await reply.text()).toBe("PUT t 灯");
});

test("a server that never answers is given up after the time that the page gives it", async () => {
  const headers = { cookie, "x-order": order(`http://127.0.0.1:${portOf(cloud)}/silent`, 50) };
  expect((await fetch(`${host.address}/host/http`, { method: "POST", headers })).status).toBe(502);
});

test.each([
  ["no secret", { cookie: "" }, 403],
  ["a foreign page", { origin: "http://evil.example" }, 403],
  ["a foreign name for this address", { host: "evil.example" }, 403],
  ["an order that is no order", { "x-order": "%" }, 400],
  ["a file address", { "x-order": order("file:///etc/passwd") }, 400],
  ["a server that is away", { "x-order": order("http://127.0.0.1:1/") }, 502],
])("%s gets no reply from outside", async (_, own, status) => {
  const headers = { cookie, "x-order": order(`http://127.0.0.1:${portOf(cloud)}/`), ...own };
  const got = await new Promise((done, fail) => {
    const call = request(`${host.address}/host/http`, { method: "POST", headers }, (reply) => done(reply.statusCode));
    call.on("error", fail);
    call.end();
  });
  expect(got).toBe(status);
});

const pipe = (port: number, headers = { cookie }) =>
  new WebSocket(`${host.address.replace("http", "ws")}/host/pipe?host=127.0.0.1&port=${port}&tls=false`, { headers });

test("a pipe carries bytes both ways and closes with its other end", async () => {
  const page = pipe(portOf(broker));
  await new Promise((done) => page.once("open", done));
  page.send("on");
  expect(String(await new Promise((done) => page.once("message", done)))).toBe(">on");
  page.send("end");
  await new Promise((done) => page.once("close", done));
});

test.each([
  ["to a server that isn't configured", () => pipe(portOf(cloud))],
  ["without the secret", () => pipe(portOf(broker), { cookie: "" })],
])("a pipe %s is refused", async (_, open) => {
  const error = await new Promise<Error>((done) => open().once("error", done));
  expect(error.message).toContain("403");
});
