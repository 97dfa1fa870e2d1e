import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import type { HostSocket, openHostSocket } from "./hostSocket";
import { shownAlarms } from "./shownAlarms";
import { subscribeToPush } from "./subscribeToPush";

type Handlers = Parameters<typeof openHostSocket>[1];
interface Connection extends HostSocket {
  handlers: Handlers;
  sent: Fields[];
}
const phone = vi.hoisted(() => ({
  connections: [] as Connection[],
  stored: { alarms: [] } as Fields,
  comeToForeground: () => {},
}));
vi.mock(import("./hostSocket"), () => ({
  openHostSocket(_: unknown, handlers: Handlers): HostSocket {
    const sent: Fields[] = [];
    const send = (bytes: Uint8Array<ArrayBuffer>) => sent.push(JSON.parse(new TextDecoder().decode(bytes))) > 0;
    const connection = { handlers, sent, send, close: vi.fn() };
    phone.connections.push(connection);
    return connection;
  },
}));
vi.mock(import("./appState"), () => ({
  onForeground(callback: () => void) {
    phone.comeToForeground = callback;
    return () => {};
  },
}));
vi.mock(import("./storedPushes"), () => ({
  storedPushes: {
    open() {},
    read: async () => ({ ...phone.stored }),
    update: (change: (stored: Fields) => Fields) => void Object.assign(phone.stored, change(phone.stored)),
  } as never,
}));

const receive = vi.fn((_: Fields) => {});
const isConnected = vi.fn();
const newest = () => phone.connections.at(-1)!;
const deliver = (record: Fields) =>
  newest().handlers.message(new TextEncoder().encode(`${JSON.stringify(record)}\n`)) ?? vi.advanceTimersByTimeAsync(0);
let stop: () => void;

beforeEach(async () => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  Object.assign(phone, { connections: [], stored: { alarms: [] } });
  stop = subscribeToPush({ host: "push", port: 1, tls: false }, "home", receive, isConnected);
  await vi.advanceTimersByTimeAsync(0);
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

test("a connection that lasted is replaced immediately after it is lost, one that didn't after 5 s", () => {
  newest().handlers.open!();
  vi.advanceTimersByTime(1000);
  newest().handlers.close(true);
  expect(phone.connections).toHaveLength(2);
  // An attempt that hangs doesn't count as a connection.
  vi.advanceTimersByTime(10_000);
  newest().handlers.close(false);
  vi.advanceTimersByTime(4999);
  expect(phone.connections).toHaveLength(2);
  vi.advanceTimersByTime(1);
  newest().handlers.open!();
  vi.advanceTimersByTime(1000);
  expect(phone.connections).toHaveLength(3);
  expect(isConnected.mock.calls).toEqual([[true], [false], [false], [true]]);
});

test("a connection that looks open is replaced when the app comes to the foreground or the network changes", () => {
  const events = [
    () => phone.comeToForeground(),
    () => emit("wifi_state_change", "disable"),
    () => emit("wifi_state_change", "enable"),
  ];
  for (const event of events) {
    const old = newest();
    event();
    expect(old.close).toHaveBeenCalledOnce();
    expect(newest()).not.toBe(old);
  }
  emit("wifi_state_change", "keepAlive");
  stop();
  emit("wifi_state_change", "enable");
  expect(phone.connections).toHaveLength(4);
});

test("sends the service the number of the last notification, also if another tab has received it", async () => {
  const reconnect = async () => {
    phone.comeToForeground();
    await vi.advanceTimersByTimeAsync(0);
    return newest().sent;
  };
  expect(newest().sent).toEqual([{ alias: "home", after: null }]);
  await deliver({ number: 5 });
  expect(await reconnect()).toEqual([{ alias: "home", after: 5 }]);
  await deliver({ number: 7, title: "报警信息", content: "有人" });
  // A service of an older version sends no numbers.
  await deliver({ title: "报警信息", content: "有烟" });
  expect(await reconnect()).toEqual([{ alias: "home", after: 7 }]);
  expect(receive.mock.calls.map(([{ content }]) => content)).toEqual(["有人", "有烟"]);

  const alarms = ["有人", "有烟"].map((content) => ({ title: "报警信息", content, extras: {} }));
  phone.stored = { number: 9, alarms };
  expect(await reconnect()).toEqual([{ alias: "home", after: 9 }]);
  expect(shownAlarms.now()).toEqual(alarms);
  // The user has closed one there.
  phone.stored = { number: 9, alarms: alarms.slice(1) };
  await reconnect();
  expect(shownAlarms.now()).toEqual(alarms.slice(1));
  // The user closes the other one here while the stored alarms are being read.
  const reconnecting = reconnect();
  shownAlarms.remove(shownAlarms.now());
  await reconnecting;
  expect(shownAlarms.now()).toEqual([]);
  // A phone whose storage is full couldn't store the last alarm.
  await deliver({ number: 11, title: "报警信息", content: "有人" });
  shownAlarms.add(alarms[0]!);
  phone.stored = { number: 9, alarms: [] };
  expect(await reconnect()).toEqual([{ alias: "home", after: 11 }]);
  expect(shownAlarms.now()).toEqual([alarms[0]]);
});

test("a notification that arrives after the main page has closed is neither shown nor stored as received", async () => {
  await deliver({ number: 5 });
  flags.__login__ = "logout";
  await deliver({ number: 7, title: "报警信息", content: "有人" });
  flags.__login__ = true;
  expect([receive.mock.calls, phone.stored["number"]]).toEqual([[], 5]);
});
