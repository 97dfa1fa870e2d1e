import { EmittertType } from "#app/base/EmittertType";
import { emit, hasListeners } from "#app/base/events";
import { isIpAddress } from "#app/base/isIpAddress";
import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { hostSettings } from "./hostSettings";
import { type MusicDone, type MusicLink, openMusicLink } from "./musicLink";
import { type LanQuery, queryLanDevices } from "./queryLanDevices";

export type { MusicDone } from "./musicLink";

/** Duration of a search (ms). Some hosts reply late. */
const SEARCH_MS = 10_000;

const CHOOSE = "chooseRoomWithHostInfo";
/** Delay before the connection to a lost host is retried (ms). */
const RECONNECT_DELAY_MS = 3000;

/** Notices that a host sends without a request, each about one of its rooms. */
const NOTICES = [
  EmittertType.kPlayingMediaDidChangeNotification,
  EmittertType.kPlayStateDidChangeNotification,
  EmittertType.kPlayTimeDidChangeNotification,
  EmittertType.kPlayModeDidChangeNotification,
  EmittertType.kVolumeDidChangeNotification,
] as const;

let search: LanQuery | undefined;
const links = new Map<string, MusicLink>();
/** The selected room, which the screens show, and its host. */
let selected: { room: Fields; host: Fields } | undefined;

/** Returns whether a screen shows what is playing. */
const isShown = () => hasListeners(EmittertType.kPlayingMediaDidChangeNotification);

/**
 * Searches for music hosts in the home network. Emits an event for each reply, so a host may be reported repeatedly.
 */
export function backgroundMusicSearchHost(): void {
  search?.end();
  search = queryLanDevices(hostSettings.nearby!.music, ({ cmd, arg }, deviceIp) => {
    if (cmd === "musicHost" && isRecord(arg))
      emit(EmittertType.kHostIPDidReceiveNotification, { arg: { ...arg, deviceIp } });
  });
  search.send({ cmd: "findMusicHosts" }, SEARCH_MS);
}

const hostKey = ({ deviceId, deviceIp }: Fields) => `${deviceId} at ${deviceIp}`;

function connectTo(host: Fields): MusicLink {
  const key = hostKey(host);
  const existing = links.get(key);
  if (existing) return existing;
  const isSelected = () => selected !== undefined && hostKey(selected.host) === key;
  const link = openMusicLink(
    host["deviceIp"],
    ({ notice, sendId, arg }) => {
      const name = NOTICES.find((known) => known === notice);
      if (!isSelected() || !isShown()) link.endIdle();
      else if (name && sameId(sendId, selected!.room["roomId"]) && isRecord(arg)) emit(name, { sendId, arg });
    },
    () => {
      links.delete(key);
      if (isSelected()) setTimeout(emitCurrentState, RECONNECT_DELAY_MS);
    },
  );
  links.set(key, link);
  if (isSelected()) link.request(CHOOSE, [selected!.room, selected!.host], () => {});
  return link;
}

/** After a lost connection, emits the current state of the room as if its host had sent the notices. */
function emitCurrentState(): void {
  if (!selected || !isShown()) return;
  const { roomId } = selected.room;
  fetchRoomStateInfo(roomId, (ok, state) => {
    if (roomId !== selected?.room["roomId"]) return;
    // If the host is offline, it is unknown whether it plays.
    const arg = ok ? { mediaSrc: state["media"]?.mediaSrc, ...state } : { playStat: "" };
    const notices = ok ? NOTICES : [EmittertType.kPlayStateDidChangeNotification];
    for (const notice of notices) emit(notice, { sendId: roomId, arg });
  });
}

/** Sends a request to the host of the selected room. */
function sendToSelectedHost(op: string, args: unknown[], done: MusicDone): void {
  if (selected) connectTo(selected.host).request(op, args, done);
  else done(false, {});
}

/** Rejects a request for an invalid host or room, and notifies the user. */
function reject(done: MusicDone): void {
  emit("musicHostFault");
  done(false, {});
}

export function fetchHostRoomList(deviceId: string, deviceIp: string, done: MusicDone): void {
  const isKnown = typeof deviceId === "string" && typeof deviceIp === "string" && isIpAddress(deviceIp);
  if (isKnown) connectTo({ deviceId, deviceIp }).request("fetchHostRoomList", [deviceId, deviceIp], done);
  else reject(done);
}

/** Selects a room. Later requests are sent to its host, and its notices are forwarded. */
export function chooseRoomWithHostInfo(room: Fields, host: Fields, done: MusicDone): void {
  if (!isRecord(room) || !isRecord(host)) {
    reject(done);
    return;
  }
  const link = connectTo(host);
  selected = { room, host };
  link.request(CHOOSE, [room, host], done);
}

type Operation<Args extends unknown[]> = (...args: [...args: Args, done: MusicDone]) => void;

const operation =
  <Args extends unknown[]>(op: string): Operation<Args> =>
  (...args) =>
    sendToSelectedHost(op, args.slice(0, -1), args.at(-1) as MusicDone);

