// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { pageEffects } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import * as host from "#app/platform/BackgroundMusicModule";
import { fakeStorage } from "#app/testing/fakeStorage";
import { advanceTimers, isTextShown, open, press, toasts, type } from "#app/testing/page";
import { BackgroundMusic } from "./BackgroundMusic";
import { findMusicRoom } from "./findMusicRoom";
import { MusicPlayerBar } from "./MusicPlayerBar";
import { MusicPlayerPage } from "./MusicPlayerPage";
import type { NoticeName } from "./roomState";
import "./screens";

vi.mock(import("#app/platform/BackgroundMusicModule"));

const card = (remark: string | undefined, masterDeviceKey = "none") =>
  ({ alias: "客厅音乐", remark, masterDeviceKey }) as VdeviceRecord;
const hostWith = (deviceId: string, ...rooms: string[]): Fields => ({
  deviceId,
  deviceIp: `10.0.0.${deviceId}`,
  backgroundMusicRoomList: rooms.map((roomId) => ({ roomId })),
});

/** Replies to the last call of an operation. */
const reply = (operation: (...given: never[]) => void, ok: boolean, arg: Fields = {}): void =>
  act(() => (vi.mocked(operation).mock.lastCall!.at(-1) as unknown as host.MusicDone)(ok, arg));
const tell = (name: NoticeName, arg: Fields): void => act(() => emit(name, { sendId: "3", arg }));

beforeEach(() => {
  vi.resetAllMocks();
  AppData.BackgroundMusicDevList = undefined;
});

test.each([
  ["id as a string", '{"roomId":"3"}', "none", "2"],
  ["id as a number", '{"roomId":3}', "none", "2"],
  ["the card's own host is preferred", '{"roomId":"3"}', "1", "1"],
  ["none without an id", "{}", "1", undefined],
  ["none if the data is missing", undefined, "1", undefined],
])("finds the host and room that a music card controls: %s", (_, remark, master, found) => {
  const hosts = [{ deviceId: "0" }, hostWith("1", "3", "4"), hostWith("2", "3")];
  expect(findMusicRoom(hosts, card(remark, master))?.host["deviceId"]).toBe(found);
});

test("uses a host that replies late without another tap", () => {
  vi.useFakeTimers();
  open(BackgroundMusic, { data: card('{"roomId":3}') });
  advanceTimers(1000);
  expect(toasts).toEqual(["获取设备信息失败，请稍后再试"]);
  expect(isTextShown("确保手机与背景音乐设备在同一局域网下,点击重试")).toBe(true);
  AppData.BackgroundMusicDevList = [hostWith("1", "3")];
  act(() => emit(EmittertType.GET_BACKGROUND_MUSIC_HOSTINFO));
  expect(isTextShown("云音乐")).toBe(true);

  reply(host.fetchRoomStateInfo, true, { roomStat: "inClosed", playStat: "stop" });
  expect(vi.mocked(host.switchRoomState).mock.lastCall!.slice(0, 3)).toEqual(["open", "3", "10.0.0.1"]);
  press("AUX2");
  expect(vi.mocked(host.switchToAux).mock.lastCall!.slice(0, 2)).toEqual(["3", "1"]);
});

test("a song that starts late doesn't close a newer search or clear the text for the next one", () => {
  flags.__login__ = true;
  AppData.BackgroundMusicDevList = [hostWith("1", "3")];
  open(BackgroundMusic, { data: card('{"roomId":3}') });
  const search = (words: string) => {
    type("歌曲/歌词", words);
    press("搜索");
    reply(host.fetchCloudSourceSearchSong, true, { list: [{ songId: 1, songName: words, mediaSrc: "cloudMusic" }] });
    reply(host.fetchCloudSourceSearchLyric, true);
    reply(host.fetchLocalMusicSearchList, true, { mediaList: [] });
  };
  const play = (song: string) => {
    press(new RegExp(`^${song}`));
    const [done] = vi.mocked(host.playCloudMusicWithMusicInfo).mock.lastCall!.slice(-1) as [host.MusicDone];
    return () => act(() => done(true, {}));
  };
  search("月光");
  const plays = play("月光");
  search("湖边");
  plays();
  expect(isTextShown("湖边")).toBe(true);

  const playsToo = play("湖边");
  const field = screen.getByLabelText<HTMLInputElement>("歌曲/歌词");
  field.focus();
  type("歌曲/歌词", "旧书");
  playsToo();
  expect(field.value).toBe("旧书");
});

