// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { EmittertType } from "#app/base/EmittertType";
import { addListener } from "#app/base/events";
import type { Fields } from "#app/base/records";
import { chooseRoomWithHostInfo, type MusicDone } from "#app/platform/BackgroundMusicModule";
import { advanceTimers, isTextShown, open, press, toasts } from "#app/testing/page";
import { CloudMusicTabs } from "./CloudMusicTabs";
import { MusicListPage } from "./MusicListPage";

const asked: { call: unknown[]; done: MusicDone }[] = [];
vi.mock(import("#app/platform/musicLink"), () => ({
  openMusicLink: () => ({
    request: (op: string, args: unknown[], done: MusicDone) => asked.push({ call: [op, ...args], done }),
    endIdle() {},
  }),
}));

const told = vi.fn();
addListener(EmittertType.BACKGROUND_MUSIC_PLAYING, () => told());

beforeEach(() => {
  vi.useFakeTimers();
  // A visible height of 500 px, for a list of 1000 px.
  vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(500);
  vi.spyOn(HTMLElement.prototype, "scrollHeight", "get").mockReturnValue(1000);
  chooseRoomWithHostInfo({ roomId: "3" }, { deviceIp: "10.0.0.2" }, () => {});
  asked.length = 0;
  told.mockClear();
});
afterEach(() => {
  vi.restoreAllMocks();
});

const calls = () => asked.map(({ call }) => call);
const reply = (arg: Fields | false) => act(() => asked.at(-1)!.done(arg !== false, arg || {}));
function scrollToEnd(): void {
  const box = document.querySelector(".pull")!;
  box.scrollTop += 500;
  fireEvent.scroll(box);
  advanceTimers(0);
}

const NAMES = "songName name title dissName categoryName Fsinger_name radioName mediaName sectionName description";
/** Creates an entry with all name fields that lists show. */
const entry = (number: number): Fields =>
  Object.fromEntries(NAMES.split(" ").map((field) => [field, `entry ${number}`]));
const entries = (from: number, count: number) => Array.from({ length: count }, (_, place) => entry(from + place));
const shown = () => screen.queryAllByRole("button", { name: /^entry/ }).length;

const openList = (component: string, item: Fields = {}) =>
  open(MusicListPage as never, { item, titleName: "T", deviceData: { roomId: "3" } }, { component });

type Reply = (page: Fields[]) => Fields;
const list: Reply = (page) => ({ list: page });
const inGroups =
  (field: string, group: string): Reply =>
  (page) => ({ [field]: [{ [group]: page.slice(0, 1) }, {}, { [group]: page.slice(1) }] });

