import { beforeEach, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import { setToastRenderer } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { fetchHostRoomList } from "#app/platform/BackgroundMusicModule";
import { decodeBase64Content } from "../music/decodeBase64Content";
import { getHostinfo } from "./getHostinfo";

vi.mock(import("#app/platform/BackgroundMusicModule"));

const hall = [{ roomId: "1", roomName: "Hall" }];
const asked = () => vi.mocked(fetchHostRoomList).mock.calls.map(([, address]) => address);
const answer = (place: number, arg: object) => vi.mocked(fetchHostRoomList).mock.calls.at(place)![2](true, arg);

beforeEach(() => {
  vi.resetAllMocks();
  AppData.BackgroundMusicDevList = undefined;
});

test("stores each host once, and keeps its rooms until it reports them again", () => {
  const told = vi.fn();
  const listener = addListener("GET_BACKGROUND_MUSIC_HOSTINFO", told);
  for (const event of [undefined, {}, { arg: { deviceIp: "10.0.0.1" } }]) getHostinfo(event);
  expect(AppData.BackgroundMusicDevList).toBeUndefined();

  getHostinfo({ arg: { deviceId: "a", deviceIp: "10.0.0.1" } });
  getHostinfo({ arg: { deviceId: "b", deviceIp: "10.0.0.2" } });
  expect(asked()).toEqual(["10.0.0.1", "10.0.0.1", "10.0.0.2"]);
  answer(0, { roomList: hall });
  answer(2, {});
  getHostinfo({ arg: { deviceId: "a", deviceIp: "10.0.0.3" } });
  expect(asked().slice(3)).toEqual(["10.0.0.3", "10.0.0.2"]);
  const known = { deviceId: "a", deviceIp: "10.0.0.3" };
  expect(AppData.BackgroundMusicDevList).toEqual([
    { ...known, backgroundMusicRoomList: hall },
    { deviceId: "b", deviceIp: "10.0.0.2" },
  ]);
  answer(3, { roomList: [] });
  expect(AppData.BackgroundMusicDevList![0]).toEqual({ ...known, backgroundMusicRoomList: [] });
  expect(told).toHaveBeenCalledTimes(2);
  listener.remove();
});

test("shows a toast if a host reports an error", () => {
  const toast = vi.fn();
  setToastRenderer(toast);
  emit("musicHostFault");
  expect(toast.mock.calls).toEqual([["背景音乐设备发生错误，请升级设备。"]]);
  setToastRenderer(undefined);
});

test.each([
  ["5pyI5YWJ", "月光"],
  ["%", ""],
  [undefined, ""],
])("decodes the Base64 text %s to '%s'", (text, read) => expect(decodeBase64Content(text)).toBe(read));
