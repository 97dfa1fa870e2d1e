import { createConnection, type Socket } from "node:net";
import { createInterface } from "node:readline";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { DemoHome } from "../home/DemoHome";
import { buildHouse } from "../house/buildHouse";
import { demoHouse } from "../house/demoHouse";
import { findTarget } from "../house/House";
import type { Listener } from "../network/datagrams";
import { MusicHosts } from "./MusicHosts";
import { startMusicServer } from "./musicServer";
import { randomSongs } from "./songs";

vi.mock(import("#app/base/debug"), () => ({ debug: () => {} }));

const [LOUNGE, DINING] = ["1", "2"].map((digit) => digit.repeat(20));

let music: MusicHosts;
let talk: Listener;
let phone: Socket;
let heard: Fields[];
let calls: number;

beforeEach(async () => {
  music = new MusicHosts();
  talk = await startMusicServer(0, music);
  phone = createConnection(talk.port, "127.0.0.1");
  [heard, calls] = [[], 0];
  createInterface({ input: phone }).on("line", (line) => heard.push(JSON.parse(line)));
});
afterEach(() => {
  phone.destroy();
  talk.close();
});

async function ask(op: string, ...args: unknown[]): Promise<Fields> {
  const id = ++calls;
  phone.write(`${JSON.stringify({ id, op, args })}\n`);
  return vi.waitFor(() => {
    const answer = heard.find((message) => message["id"] === id);
    if (!answer) throw new Error(`no answer to ${op}`);
    return answer;
  });
}
const told = (room: string) => heard.filter(({ sendId }) => sendId === room).map(({ arg }) => arg);
const queue = async () => (await ask("fetchPlayingList", LOUNGE, 1, 100))["arg"]["mediaList"] as Fields[];

/**
 * Lists with pages: arguments for a page, the reply's field with the list, the field that identifies an entry, and the
 * number of entries on each page.
 */
test.each<[string, (page: number) => unknown[], string, string, number[]]>([
  ["fetchPlayingList", (page) => [LOUNGE, page, 30], "mediaList", "songId", [30, 6, 0]],
  ["fetchCloudSourceCategorySong", (page) => [3, "time", page], "list", "songId", [20, 20, 5]],
  ["fetchCloudSourceDiss", (page) => ["3", 20 * page - 20, 20 * page - 1], "list", "dissId", [20, 12, 0]],
  ["fetchCloudSourceSingerList", (page) => [page, "all_all", "all"], "list", "Fsinger_mid", [20, 4, 0]],
  ["fetchCloudSourceSingerSongList", (page) => ["S7", 20 * page - 20, 20], "list", "songId", [20, 4, 0]],
  ["fetchCloudSourceAlbumList", (page) => [0, 0, 0, 0, 0, 20, page], "list", "albumMID", [20, 20, 8]],
  ["fetchStoryTelling", (page) => ["2", page], "mediaList", "id", [20, 12, 0]],
  ["fetchStoryTellingPlayList", (page) => ["70", page, 50], "mediaPlayList", "id", [50, 20, 0]],
  ["fetchNewsCenterNewsList", (page) => ["5", page, 50], "newsList", "id", [50, 14, 0]],
  ["fetchLocalDiretory", (page) => [LOUNGE, "-1", 50 * page - 50, 50], "mediaList", "songId", [50, 20, 0]],
])("no page of %s repeats an entry, and the list ends", async (op, args, field, id, lengths) => {
  const pages: Fields[][] = [];
  for (const page of [1, 2, 3]) pages.push((await ask(op, ...args(page)))["arg"][field]);
  expect(pages.map(({ length }) => length)).toEqual(lengths);
  const ids = pages.flat().map((entry) => entry[id]);
  expect([new Set(ids).size, ids.includes(undefined)]).toEqual([ids.length, false]);
});

test("a room plays the requested song, notifies the phones, and continues with the next one", async () => {
  const before = await queue();
  const [song, next] = [randomSongs(77, 1)[0], before[1]];
  expect(await ask("playCloudMusicWithMusicInfo", LOUNGE, song)).toEqual({ id: 2, ok: true });
  expect(told(LOUNGE)).toContainEqual({ roomStat: "inOpened", media: song, mediaSrc: "cloudMusic" });
  expect((await queue()).slice(0, 3)).toEqual([before[0], song, next]);

  await ask("modifyCurrentPlayTime", LOUNGE, song["duration"] - 2);
  const room = music.roomOf(LOUNGE)!;
  room.tick();
  expect([room.media, room.playTime]).toEqual([song, song["duration"] - 1]);
  room.tick();
  expect([room.media, room.playTime]).toEqual([next, 0]);
  await ask("modifyPlayState", LOUNGE, "prev");
  expect(room.media).toEqual(song);
  await ask("modifyPlayState", LOUNGE, "pause");
  room.tick();
  expect(room.playTime).toBe(0);
  await ask("removePlayMediaListFromPlayList", LOUNGE, [song]);
  expect(await queue()).toEqual(before);
});

test("an invalid request is rejected and changes nothing", async () => {
  const before = JSON.stringify(music.rooms.map(({ state }) => state["volume"]));
  for (const [op, ...args] of [
    ["modifyRoomVolume", LOUNGE, 31],
    ["modifyRoomVolume", "5", 3],
    ["modifyPlayMode", LOUNGE, "loud"],
    ["playCloudMusicWithMusicInfo", LOUNGE, {}],
    ["fetchCloudSourceAlbumSong", "undefined"],
    ["constructor"],
  ])
    expect(await ask(String(op), ...args), String(op)).toEqual({ id: calls, ok: false });
  expect(JSON.stringify(music.rooms.map(({ state }) => state["volume"]))).toBe(before);
});

test("a silent host sends no reply, and a request without a host goes to the host of the previous request", async () => {
  const [first] = music.all;
  await ask("chooseRoomWithHostInfo", { roomId: LOUNGE }, {});
  first.isSilent = true;
  phone.write('{"id": "lost", "op": "fetchCloudSourceRadio", "args": []}\n');
  expect((await ask("fetchRoomStateInfo", "3".repeat(20)))["ok"]).toBe(true);
  expect((await ask("fetchCloudSourceRadio"))["ok"]).toBe(true);
  expect(heard.some(({ id }) => id === "lost")).toBe(false);
});

test("a scene changes what a room plays, and changes by a phone are reported to the cloud", () => {
  const reports: Fields[] = [];
  const home = new DemoHome(
    buildHouse(demoHouse),
    (_, message) => reports.push(message),
    undefined,
    undefined,
    undefined,
    music,
  );
  const { device } = findTarget(home.house, "客厅背景音乐");
  const ways = () => device!.state.function["channel_collection"].map((way: Fields) => way["switch"]);
  const [media] = randomSongs(99, 1);
  const act = (order: Fields) => ({
    type: "controlDevice",
    deviceKey: "6C000001",
    function: { sendId: "f", ...order },
  });
  const open = { cmd: "SetDevStat", recvId: DINING, arg: { devStat: "open" }, switch_ch: true };
  const play = {
    cmd: "PlayCloudMusic",
    recvId: LOUNGE,
    arg: { media, mediaSrc: "cloudMusic" },
    channel: 0,
    switch_ch: true,
  };
  home.run({ actionList: [act(open), act(play)] });
  const [lounge, dining] = music.rooms;
  expect([lounge.media, lounge.isPlaying, ways()]).toEqual([media, true, [true, true]]);
  expect(dining.isOpen).toBe(true);

  reports.length = 0;
  lounge.setOpen(false);
  expect([ways(), reports.length]).toEqual([[false, true], 1]);
  home.close();
});
