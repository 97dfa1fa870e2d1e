import { createSocket, type Socket } from "node:dgram";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import {
  accounts,
  callCloud,
  createTestHouse,
  deviceKeyOf,
  home,
  homes,
  loadedRecord,
  takeNotices,
} from "../cloud/testCloud";
import { needsNetwork } from "../devices/needsNetwork";
import { newDevices } from "../house/newDevices";
import { MusicHosts } from "../music/MusicHosts";
import { startMusicSearch } from "../music/musicSearch";
import type { Listener } from "./datagrams";
import { startHotspots } from "./hotspots";

const { socketWiFi10A: socket, diraruGateway } = newDevices;
const ssid = `VORNAKIT_PLUG_${socket.deviceKey}`;
const network = { ssid: "Home", password: "12345678" };

let peers: { hotspots: Listener; music: Listener };
let phone: Socket;
let heard: Fields[];

beforeEach(async () => {
  createTestHouse();
  peers = {
    hotspots: await startHotspots(0, home, homes, accounts),
    music: await startMusicSearch(0, new MusicHosts()),
  };
  heard = [];
  phone = createSocket("udp4").on("message", (data) => heard.push(JSON.parse(String(data))));
});
afterEach(() => {
  phone.close();
  for (const peer of Object.values(peers)) peer.close();
  vi.useRealTimers();
});

const say = (message: Fields, to: keyof typeof peers = "hotspots") =>
  new Promise((done) => phone.send(JSON.stringify(message), peers[to].port, "127.0.0.1", done));

async function find(deviceKey?: string): Promise<string[]> {
  heard = [];
  await say({ cmd: "findHotspots", deviceKey });
  // The last new device to reply.
  await expect.poll(() => heard.some(({ sn }) => sn === newDevices.infraredTransponderWifi.sn)).toBe(true);
  return heard.map((hotspot) => hotspot["ssid"]);
}

/** Sends the Wi-Fi credentials to a device until it replies, as the app does. */
async function join(name: string, more: Fields = {}): Promise<boolean> {
  heard = [];
  const told = async () => {
    await say({ cmd: "joinNetwork", ssid: name, network, ...more });
    await vi.advanceTimersByTimeAsync(1000);
    return heard.map(({ ssid: from, joined }) => [from, joined]);
  };
  await expect.poll(told).toEqual([[name, expect.any(Boolean)]]);
  return heard[0]["joined"];
}

const add = () =>
  callCloud("PUT device/add", {
    deviceKey: socket.deviceKey,
    alias: "插座",
    houseId: 1,
    roomId: 101,
    channel: "wifi-m",
  });

test("a new socket joins the network with valid credentials and comes online", async () => {
  const broker = JSON.parse(add()["brokerInfo"]);
  expect(await find()).toContain(ssid);
  expect(await join(ssid, { broker: { ...broker, brokerPassword: "old" } })).toBe(false);
  expect(await join(ssid, { broker, network: { ssid: "Home", password: "short" } })).toBe(false);
  expect(loadedRecord("deviceKey", socket.deviceKey)!["offline"]).toBe(true);
  takeNotices();

  expect(await join(ssid, { broker })).toBe(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(takeNotices()).toContainEqual({ deviceKey: socket.deviceKey, offline: false });
  expect(loadedRecord("deviceKey", socket.deviceKey)!["offline"]).toBe(false);
  expect(await find()).not.toContain(ssid);

  // A socket that has joined the network is online as soon as it is added. A phone without its key can find it again.
  callCloud("PUT device/delete", { deviceKey: socket.deviceKey });
  expect(await find()).toContain(ssid);
  add();
  expect(loadedRecord("deviceKey", socket.deviceKey)!["offline"]).toBe(false);
});

test("a search lists the requested device first, otherwise new sockets, and no device that doesn't respond", async () => {
  expect((await find())[0]).toBe(ssid);
  expect((await find(deviceKeyOf("书房插座")))[0]).toBe(`VORNAKIT_PLUG_${deviceKeyOf("书房插座")}`);
  home.faults.set(socket.deviceKey, { silent: true });
  expect(await find()).not.toContain(ssid);
});

test("devices and gateways that were deleted from the house can be found and added again", async () => {
  const deviceKey = deviceKeyOf("书房插座");
  const own = `VORNAKIT_PLUG_${deviceKey}`;
  expect(await find()).not.toContain(own);
  callCloud("PUT device/delete", { deviceKey });
  expect(await find()).toContain(own);
  const body = { deviceKey, alias: "插座", houseId: 1, roomId: 101, channel: "wifi-m" };
  const { brokerInfo } = callCloud("PUT device/add", body);
  expect(await join(own, { broker: JSON.parse(brokerInfo) })).toBe(true);

  const [gatewayKey, gateway] = [...home.house.gateways].find(([, { record }]) => needsNetwork(String(record.sn)))!;
  callCloud("PUT device/unbinding", { deviceKey: gatewayKey, isDeleteDevices: true, isForced: true });
  await find();
  const { ssid: name, sn } = heard.find((hotspot) => hotspot["deviceKey"] === gatewayKey)!;
  expect(await join(name)).toBe(true);
  expect(callCloud("PUT device/binding", { sn, houseId: 1, alias: gateway.record.alias })["code"]).toBe("0");
});

test("a gateway joins the network without a broker login", async () => {
  await find();
  const { ssid: own } = heard.find(({ sn }) => sn === diraruGateway.sn)!;
  expect(await join(own)).toBe(true);
  expect(callCloud("PUT device/binding", { sn: diraruGateway.sn, houseId: 1, alias: "新网关" })["code"]).toBe("0");
});

test("music hosts reply to a search after different delays, and only the new host can be added", async () => {
  await say({ cmd: "findMusicHosts" }, "music");
  await expect.poll(() => heard).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(3000);
  await expect.poll(() => heard).toHaveLength(2);
  const codes = heard.map(({ arg: { deviceId: deviceKey, deviceName: alias } }) => {
    const body = { sn: `BA-${deviceKey}`, deviceKey, alias, roomId: 101, gatewayDeviceKey: "10000001" };
    return callCloud("PUT device/add", { ...body, channel: "wifi-w" })["code"];
  });
  expect(codes).toEqual(["2008", "0"]);
});
