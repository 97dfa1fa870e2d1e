import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { EmittertType } from "#app/base/EmittertType";
import { addListener, type Subscription } from "#app/base/events";
import {
  chooseRoomWithHostInfo,
  fetchCloudSourceRadio,
  fetchHostRoomList,
  fetchPlayingList,
  fetchRoomStateInfo,
  modifyPlayState,
} from "./BackgroundMusicModule";
import { hostSettings } from "./hostSettings";
import { connectTcp } from "./tcp";

vi.mock(import("./tcp"));

const socket = { write: vi.fn(), sendOnClose: vi.fn(), destroy: vi.fn() };
const sent = () => socket.write.mock.calls.map(([bytes]) => JSON.parse(new TextDecoder().decode(bytes)));
const asked = () => sent().map(({ op }) => op);
const hear = (text: string | Uint8Array, link = vi.mocked(connectTcp).mock.lastCall!) =>
  link[2].data(typeof text === "string" ? new TextEncoder().encode(text) : text);
const line = (message: object) => `${JSON.stringify(message)}\n`;
const reply = (arg?: object, ok = true) => hear(line({ id: sent().at(-1).id, ok, arg }));

const heard = vi.fn();
const followers: Subscription[] = [];
const follow = () => {
  for (const name of [EmittertType.kPlayingMediaDidChangeNotification, EmittertType.kPlayTimeDidChangeNotification])
    followers.push(addListener(name, (payload) => heard(name, payload)));
};

let address = "";
let hosts = 0;
const choose = () => {
  chooseRoomWithHostInfo({ roomId: "3" }, { deviceId: "a", deviceIp: address }, () => {});
  reply();
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  socket.write.mockReturnValue(true);
  vi.mocked(connectTcp).mockReturnValue(socket);
  const place = { search: "10.0.0.255", to: 1, from: 1 };
  hostSettings.nearby = { hotspots: place, music: { ...place, talk: 9985 }, intercom: { ...place, commands: 1 } };
  address = `10.0.0.${++hosts}`;
});
afterEach(() => {
  for (const follower of followers.splice(0)) follower.remove();
  vi.runAllTimers();
  vi.useRealTimers();
});

test.each<[address: unknown, isAsked: boolean]>([
  ["10.0.0.99", true],
  ["07.1.199.255", true],
  ["10.0.0.256", false],
  ["10.0.0.012", false],
  ["10.0.0", false],
  ["10.0.0.1.1", false],
  ["10.0.0.1.", false],
  [" 10.0.0.1", false],
  ["10.0.0.1\n", false],
  [undefined, false],
])("sends the request for the rooms to a host at %j: %s", (deviceIp, isAsked) => {
  const done = vi.fn();
  const fault = vi.fn();
  followers.push(addListener("musicHostFault", fault));
  fetchHostRoomList("a", deviceIp as string, done);
  expect(asked()).toEqual(isAsked ? ["fetchHostRoomList"] : []);
  expect(fault).toHaveBeenCalledTimes(isAsked ? 0 : 1);
  expect(done.mock.calls).toEqual(isAsked ? [] : [[false, {}]]);
});

test("rejects a room id that isn't a string", () => {
  choose();
  const done = vi.fn();
  fetchRoomStateInfo(3 as never, done);
  expect(asked()).not.toContain("fetchRoomStateInfo");
  expect(done.mock.calls).toEqual([[false, {}]]);
});

test("matches replies to their requests, in any order and in any pieces, and each only once", () => {
  choose();
  const [list, radio] = [vi.fn(), vi.fn()];
  fetchPlayingList("3", 1, 30, list);
  fetchCloudSourceRadio(radio);
  const [first, second] = sent().slice(-2);
  expect(first).toEqual({ id: first.id, op: "fetchPlayingList", args: ["3", 1, 30] });
  hear('nonsense\n[1]\nnull\n{"id":99,"ok":true}\n');
  hear(line({ id: second.id, ok: "yes", arg: [1] }));
  const bytes = new TextEncoder().encode(line({ id: first.id, ok: true, arg: { songName: "月光" } }).repeat(2));
  for (const byte of bytes) hear(Uint8Array.of(byte));
  expect(radio.mock.calls).toEqual([[false, {}]]);
  expect(list.mock.calls).toEqual([[true, { songName: "月光" }]]);
  expect(connectTcp).toHaveBeenCalledOnce();
});

test.each<[what: string, happens: () => void]>([
  ["stops responding", () => vi.advanceTimersByTime(4000)],
  ["closes the connection", () => vi.mocked(connectTcp).mock.lastCall![2].close(true)],
  ["never ends its message", () => hear("x".repeat(4_000_001))],
])("all pending requests fail if the host %s, and the next request connects again", (_, happens) => {
  choose();
  const done = vi.fn();
  modifyPlayState("3", "next", done);
  modifyPlayState("3", "pause", done);
  happens();
  expect(done.mock.calls).toEqual([
    [false, {}],
    [false, {}],
  ]);
  expect(socket.destroy).toHaveBeenCalledOnce();
  modifyPlayState("3", "resume", done);
  expect(connectTcp).toHaveBeenCalledTimes(2);
  expect(asked().slice(-2)).toEqual(["chooseRoomWithHostInfo", "modifyPlayState"]);
  reply();
  expect(done).toHaveBeenLastCalledWith(true, {});
});

test("forwards only the selected room's notices, and only while a screen shows the room", () => {
  follow();
  choose();
  const tell = (sendId: unknown, notice: string = EmittertType.kPlayTimeDidChangeNotification) =>
    hear(line({ notice, sendId, arg: { playTime: 12 } }));
  const strange = vi.fn();
  followers.push(addListener("deviceState", strange));
  tell("4");
  tell("3", "deviceState");
  tell("3");
  expect(strange).not.toHaveBeenCalled();
  expect(heard.mock.calls).toEqual([
    [EmittertType.kPlayTimeDidChangeNotification, { sendId: "3", arg: { playTime: 12 } }],
  ]);
  for (const follower of followers.splice(0)) follower.remove();
  tell("3");
  expect(socket.destroy).toHaveBeenCalledOnce();
});

test("reports the room's current state when its host can be reached again", () => {
  follow();
  followers.push(
    addListener(EmittertType.kPlayStateDidChangeNotification, (payload) =>
      heard(EmittertType.kPlayStateDidChangeNotification, payload),
    ),
  );
  choose();
  const lose = () => vi.mocked(connectTcp).mock.lastCall![2].close(true);
  lose();
  vi.advanceTimersByTime(3000);
  lose();
  vi.advanceTimersByTime(3000);
  expect(asked().slice(-2)).toEqual(["chooseRoomWithHostInfo", "fetchRoomStateInfo"]);
  // `playStat` is empty while the host is offline, so that the player stops counting the time.
  expect(heard.mock.calls.splice(0)).toEqual([
    [EmittertType.kPlayStateDidChangeNotification, { sendId: "3", arg: { playStat: "" } }],
  ]);
  const state = { media: { songId: 5, mediaSrc: "localMusic" }, playTime: 70 };
  reply(state);
  const payload = { sendId: "3", arg: { ...state, mediaSrc: "localMusic" } };
  expect(heard.mock.calls).toEqual([
    [EmittertType.kPlayingMediaDidChangeNotification, payload],
    [EmittertType.kPlayStateDidChangeNotification, payload],
    [EmittertType.kPlayTimeDidChangeNotification, payload],
  ]);
});
