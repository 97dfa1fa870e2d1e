import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { inCurrentLanguage } from "../language/inLanguage";
import { radioSongs } from "./catalogue";
import { MAX_VOLUME, type MusicRoom, PLAY_MODES } from "./MusicRoom";
import { pageOf, sliceOf } from "./parts";
import { localSongs } from "./songs";
import { toInteger } from "./toInteger";

/** Returns the data for the reply, or whether the request was executed. */
type RoomOperation = (room: MusicRoom, ...args: unknown[]) => Fields | boolean;

/** Returns what a phone wants to play, without invalid entries: the phone may have stored them long ago. */
const playable = (given: unknown, mediaSrc: string): Fields[] =>
  recordsIn(Array.isArray(given) ? given : [given])
    .filter((media) => (media["songId"] ?? media["id"]) !== undefined)
    .map((media) => ({ mediaSrc, ...media }));

const playFrom =
  (source: string): RoomOperation =>
  (room, given) => {
    const [media] = playable(given, source);
    if (media) room.play(media);
    return Boolean(media);
  };

const turns: Record<string, (room: MusicRoom) => boolean> = {
  prev: (room) => room.skip(-1),
  next: (room) => room.skip(1),
  pause(room) {
    room.setState("pause");
    return true;
  },
  resume(room) {
    if (!room.media) return room.skip(1);
    room.setOpen(true);
    room.setState("playing");
    return true;
  },
};

/** All requests to one room, whose id is the first argument. */
export const roomOperations: Record<string, RoomOperation> = {
  fetchPlayingInfo: ({ state: { media } }) => (media ? { media } : {}),
  fetchRoomStateInfo: ({ state }) => state,
  fetchPlayingList: ({ queue }, page, size) => ({ mediaList: pageOf(queue, page, toInteger(size, 1)) }),
  switchToAux(room, input) {
    const songName = `AUX${toInteger(input, 0, 1) + 1}`;
    room.start({
      songId: songName,
      songName,
      categoryName: inCurrentLanguage("线路输入", "Line input"),
      mediaSrc: "aux",
    });
    return true;
  },
  modifyPlayState: (room, state) => turns[String(state)]?.(room) ?? false,
  modifyCurrentPlayTime(room, seconds) {
    room.seek(toInteger(seconds, 0, Number(room.media?.["duration"] ?? 0)));
    return true;
  },
  modifyPlayMode(room, mode) {
    const isMode = PLAY_MODES.includes(String(mode));
    if (isMode) room.setMode(String(mode));
    return isMode;
  },
  modifyRoomVolume(room, volume) {
    room.setVolume(toInteger(volume, 0, MAX_VOLUME));
    return true;
  },
  addCloudMusicWithMusicList(room, list) {
    const songs = playable(list, "cloudMusic");
    room.add(songs);
    return songs.length > 0;
  },
  removePlayMediaListFromPlayList(room, list) {
    room.remove(recordsIn(list));
    return true;
  },
  playCloudMusicWithMusicInfo: playFrom("cloudMusic"),
  playLocalMusicWithMusicList: playFrom("localMusic"),
  playCloudStoryWithStoryList: playFrom("cloudStoryTelling"),
  playCloudNewsWithNewsList: playFrom("cloudNews"),
  playCloudRadioWithRadioID(room, station) {
    room.playAll(radioSongs(station));
    return true;
  },
  fetchLocalDiretory: (_room, _directory, offset, count) => ({ mediaList: sliceOf(localSongs(), offset, count) }),
};

/** Executes a command of a scene or linkage, which is in the host's own format. */
export function runOperation(room: MusicRoom, { cmd, arg }: Fields): void {
  if (!isRecord(arg)) return;
  if (cmd === "SetDevStat") room.setOpen(arg["devStat"] === "open");
  else if (cmd === "PlayCloudMusic") playFrom("cloudMusic")(room, arg["media"]);
  else if (cmd === "PlayLocalMusic") playFrom("localMusic")(room, arg["media"]);
}
