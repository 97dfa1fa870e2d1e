import { createSocket, type Socket } from "node:dgram";
import { once } from "node:events";
import { mkdtempSync, writeFileSync } from "node:fs";
import { createServer } from "node:net";
import { type NetworkInterfaceInfo, tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { WebSocket } from "ws";
import { isForbiddenAddress, isHomeNetworkAddress } from "./homeNetwork";
import { type RunningHost, startHost } from "./host";

/** This machine is in two networks of the home. Its containers are in two more, one of which is inside the second. */
vi.mock(import("node:os"), async (original) => {
  const own = (cidr: string) => {
    const [address] = cidr.split("/");
    const family = address.includes(":") ? "IPv6" : "IPv4";
    return { address, cidr, family, netmask: "", mac: "", internal: false, scopeid: 0 } as NetworkInterfaceInfo;
  };
  const networkInterfaces = () => ({
    eth0: [own("192.168.1.5/24"), own("fd00::5/64")],
    eth1: [own("10.0.0.5/8")],
    wlan0: [own("192.168.1.6/24")],
    docker0: [own("172.17.0.1/16")],
    bridge: [own("10.5.0.1/16")],
  });
  return { ...(await original()), networkInterfaces };
});

const portOf = (server: { address(): unknown }) => (server.address() as { port: number }).port;
const bound = async () => {
  const socket = createSocket("udp4").bind(0, "127.0.0.1");
  await once(socket, "listening");
  return socket;
};

const server = createServer((socket) => void socket.on("error", () => {}).write("hello"));
let [device, stranger, occupant]: Socket[] = [];
let host: RunningHost;
let headers: { cookie: string };

beforeAll(async () => {
  [device, stranger, occupant] = [await bound(), await bound(), await bound()];
  device.on("message", (data, { port, address }) => device.send(`${data}!`, port, address));
  await new Promise<void>((done) => server.listen(0, "127.0.0.1", done));
  const page = mkdtempSync(join(tmpdir(), "page-"));
  writeFileSync(join(page, "index.html"), "");
  const known = { to: portOf(device), at: "127.0.0.1" };
  const udp = [
    { ...known, from: 0 },
    { ...known, from: portOf(occupant) },
    { from: 0, to: portOf(stranger) },
  ];
  const tcp = [{ to: portOf(server), at: "127.0.0.1" }, { to: portOf(stranger) }];
  host = await startHost({ port: 0, page, settings: {}, pipes: [], home: { tcp, udp } });
  const reply = await fetch(host.address);
  headers = { cookie: reply.headers.get("set-cookie")!.split(";")[0] };
});
afterAll(async () => {
  await host.close();
  server.close();
  for (const socket of [device, stranger, occupant]) socket.close();
});

const open = (endpoint: string) => new WebSocket(`${host.address.replace("http", "ws")}/host/${endpoint}`, { headers });
const next = async (page: WebSocket) => String((await once(page, "message"))[0]);

test("only addresses in a home network are private, except for this machine's own", () => {
  const own = ["10.0.0.1", "172.16.0.1", "172.31.255.255", "192.168.1.9", "169.254.3.4"];
  const others = [
    "127.0.0.1",
    "9.9.9.9",
    "172.15.0.1",
    "172.32.0.1",
    "192.169.0.1",
    "0.0.0.0",
    "127.1",
    "localhost",
    "::1",
    "",
    // This machine's addresses.
    "192.168.1.5",
    "172.17.0.1",
  ];
  expect([...own, ...others].filter(isHomeNetworkAddress)).toEqual(own);
});

const HOST = ["127.0.0.1", "127.9.9.9", "0.0.0.0", "169.254.3.4", "::", "::1", "fe80::1", "::ffff:127.0.0.1"];
const HOST_IN_NETWORKS = ["::ffff:a9fe:304", "192.168.1.5", "::ffff:c0a8:105", "fd00::5", "10.0.0.5", "172.17.0.1"];
const ELSEWHERE = ["9.9.9.9", "192.168.2.9", "2001:db8::1", "::ffff:9.9.9.9"];

test.each([
  [["192.168.1.20", "192.168.1.5"], ["192.168.1.9"], ["10.0.0.9", "10.5.0.9", "172.17.0.9", "::ffff:172.17.0.9"]],
  [["192.168.1.20", "172.17.0.1"], ["192.168.1.9"], ["172.17.0.9"]],
  [["10.0.0.20", "10.0.0.5"], ["10.0.0.9"], ["10.5.0.9", "192.168.1.9"]],
  // Connected through another router.
  [["192.168.7.20", "192.168.1.6"], ["192.168.1.9"], ["10.0.0.9", "172.17.0.9"]],
])(
  "a phone with the connection %j can't send HTTP requests to this machine or its other networks",
  (ends, open, closed) => {
    const all = [...HOST, ...HOST_IN_NETWORKS, ...closed, ...ELSEWHERE, ...open];
    expect(all.filter((address) => !isForbiddenAddress(address, ends))).toEqual([...ELSEWHERE, ...open]);
  },
);

test("the console shows an address in each network, for the certificate and for the app", async () => {
  const lines: string[] = [];
  const folder = mkdtempSync(join(tmpdir(), "page-"));
  const lan = { folder, certificatePort: 0, log: (line: string) => lines.push(line) };
  const server = await startHost({ port: 0, page: folder, settings: {}, pipes: [], lan });
  await server.close();
  const addresses = ["192.168.1.5", "10.0.0.5", "192.168.1.6", "172.17.0.1", "10.5.0.1"];
  expect(lines.flatMap((line) => /http:\/\/([\d.]+):/.exec(line)?.[1] ?? [])).toEqual(addresses);
  expect(lines.flatMap((line) => /https:\/\/([\d.]+):\d+\/\?pair=\w+$/.exec(line)?.[1] ?? [])).toEqual(addresses);
});

test("a pipe to the home network reports that it is connected, then forwards data", async () => {
  const page = open(`pipe?host=127.0.0.1&port=${portOf(server)}&tls=false`);
  const received: string[] = [];
  page.on("message", (data) => received.push(String(data)));
  await expect.poll(() => received).toEqual(["", "hello"]);
  page.terminate();
});

test.each([
  ["a pipe to another port", () => `pipe?host=127.0.0.1&port=${portOf(device)}&tls=false`],
  ["a pipe to this machine", () => `pipe?host=127.0.0.1&port=${portOf(stranger)}&tls=false`],
  ["a pipe to this machine's address in the home", () => `pipe?host=192.168.1.5&port=${portOf(stranger)}&tls=false`],
  ["a pipe to the internet", () => `pipe?host=9.9.9.9&port=${portOf(server)}&tls=false`],
  ["datagrams from another port", () => "udp?port=53"],
])("rejects %s", async (_, endpoint) => {
  const [error] = await once(open(endpoint()), "error");
  expect(error.message).toContain("403");
});

const datagram = (to: Socket, text: string) =>
  Buffer.from([127, 0, 0, 1, portOf(to) >> 8, portOf(to) & 255, ...Buffer.from(text)]);

test("pages share a UDP port, and each one receives all datagrams with their sender", async () => {
  const pages = [open("udp?port=0"), open("udp?port=0")];
  await Promise.all(pages.map((page) => once(page, "open")));
  for (const other of [stranger, occupant]) other.on("message", () => expect.unreachable());
  pages[0].send("");
  pages[0].send(datagram(occupant, "to another port"));
  pages[0].send(datagram(stranger, "to this machine"));
  const received = Promise.all(pages.map(next));
  pages[0].send(datagram(device, "灯"));
  expect(await received).toEqual([0, 1].map(() => String(datagram(device, "灯!"))));
  pages[0].terminate();
  pages[1].send(datagram(device, "still there"));
  expect(await next(pages[1])).toContain("still there!");
  pages[1].terminate();
});

test("closes the socket if the UDP port is in use, and binds the port once it is free", async () => {
  const endpoint = `udp?port=${portOf(occupant)}`;
  await once(open(endpoint), "close");
  occupant.close();
  occupant = await bound();
  const page = open(endpoint);
  await once(page, "open");
  page.send(datagram(device, "free"));
  expect(await next(page)).toContain("free!");
  page.terminate();
});

test("a named pipe can have two UDP port pairs, which receive only from its peer and close with it", async () => {
  const pipe = open(`pipe?host=127.0.0.1&port=${portOf(server)}&tls=false&name=film`);
  await once(pipe, "message");
  const pairs = [open("pair?pipe=film"), open("pair?pipe=film")];
  const [port, other] = (await Promise.all(pairs.map((pair) => once(pair, "message")))).map(([bytes]) =>
    (bytes as Buffer).readUInt16BE(),
  );
  expect([port % 2, other % 2, port === other]).toEqual([0, 0, false]);
  for (const door of ["pair?pipe=film", "pair?pipe=other", "pair"])
    await expect(once(open(door), "open")).rejects.toThrow("403");

  const received: string[] = [];
  pairs[0].on("message", (data) => received.push(String(data)));
  pairs[1].on("message", () => expect.unreachable());
  const stranger = createSocket("udp4").bind(0, "127.0.0.2");
  await once(stranger, "listening");
  await new Promise((done) => stranger.send("strange", port, "127.0.0.1", done));
  stranger.close();
  const camera = await bound();
  const greeted = once(camera, "message");
  for (const senseless of [[], [1, 2, 3], [255, 255]]) pairs[0].send(Buffer.from(senseless));
  pairs[0].send(Buffer.of(portOf(camera) >> 8, portOf(camera) & 255));
  const [greeting, { port: from }] = await greeted;
  expect([[...greeting], from]).toEqual([[0x80, 201, 0, 1, 0, 0, 0, 0], port]);
  for (const [place, text] of ["picture", "report"].entries()) camera.send(text, port + place, "127.0.0.1");
  await expect.poll(() => received.toSorted()).toEqual(["picture", "report"]);

  pipe.terminate();
  await Promise.all(pairs.map((pair) => once(pair, "close")));
  await expect(once(open("pair?pipe=film"), "open")).rejects.toThrow("403");
  const free = createSocket("udp4").bind(port, "127.0.0.1");
  await once(free, "listening");
  for (const socket of [camera, free]) socket.close();
});