test("the player counts the time, follows its host, and doesn't show changes that the host rejected", () => {
  vi.useFakeTimers();
  const deviceData = { roomId: "3", roomName: "客厅音乐", deviceIp: "10.0.0.1" };
  const { unmount } = open(MusicPlayerPage, { deviceData });
  expect(screen.getByRole("heading").textContent, "while the song is unknown").toBe("客厅音乐");
  const media = { songId: 1, songName: "旧书店", duration: 125, mediaSrc: "cloudMusic" };
  reply(host.fetchRoomStateInfo, true, { media, playTime: 10, playStat: "playing", volume: 9, playMode: "single" });
  advanceTimers(1000);
  advanceTimers(1000);
  expect(isTextShown("00:12") && isTextShown("02:05")).toBe(true);

  press("暂停播放");
  reply(host.modifyPlayState, false);
  expect(toasts).toEqual(["控制失败"]);
  press("暂停播放");
  reply(host.modifyPlayState, true);
  press("播放");
  expect(vi.mocked(host.modifyPlayState).mock.lastCall!.slice(0, 2)).toEqual(["3", "resume"]);
  advanceTimers(2000);
  expect(isTextShown("00:12")).toBe(true);

  press("单曲循环");
  expect(vi.mocked(host.modifyPlayMode).mock.lastCall!.slice(0, 2)).toEqual(["3", "normal"]);
  expect(screen.queryByLabelText("单曲循环")).not.toBeNull();
  press("添加到");
  tell(EmittertType.kPlayingMediaDidChangeNotification, { media: { title: "早新闻" }, mediaSrc: "cloudNews" });
  press("情景模式");
  advanceTimers(1000);
  expect(JSON.parse(fakeStorage.get("backgroundMusicMediaList")!)).toEqual([{ media, mediaSrc: "cloudMusic" }]);
  expect(isTextShown("早新闻") && !isTextShown("添加到") && screen.queryByLabelText("单曲循环") === null).toBe(true);

  tell(EmittertType.kPlayStateDidChangeNotification, { playStat: "playing" });
  unmount();
  expect(vi.getTimerCount()).toBe(0);
});

test("loads the queue in pages of 30, and after removing a song keeps all loaded ones", () => {
  const deviceData = { roomId: "3", roomName: "", deviceIp: "10.0.0.1" };
  vi.useFakeTimers();
  open(MusicPlayerPage, { deviceData });
  press("播放列表");
  const songs = Array.from({ length: 60 }, (_, songId) => ({ songId, songName: `歌 ${songId}` }));
  const news = { title: "早新闻", mediaSrc: "cloudNews" };
  const asked = () => vi.mocked(host.fetchPlayingList).mock.lastCall!.slice(1, 3);
  reply(host.fetchPlayingList, true, { mediaList: [...songs.slice(1, 30), news] });
  advanceTimers(0);
  expect(asked()).toEqual([2, 30]);
  reply(host.fetchPlayingList, true, { mediaList: songs.slice(30) });
  expect(screen.queryByLabelText("删除 早新闻")).toBeNull();
  press("删除 歌 7");
  expect(vi.mocked(host.removePlayMediaListFromPlayList).mock.lastCall!.slice(0, 2)).toEqual(["3", [songs[7]]]);
  reply(host.removePlayMediaListFromPlayList, true);
  for (const from of [0, 30]) reply(host.fetchPlayingList, true, { mediaList: songs.slice(from, from + 30) });
  advanceTimers(0);
  expect([isTextShown("歌 59"), asked()]).toEqual([true, [3, 30]]);
  // Another row has just moved to this position.
  press("删除 歌 8");
  expect(host.removePlayMediaListFromPlayList).toHaveBeenCalledOnce();
  advanceTimers(400);
  press("歌 1");
  expect(vi.mocked(host.playCloudMusicWithMusicInfo).mock.lastCall!.slice(0, 2)).toEqual(["3", songs[1]]);
  expect(isTextShown("歌 1")).toBe(false);
});

test("the full-screen player opens only once, and again if it was closed before its code had loaded", () => {
  const stack = new ScreenStack((component) => pageEffects.get(component));
  stack.push({ name: "room", component: "BackgroundMusic" });
  render(<MusicPlayerBar deviceData={{ roomId: "3", roomName: "", deviceIp: "10.0.0.1" }} navigator={stack} />);
  for (let times = 0; times < 2; times++) {
    for (let taps = 0; taps < 2; taps++) act(() => emit(EmittertType.BACKGROUND_MUSIC_PLAYING, ""));
    expect(stack.routes().map(({ name }) => name)).toEqual(["room", "MusicPlayerPage"]);
    act(() => void stack.back());
  }
});
