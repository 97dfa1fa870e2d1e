// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { playCloudMusicWithMusicInfo, playLocalMusicWithMusicList } from "#app/platform/BackgroundMusicModule";
import { fakeStorage } from "#app/testing/fakeStorage";
import { isTextShown, open, press, toasts, type } from "#app/testing/page";
import { AddToSheet } from "./AddToSheet";
import { describeSong } from "./describeSong";
import { type FoundSongs, MusicSearchResultModal } from "./MusicSearchResultModal";
import { SceneSongListPage } from "./SceneSongListPage";
import { SearchTitleView } from "./SearchTitleView";

vi.mock(import("#app/platform/BackgroundMusicModule"));

const KEY = "backgroundMusicMediaList";
const kept = () => JSON.parse(fakeStorage.get(KEY) ?? "null");
const song = (songId: unknown, songName = "月光", singer: unknown = [{ name: "苏言" }]) => ({
  songId,
  songName,
  singer,
});

function add(media: Fields, mediaSrc?: string) {
  const modalHidden = vi.fn();
  const { unmount } = render(
    <AddToSheet media={media} mediaSrc={mediaSrc} hiddenCurrentList modalHidden={modalHidden} />,
  );
  expect(isTextShown("当前播放列表")).toBe(false);
  press("情景模式");
  expect(modalHidden).toHaveBeenCalledOnce();
  unmount();
}

beforeEach(() => {
  vi.resetAllMocks();
  flags.__login__ = true;
});

test.each<[what: string, first: unknown, second: unknown, isSame: boolean]>([
  ["another id", 1, 2, false],
  ["the same number as a string", 12, "012", true],
  ["ids that begin with the same number", "7a", "7b", true],
  ["ids that aren't numbers", "a", "a", false],
])("adds a second song unless its id is the same: %s", (_, first, second, isSame) => {
  add(song(first), "cloudMusic");
  add(song(second), undefined);
  const entries = [{ media: song(first), mediaSrc: "cloudMusic" }, { media: song(second) }];
  expect(kept()).toEqual(isSame ? entries.slice(0, 1) : entries);
  expect(toasts).toEqual(["歌曲已添加", isSame ? "歌曲已存在" : "歌曲已添加"]);
});

test("plays songs for scenes from their own source, and deletes them after a confirmation", () => {
  const entries = [
    { media: song(1), mediaSrc: "cloudMusic" },
    { media: song(2, "湖边", { name: "阿澜" }), mediaSrc: "localMusic" },
  ];
  fakeStorage.set(KEY, JSON.stringify(entries));
  open(SceneSongListPage, { deviceData: { roomId: "R" } });
  press(/^湖边/);
  expect(vi.mocked(playLocalMusicWithMusicList).mock.lastCall!.slice(0, 2)).toEqual(["R", entries[1]!.media]);
  press("删除 月光");
  press("取消");
  expect(kept()).toEqual(entries);
  press("删除 月光");
  // Another page has added a song in the meantime.
  fakeStorage.set(KEY, JSON.stringify([...entries, { media: song(3, "慢慢走") }]));
  press("确定");
  expect(kept()).toEqual([entries[1], { media: song(3, "慢慢走") }]);
  expect([isTextShown("月光"), isTextShown("慢慢走")]).toEqual([false, true]);
});

test("a search passes on its text, which is then only shown as the placeholder", () => {
  const search = vi.fn();
  const bar = <SearchTitleView isShowMenu={false} isShowRightBtn rightWord="搜索" rightAddButtonAction={search} />;
  const { rerender } = render(bar);
  press("搜索");
  type("歌曲/歌词", "月光");
  press("搜索");
  expect(search.mock.calls).toEqual([["月光"]]);
  const field = screen.getByLabelText<HTMLInputElement>("歌曲/歌词");
  expect([field.value, field.placeholder, field.maxLength]).toEqual(["", "月光", 11]);
  fireEvent.focus(field);
  type("歌曲/歌词", `${field.value}海边`);
  fireEvent.keyDown(field, { key: "Enter" });
  expect(search).toHaveBeenLastCalledWith("海边");
  flags.__login__ = false;
  rerender(<SearchTitleView isShowMenu={false} isShowRightBtn rightWord="搜索" />);
  expect(screen.queryByRole("button", { name: "搜索" })).toBeNull();
});

test("the search results close once one of them is playing", () => {
  const found = (key: number, isShow: "open" | "close", songName: string, mediaSrc: string): FoundSongs => ({
    key,
    isShow,
    sectionName: `S${key}`,
    data: [{ ...song(key, songName), mediaSrc }],
  });
  const sections = [
    found(0, "open", "月光", "cloudMusic"),
    found(1, "close", "湖边", "localMusic"),
    found(2, "open", "?", "x"),
  ];
  const hide = vi.fn();
  render(<MusicSearchResultModal sectionsArr={sections} deviceData={{ roomId: "R" }} modalHidden={hide} />);
  expect(["月光", "湖边", "?"].map(isTextShown)).toEqual([true, false, false]);
  press("S1");
  press("湖边");
  expect(playLocalMusicWithMusicList).toHaveBeenCalledOnce();
  press(/^月光/);
  const done = vi.mocked(playCloudMusicWithMusicInfo).mock.lastCall!.at(-1) as (ok: boolean, arg: Fields) => void;
  done(false, {});
  expect(hide).not.toHaveBeenCalled();
  done(true, {});
  expect(hide).toHaveBeenCalledOnce();
  fireEvent.click(document.querySelector(".ground")!);
  expect(hide).toHaveBeenCalledTimes(2);
});

test.each<[media: Fields | undefined, described: Fields]>([
  [undefined, { title: "", singer: "", seconds: 0 }],
  [
    { title: "新闻", categoryName: "时事", duration: "61.5" },
    { title: "新闻", singer: "时事", seconds: 61 },
  ],
  [
    { sectionName: "第一集", picUrl: btoa("http://a/b"), duration: "x" },
    { title: "第一集", seconds: 0, cover: "http://a/b" },
  ],
])("finds the title and other texts of %j", (media, described) => {
  expect(describeSong(media)).toMatchObject(described);
});