/** Each list, the entry that opened it, its reply, and for each page the number of records and the request. */
const LISTS: [name: string, item: Fields, reply: Reply, pages: [count: number, ...call: unknown[]][]][] = [
  ["TopListTab", {}, inGroups("TopListCate", "List"), [[4, "fetchCloudSourceTopList", ""]]],
  ["TopListSong", { id: 4, date: "d" }, list, [[30, "fetchCloudSourceTopListSong", 4, "d"]]],
  ["CategoryTab", {}, inGroups("categories", "items"), [[5, "fetchCloudSourceAllCategory"]]],
  [
    "CloudSourceAllCategoryListSong",
    { tag_id: 9 },
    list,
    [
      [20, "fetchCloudSourceCategorySong", 9, "time", 1],
      [7, "fetchCloudSourceCategorySong", 9, "time", 2],
    ],
  ],
  ["DissCategoryTab", {}, inGroups("categories", "items"), [[5, "fetchCloudSourceDissCategoryWithCompletion"]]],
  [
    "DissList",
    { categoryId: 6 },
    list,
    [
      [20, "fetchCloudSourceDiss", "6", 0, 19],
      [3, "fetchCloudSourceDiss", "6", 20, 39],
    ],
  ],
  ["DissListSong", { dissId: 8 }, list, [[30, "fetchCloudSourceDissSong", "8"]]],
  [
    "SingerTab",
    {},
    list,
    [
      [80, "fetchCloudSourceSingerList", 1, "all_all", "all"],
      [2, "fetchCloudSourceSingerList", 2, "all_all", "all"],
      [0, "fetchCloudSourceSingerList", 3, "all_all", "all"],
    ],
  ],
  [
    "SingerListSong",
    { Fsinger_mid: "m" },
    list,
    [
      [20, "fetchCloudSourceSingerSongList", "m", 0, 20],
      [20, "fetchCloudSourceSingerSongList", "m", 20, 20],
      [0, "fetchCloudSourceSingerSongList", "m", 40, 20],
    ],
  ],
  [
    "AlbumTab",
    {},
    list,
    [
      [20, "fetchCloudSourceAlbumList", 0, 0, 0, 0, 0, 20, 1],
      [7, "fetchCloudSourceAlbumList", 0, 0, 0, 0, 0, 20, 2],
    ],
  ],
  ["AlbumListSong", { albumMID: 5 }, list, [[12, "fetchCloudSourceAlbumSong", "5"]]],
  ["MusicRadioCategory", {}, inGroups("groupList", "radioList"), [[9, "fetchCloudSourceRadio"]]],
  ["NewSong", {}, (songList) => ({ songList }), [[30, "fetchCloudSourceNewSong", "nd"]]],
  ["StorytellingCategory", {}, inGroups("categoryList", "subCategoryList"), [[6, "fetchStoryTellingCategory"]]],
  [
    "StorytellingList",
    { id: 2 },
    (mediaList) => ({ mediaList }),
    [
      [10, "fetchStoryTelling", "2", 1],
      [0, "fetchStoryTelling", "2", 2],
    ],
  ],
  [
    "StorytellingListSong",
    { id: 2 },
    (mediaPlayList) => ({ mediaPlayList }),
    [
      [50, "fetchStoryTellingPlayList", "2", 1, 50],
      [20, "fetchStoryTellingPlayList", "2", 2, 50],
      [0, "fetchStoryTellingPlayList", "2", 3, 50],
    ],
  ],
  ["NewsCategory", {}, (categoryList) => ({ categoryList }), [[5, "fetchNewsCenterCategory"]]],
  [
    "NewsListSong",
    { id: 2 },
    (newsList) => ({ newsList }),
    [
      [50, "fetchNewsCenterNewsList", "2", 1, 50],
      [0, "fetchNewsCenterNewsList", "2", 2, 50],
    ],
  ],
  [
    "LocalMusic",
    {},
    (mediaList) => ({ mediaList }),
    [
      [50, "fetchLocalDiretory", "3", "-1", 0, 50],
      [50, "fetchLocalDiretory", "3", "-1", 50, 50],
      [20, "fetchLocalDiretory", "3", "-1", 100, 50],
    ],
  ],
];

test.each(LISTS)("loads %s page by page up to its end", (name, item, replyOf, pages) => {
  openList(name, item);
  let total = 0;
  for (const [count] of pages) {
    reply(replyOf(entries(total, count)));
    total += count;
    expect(shown()).toBe(total);
    scrollToEnd();
  }
  expect(calls()).toEqual(pages.map(([, ...call]) => call));
  expect(toasts).toEqual(pages.length > 1 ? ["无更多数据"] : []);
});

/** Can't be converted to a string. */
const ODD = { toString: 1, valueOf: 1 };
test.each(["TopListTab", "NewSong", "MusicRadioCategory", "SingerTab"])(
  "%s still works if a host sends records instead of strings",
  (name) => {
    openList(name);
    const odd = Object.fromEntries([...NAMES.split(" "), "singer", "duration", "picURL"].map((field) => [field, ODD]));
    const sent = [{ ...odd, songList: [{ singer: ODD, song: "Song" }] }, entry(1)];
    const lists = Object.fromEntries(
      ["TopListCate", "groupList"].map((field) => [field, [{ ...odd, List: sent, radioList: sent }]]),
    );
    reply({ ...lists, list: sent, songList: sent });
    expect(shown()).toBe(1);
  },
);