const aboutRoom =
  (op: string): Operation<[roomId: string]> =>
  (roomId, done) =>
    typeof roomId === "string" ? sendToSelectedHost(op, [roomId], done) : reject(done);

type InRoom<Rest extends unknown[]> = [roomId: string, ...Rest];
type Paged = [id: string, page: number];

// Playback in a room.
export const fetchPlayingInfo = aboutRoom("fetchPlayingInfo");
export const fetchRoomStateInfo = aboutRoom("fetchRoomStateInfo");
export const switchRoomState = operation<[state: "open", roomId: string, deviceIp: string]>("switchRoomState");
export const switchToAux = operation<InRoom<[input: "0" | "1"]>>("switchToAux");
export const modifyPlayState = operation<InRoom<[change: "prev" | "next" | "pause" | "resume"]>>("modifyPlayState");
export const modifyCurrentPlayTime = operation<InRoom<[seconds: number]>>("modifyCurrentPlayTime");
export const modifyPlayMode = operation<InRoom<[mode: "normal" | "circle" | "shuffle" | "single"]>>("modifyPlayMode");
/** From 0 to 30. */
export const modifyRoomVolume = operation<InRoom<[volume: number]>>("modifyRoomVolume");

// The room's queue, and starting to play something.
export const fetchPlayingList = operation<InRoom<[page: number, size: number]>>("fetchPlayingList");
export const removePlayMediaListFromPlayList = operation<InRoom<[media: Fields[]]>>("removePlayMediaListFromPlayList");
export const addCloudMusicWithMusicList = operation<InRoom<[media: Fields[]]>>("addCloudMusicWithMusicList");
export const playCloudMusicWithMusicInfo = operation<InRoom<[media: Fields]>>("playCloudMusicWithMusicInfo");
export const playLocalMusicWithMusicList = operation<InRoom<[media: Fields]>>("playLocalMusicWithMusicList");
export const playCloudRadioWithRadioID = operation<InRoom<[radioId: string | number]>>("playCloudRadioWithRadioID");
export const playCloudNewsWithNewsList = operation<InRoom<[news: Fields]>>("playCloudNewsWithNewsList");
export const playCloudStoryWithStoryList = operation<InRoom<[episode: Fields]>>("playCloudStoryWithStoryList");

// The cloud's catalog. Pages count from 1, offsets from 0.
export const fetchCloudSourceTopList = operation<[all: ""]>("fetchCloudSourceTopList");
export const fetchCloudSourceTopListSong =
  operation<[id: string | number, date: string]>("fetchCloudSourceTopListSong");
export const fetchCloudSourceAllCategory = operation<[]>("fetchCloudSourceAllCategory");
export const fetchCloudSourceCategorySong =
  operation<[tagId: string | number, order: "time", page: number]>("fetchCloudSourceCategorySong");
export const fetchCloudSourceDissCategoryWithCompletion = operation<[]>("fetchCloudSourceDissCategoryWithCompletion");
export const fetchCloudSourceDiss = operation<[id: string, first: number, last: number]>("fetchCloudSourceDiss");
export const fetchCloudSourceDissSong = operation<[dissId: string]>("fetchCloudSourceDissSong");
export const fetchCloudSourceSingerList =
  operation<[page: number, kind: "all_all", letter: "all"]>("fetchCloudSourceSingerList");
export const fetchCloudSourceSingerSongList = operation<[singer: string, offset: number, size: number]>(
  "fetchCloudSourceSingerSongList",
);
export const fetchCloudSourceAlbumList =
  operation<[0, 0, 0, 0, 0, size: number, page: number]>("fetchCloudSourceAlbumList");
export const fetchCloudSourceAlbumSong = operation<[albumMid: string]>("fetchCloudSourceAlbumSong");
export const fetchCloudSourceRadio = operation<[]>("fetchCloudSourceRadio");
export const fetchCloudSourceNewSong = operation<[language: "nd"]>("fetchCloudSourceNewSong");
export const fetchStoryTellingCategory = operation<[]>("fetchStoryTellingCategory");
export const fetchStoryTelling = operation<Paged>("fetchStoryTelling");
export const fetchStoryTellingPlayList = operation<[...Paged, size: number]>("fetchStoryTellingPlayList");
export const fetchNewsCenterCategory = operation<[]>("fetchNewsCenterCategory");
export const fetchNewsCenterNewsList = operation<[...Paged, size: number]>("fetchNewsCenterNewsList");

// The host's own songs, and searches.
export const fetchLocalDiretory = operation<InRoom<[folder: "-1", offset: number, size: number]>>("fetchLocalDiretory");
export const fetchCloudSourceSearchSong = operation<[keyword: string, page: number]>("fetchCloudSourceSearchSong");
export const fetchCloudSourceSearchLyric = operation<[keyword: string, page: number]>("fetchCloudSourceSearchLyric");
export const fetchLocalMusicSearchList =
  operation<[keyword: string, offset: number, size: number]>("fetchLocalMusicSearchList");
