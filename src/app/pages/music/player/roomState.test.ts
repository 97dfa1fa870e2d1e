import { expect, test } from "vitest";
import { EmittertType } from "#app/base/EmittertType";
import type { Fields } from "#app/base/records";
import {
  advanceSecond,
  applyNotice,
  type NoticeName,
  nextMode,
  playModeOf,
  type RoomState,
  songLengthOf,
  stateFrom,
} from "./roomState";

const song = { songId: 7, songName: "湖边的夜", duration: "242" };
const playing: RoomState = {
  media: song,
  mediaSrc: "cloudMusic",
  playTime: 84,
  playStat: "playing",
  volume: 12,
  playMode: "circle",
};

const { kPlayingMediaDidChangeNotification: MEDIA } = EmittertType;

test.each<[what: string, notice: NoticeName, arg: Fields, change: Partial<RoomState>]>([
  ["the same song continues", MEDIA, { media: { ...song, songId: "7" }, mediaSrc: "cloudMusic" }, {}],
  [
    "another song starts",
    MEDIA,
    { media: { songId: 8 }, mediaSrc: "localMusic" },
    { mediaSrc: "localMusic", playTime: 0 },
  ],
  ["the second id has priority", MEDIA, { media: { songId: 7, mid: "b" }, mediaSrc: "cloudMusic" }, { playTime: 0 }],
  ["nothing is playing", MEDIA, { media: null }, { media: undefined, mediaSrc: undefined, playTime: 0 }],
  ["the room is switched off", MEDIA, { roomStat: "inClosed", media: { songId: 8 } }, { playStat: "" }],
  ["pause", EmittertType.kPlayStateDidChangeNotification, { playStat: "pause" }, { playStat: "pause" }],
  ["progress", EmittertType.kPlayTimeDidChangeNotification, { playTime: "90" }, { playTime: 90 }],
  ["mode", EmittertType.kPlayModeDidChangeNotification, { playMode: "single" }, { playMode: "single" }],
  ["volume", EmittertType.kVolumeDidChangeNotification, { volume: "30" }, { volume: 30 }],
])("updates the state after a host's notice: %s", (_, notice, arg, change) => {
  const { media, ...rest } = applyNotice(playing, notice, arg);
  const { media: before, ...expected } = { ...playing, ...change };
  expect(rest).toEqual(expected);
  expect(media).toEqual(notice === MEDIA && !arg["roomStat"] ? (arg["media"] ?? undefined) : before);
});

test("counts the position until the end of the song", () => {
  expect(advanceSecond(playing).playTime).toBe(85);
  expect(advanceSecond({ ...playing, playTime: 242 }).playTime).toBe(242);
  for (const media of [{ songName: "电台" }, null]) expect(songLengthOf(stateFrom({ media }))).toBe(300);
});

test("cycles through the play modes, and treats unknown ones as the first", () => {
  const next = (playMode: string | undefined) => nextMode(playModeOf({ ...playing, playMode }));
  expect(["normal", "circle", "shuffle", "single", "party", undefined].map(next)).toEqual([
    "circle",
    "shuffle",
    "single",
    "normal",
    "circle",
    "circle",
  ]);
});
