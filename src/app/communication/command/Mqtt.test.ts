import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { endSession } from "#app/model/session";
import { MqttClient as FakeClient } from "#app/testing/mqttFake";
import {
  _publishBackup,
  disconnect,
  mqttReconnect,
  publishGetGateWayInfo,
  publishSocketUpgrade,
  publishToConfigWithResult,
  publishWithResult,
  reconnectNow,
  startSearchBleDevice,
  subscribeBusinessSync,
} from "./Mqtt";

const phone = vi.hoisted(() => ({ isOnline: true, isForeground: true, lan: [] as unknown[] }));
vi.mock(import("#app/platform/appState"), () => ({
  isForeground: () => phone.isForeground,
  isNetworkReachable: () => phone.isOnline,
}));
vi.mock(import("./gatewayConnection"), () => ({
  sendTCPMessageControlDevices: (...sent: unknown[]) => phone.lan.push(sent),
}));

vi.mock(import("#app/platform/mqtt"), () => import("#app/testing/mqttFake") as Promise<object>);

let announced: boolean[] = [];
addListener("mqttConnectionChanged", (connected) => void announced.push(connected));

function connect(): FakeClient {
  mqttReconnect("name", "secret");
  return FakeClient.all.at(-1)!;
}

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(phone, { isOnline: true, isForeground: true, lan: [] });
  AppData.domain = "u";
  flags.__login__ = true;
  announced = [];
});
afterEach(() => {
  disconnect();
  vi.useRealTimers();
});

const lost = "超时，请重试";

/** Sends a command. Returns a list to which its outcomes are added. */
function command(limit?: number): string[] {
  const heard: string[] = [];
  publishWithResult(
    "g",
    "d",
    "write",
    { on: true },
    () => heard.push("ok"),
    (text) => heard.push(text),
    limit,
  );
  return heard;
}

const answer = (sno: unknown, more: Fields): void =>
  emit("deviceState", { topic: "u/g/d", data: JSON.stringify({ sno, ...more }) });

test("each command ends once, with the reply of the same number or a timeout", () => {
  const client = connect();
  client.come();
  const outcomes = [command(), command(), command(), command(), command(8000)];
  const numbers = client.sent.map(([, { sno }]) => sno);
  expect(client.sent[0]).toEqual([
    "u/g/d/command",
    { cmd: "write", deviceKey: "d", function: { on: true }, sno: numbers[0] },
  ]);
  expect(Object.keys(client.sent[0]![1])).toEqual(["cmd", "deviceKey", "function", "sno"]);
  answer(undefined, { note: numbers[0] });
  answer(numbers[2], { errorCode: 13 });
  answer(numbers[1], { errorCode: "0" });
  answer(numbers[0], { errorCode: 0 });
  answer(numbers[0], { errorCode: 0 });
  answer(numbers[3], {});
  const failure = expect.stringMatching(/./);
  expect(outcomes).toEqual([["ok"], ["ok"], [failure], [failure], []]);
  vi.advanceTimersByTime(7999);
  expect(outcomes[4]).toEqual([]);
  vi.advanceTimersByTime(1);
  answer(numbers[4], { errorCode: 0 });
  expect(outcomes.map(({ length }) => length)).toEqual([1, 1, 1, 1, 1]);
  expect(outcomes[4]).toEqual([lost]);

  const slow = vi.fn();
  publishToConfigWithResult("g", "d", "write", { a: 1 }, () => {}, slow);
  vi.advanceTimersByTime(9999);
  expect(slow).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(slow).toHaveBeenCalledWith(lost);
});

test("reports a late success once, after the timeout", () => {
  const client = connect();
  client.come();
  const heard: string[] = [];
  const hear = (word: string) => () => void heard.push(word);
  const tell = () => publishWithResult("g", "d", "write", {}, hear("ok"), hear("failed"), undefined, hear("late"));
  for (const errorCode of [0, 13]) {
    tell();
    vi.advanceTimersByTime(6000);
    for (const _ of "ab") answer(client.sent.at(-1)![1]["sno"], { errorCode });
  }
  tell();
  answer(client.sent.at(-1)![1]["sno"], { errorCode: 0 });
  expect(heard).toEqual(["failed", "late", "failed", "ok"]);
});