test("an error replaces the list, and a tap loads it from the start; a reply without a list shows that there is no data", () => {
  openList("SingerListSong", { Fsinger_mid: "m" });
  screen.getByText("加载中");
  reply(list(entries(0, 20)));
  scrollToEnd();
  reply(false);
  expect([shown(), toasts]).toEqual([0, []]);
  press("加载失败，点击重试");
  advanceTimers(0);
  expect(calls().at(-1)).toEqual(["fetchCloudSourceSingerSongList", "m", 0, 20]);
  reply({});
  expect(isTextShown("暂无数据")).toBe(true);
  expect(screen.queryByRole("button", { name: "暂无数据" })).toBeNull();
});

test("the host's own songs stay if a page fails, and the page is requested again", () => {
  openList("LocalMusic");
  reply(false);
  press("暂无数据");
  advanceTimers(0);
  reply({ mediaList: entries(0, 50) });
  scrollToEnd();
  reply(false);
  scrollToEnd();
  expect([shown(), toasts]).toEqual([50, []]);
  expect(calls().slice(-2)).toEqual(Array(2).fill(["fetchLocalDiretory", "3", "-1", 50, 50]));
});

const PLAYED: [list: string, arg: Reply, play: unknown[], toast: string[], opensPlayer: number][] = [
  ["NewSong", (songList) => ({ songList }), ["playCloudMusicWithMusicInfo", "3", expect.anything()], [], 1],
  ["MusicRadioCategory", inGroups("groupList", "radioList"), ["playCloudRadioWithRadioID", "3", 77], [], 1],
  [
    "StorytellingListSong",
    (mediaPlayList) => ({ mediaPlayList }),
    ["playCloudStoryWithStoryList", "3", expect.anything()],
    ["播放成功"],
    0,
  ],
  [
    "NewsListSong",
    (newsList) => ({ newsList }),
    ["playCloudNewsWithNewsList", "3", expect.anything()],
    ["播放成功"],
    0,
  ],
];

test.each(PLAYED)(
  "a tap in %s plays the entry, and confirms this only after a success",
  (name, replyOf, call, toast, opensPlayer) => {
    openList(name, { id: 1 });
    reply(replyOf([{ ...entry(0), radioId: 77 }]));
    press(/^entry 0/);
    expect(calls().at(-1)).toEqual(call);
    reply(false);
    expect([toasts.splice(0), told.mock.calls.length]).toEqual([["播放失败"], 0]);
    press(/^entry 0/);
    reply({});
    expect([toasts, told.mock.calls.length]).toEqual([toast, opensPlayer]);
  },
);

test("the host's own songs open the player immediately, and can only be added to scenes", () => {
  openList("LocalMusic");
  reply({ mediaList: entries(0, 1) });
  press(/^entry 0/);
  expect(told).toHaveBeenCalledOnce();
  reply(false);
  expect(toasts).toEqual([]);
  press("添加到 entry 0");
  expect([isTextShown("情景模式"), isTextShown("当前播放列表")]).toEqual([true, false]);
});

test("adds a song of the cloud to the room's queue", () => {
  openList("NewSong");
  reply({ songList: entries(0, 1) });
  press("添加到 entry 0");
  press("当前播放列表");
  expect(calls().at(-1)).toEqual(["addCloudMusicWithMusicList", "3", [expect.objectContaining(entry(0))]]);
  reply({});
  expect(toasts).toEqual(["添加成功"]);
  expect(isTextShown("情景模式")).toBe(false);
});

test("a tab is loaded when it is first opened, and an entry opens its own list", () => {
  const { top } = open(CloudMusicTabs as never, { deviceData: { roomId: "3" } });
  reply(inGroups("TopListCate", "List")(entries(0, 2)));
  fireEvent.click(screen.getByRole("tab", { name: "歌手" }));
  reply(list([{ Fsinger_name: "S", Fsinger_mid: "m" }]));
  fireEvent.click(screen.getByRole("tab", { name: "榜单" }));
  expect(calls().map(([op]) => op)).toEqual(["fetchCloudSourceTopList", "fetchCloudSourceSingerList"]);
  press("S");
  expect(top()).toMatchObject({
    component: "SingerListSong",
    params: { titleName: "S", item: { Fsinger_mid: "m" }, deviceData: { roomId: "3" } },
  });
});
