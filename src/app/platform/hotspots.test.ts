import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { hostSettings } from "./hostSettings";
import { getWifiName, joinDeviceToNetwork } from "./hotspots";
import { bindUdp } from "./udp";

vi.mock(import("./udp"));

const udp = { send: vi.fn(), close: vi.fn() };
const receive = (message: object, address = "10.0.0.7") =>
  vi.mocked(bindUdp).mock.lastCall![1].message({
    ...{ address, port: 8055 },
    data: new TextEncoder().encode(JSON.stringify(message)),
  });
const sent = () => udp.send.mock.calls.map(([text, , address]) => [JSON.parse(text), address]);
const hotspot = (name: string, deviceKey: string) => ({ cmd: "hotspot", ssid: name + deviceKey, sn: "1", deviceKey });
const reply = (ssid: string, joined: unknown) => ({ cmd: "networkJoined", ssid, joined });

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  vi.mocked(bindUdp).mockReturnValue(udp);
  const all = { search: "10.0.0.255", to: 8055, from: 1888 };
  hostSettings.nearby = { hotspots: all, music: { ...all, talk: 1 }, intercom: { ...all, commands: 1 } };
});
afterEach(() => void vi.useRealTimers());

test.each<[prefix: string, isContains: boolean, found: string]>([
  ["PLUG_", true, "KIT_PLUG_7"],
  ["PLUG_", false, ""],
  ["KIT_PLUG_", false, "KIT_PLUG_7"],
  ["GAS_", true, ""],
])("the search for a hotspot name with '%s' (anywhere in it: %s) returns '%s'", (prefix, isContains, found) => {
  const onResult = vi.fn();
  getWifiName(prefix, isContains, onResult);
  receive({ cmd: "hotspot", ssid: 5 });
  for (let time = 0; time < 2; time++) receive(hotspot("KIT_PLUG_", "7"));
  vi.advanceTimersByTime(4000);
  expect(onResult.mock.calls).toEqual([[found]]);
  expect(udp.close).toHaveBeenCalledOnce();
});

const network = { ssid: "Home", password: "secret" };
const broker = { brokerName: "n" };

test.each<[what: string, messages: object[], steps: string[]]>([
  ["no device replies", [], ["missing"]],
  ["only other devices reply", [hotspot("PLUG_", "8"), hotspot("GAS_", "7"), reply("PLUG_7", true)], ["missing"]],
  ["the device stops responding", [hotspot("PLUG_", "7"), reply("PLUG_8", true)], ["found", "silent"]],
  ["the device can't join", [hotspot("PLUG_", "7"), reply("PLUG_7", false)], ["found", "refused"]],
  ["the device joins", [hotspot("PLUG_", "7"), reply("PLUG_7", true), reply("PLUG_7", true)], ["found", "joined"]],
])("reports the progress if %s", (_, messages, steps) => {
  const onProgress = vi.fn();
  joinDeviceToNetwork({ deviceKey: "7", matches: ({ ssid }) => ssid.startsWith("PLUG_"), network, broker }, onProgress);
  for (const message of messages) receive(message);
  vi.advanceTimersByTime(30_000);
  expect(onProgress.mock.calls.map(([step]) => step)).toEqual(steps);
  expect(vi.getTimerCount()).toBe(0);
});

test("sends the network's password only to the device, and repeats that until it replies", () => {
  const onProgress = vi.fn();
  const stop = joinDeviceToNetwork({ matches: () => true, network, broker }, onProgress);
  vi.advanceTimersByTime(1000);
  receive(hotspot("PLUG_", "7"));
  vi.advanceTimersByTime(1000);
  const join = [{ cmd: "joinNetwork", ssid: "PLUG_7", network, broker }, "10.0.0.7"];
  const find = [{ cmd: "findHotspots" }, "10.0.0.255"];
  expect(sent()).toEqual([find, find, join, join]);
  stop();
  receive(reply("PLUG_7", true));
  vi.advanceTimersByTime(30_000);
  expect([sent().length, onProgress.mock.calls.length]).toEqual([4, 1]);
});