test("sends commands to the gateway after a gateway login, and fails immediately without a connection", () => {
  expect(command()).toEqual([lost]);
  flags.__login__ = false;
  expect(command()).toEqual([]);
  expect(phone.lan).toEqual([["d", { cmd: "write", deviceKey: "d", function: { on: true }, sno: expect.any(String) }]]);
});

test("sends commands to a gateway itself", () => {
  const client = connect();
  publishGetGateWayInfo("g");
  publishSocketUpgrade("WIFIPLUG", [{ deviceKey: "w", currentVersion: "2" }]);
  _publishBackup("g", { logBackup: "" });
  startSearchBleDevice("g");
  expect(client.sent).toEqual([
    ["u/g/g/command", { deviceKey: "g", cmd: "read", sno: "" }],
    ["u/WIFIPLUG/w/command", { deviceKey: "w", cmd: "write", function: { action: "upgrade", version: "2" } }],
    ["u/g/g/command", { cmd: "write", function: { logBackup: "" } }],
    [
      "u/g/g/command",
      { deviceKey: "g", cmd: "searchBleDevice", channel: "ble", data: { search_timeout: 30 }, sno: expect.any(String) },
    ],
  ]);
  AppData.gatewayMap.set("g", { deviceKey: "g" });
  subscribeBusinessSync();
  expect(client.topics.slice(0, 3)).toEqual(["u/business/sync", "u/g/+", "u/SMOKESEN/+"]);
  AppData.gatewayMap.clear();
});

test("tries to reconnect every five seconds, one attempt at a time", () => {
  const client = connect();
  client.come();
  client.go();
  expect(announced).toEqual([true]);
  vi.advanceTimersByTime(4999);
  expect(client.attempts).toBe(1);
  vi.advanceTimersByTime(1);
  expect(client.attempts).toBe(2);
  vi.advanceTimersByTime(5000);
  expect(client.attempts, "a slow attempt isn't restarted").toBe(2);
  client.handlers?.error(false);
  phone.isForeground = false;
  phone.isOnline = false;
  vi.advanceTimersByTime(5000);
  expect(announced).toEqual([true, false, false]);
  phone.isOnline = true;
  vi.advanceTimersByTime(5000);
  expect(client.attempts).toBe(3);
  client.handlers?.error(false);
  vi.advanceTimersByTime(5000);
  client.come();
  vi.advanceTimersByTime(60_000);
  expect([client.attempts, announced, AppData.mqttConnected]).toEqual([4, [true, false, false, true], true]);
});

test("reconnects immediately when the phone wakes up, also if the connection turns out to be dead later", () => {
  const client = connect();
  client.come();
  client.go();
  reconnectNow();
  expect(client.attempts).toBe(2);
  client.come();
  reconnectNow();
  expect([client.attempts, client.probes]).toEqual([2, 1]);
  client.go();
  expect(client.attempts).toBe(3);
  client.come();
  client.go();
  expect(client.attempts, "only one immediate attempt").toBe(3);
});

test("retries fast after `reconnectNow`, because a network that was just found may not work yet", () => {
  const client = connect();
  client.come();
  client.go();
  reconnectNow();
  for (const tries of [3, 4]) {
    client.handlers!.error(false);
    vi.advanceTimersByTime(1000);
    expect(client.attempts).toBe(tries);
  }
  disconnect();
});

test("sends a heartbeat in the foreground, and reconnects immediately if the broker stops responding", () => {
  const client = connect();
  client.come();
  vi.advanceTimersByTime(25_000);
  expect(client.probes).toBe(1);
  phone.isForeground = false;
  vi.advanceTimersByTime(60_000);
  expect(client.probes).toBe(1);
  client.go(true);
  expect(client.attempts).toBe(2);
  client.come();
  client.go();
  expect(client.attempts).toBe(2);
  disconnect();
  phone.isForeground = true;
  vi.advanceTimersByTime(60_000);
  expect(client.probes).toBe(1);
});

test("a second login closes the first connection, and a logout stops all attempts", () => {
  const first = connect();
  const second = connect();
  expect([first.handlers, second.address.user]).toEqual([undefined, "name"]);
  second.handlers?.error(false);
  const outcome = command();
  disconnect();
  endSession();
  vi.advanceTimersByTime(60_000);
  expect([first.attempts, second.attempts]).toEqual([1, 1]);
  expect(outcome, "no toast over the login page").toEqual([]);
});
