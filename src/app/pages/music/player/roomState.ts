import { asString } from "#app/base/asString";
import { EmittertType } from "#app/base/EmittertType";
import type { EventName } from "#app/base/events";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { currentMediaIn, describeSong, type MusicMedia } from "#app/pages/music/songs/describeSong";

/** State of the player in a room. */
export interface RoomState {
  media?: MusicMedia;
  mediaSrc?: string;
  /** Position in the song (s). */
  playTime: number;
  playStat?: string;
  volume: number;
  playMode?: string;
}

export const UNKNOWN_ROOM_STATE: RoomState = { playTime: 0, playStat: "pause", volume: 1, playMode: "normal" };

/** States in which the song doesn't continue. It does in all others, including unknown ones. */
const PAUSED_STATES = ["pause", "stop", "", undefined];
/** Length (s) of media that don't report one. */
const DEFAULT_LENGTH = 300;

const toInteger = (value: unknown): number => Math.floor(Number(asString(value))) || 0;

export const isRunning = ({ playStat }: RoomState): boolean => !PAUSED_STATES.includes(playStat);

export const songLengthOf = ({ media }: RoomState): number => describeSong(media).seconds || DEFAULT_LENGTH;

/** Returns the state in a host's reply. */
export function stateFrom(arg: Fields): RoomState {
  const { playTime, playStat, volume, playMode } = arg;
  const media = currentMediaIn(arg);
  return {
    media,
    mediaSrc: media?.mediaSrc,
    playTime: toInteger(playTime),
    playStat,
    volume: toInteger(volume),
    playMode,
  };
}

/** Compares two songs by their second id (`mid`), if they have one. */
const isSame = (a: MusicMedia | undefined, b: MusicMedia | undefined): boolean =>
  b?.["mid"] === undefined ? sameId(a?.songId, b?.songId) : sameId(a?.["mid"], b["mid"]);

type NoticeHandler = (arg: Fields, state: RoomState) => Partial<RoomState>;

/** Returns the changes to the state for each notice of a host. */
const NOTICES = {
  [EmittertType.kPlayingMediaDidChangeNotification]: (arg, state) => {
    if (arg["roomStat"] === "inClosed") return { playStat: "" };
    const media = currentMediaIn(arg);
    return { media, mediaSrc: arg["mediaSrc"], playTime: isSame(state.media, media) ? state.playTime : 0 };
  },
  [EmittertType.kPlayStateDidChangeNotification]: ({ playStat }) => ({ playStat }),
  [EmittertType.kPlayTimeDidChangeNotification]: ({ playTime }) => ({ playTime: toInteger(playTime) }),
  [EmittertType.kPlayModeDidChangeNotification]: ({ playMode }) => ({ playMode }),
  [EmittertType.kVolumeDidChangeNotification]: ({ volume }) => ({ volume: toInteger(volume) }),
} satisfies Partial<Record<EventName, NoticeHandler>>;
export type NoticeName = keyof typeof NOTICES;

export const NOTICE_NAMES = Object.keys(NOTICES) as NoticeName[];

export const applyNotice = (state: RoomState, name: NoticeName, arg: Fields): RoomState => ({
  ...state,
  ...NOTICES[name](arg, state),
});

/** Returns the state one second later, because the host reports the position only now and then. */
export const advanceSecond = (state: RoomState): RoomState =>
  state.playTime < songLengthOf(state) ? { ...state, playTime: state.playTime + 1 } : state;

export const MODE_NAMES = { normal: "顺序播放", circle: "列表循环", shuffle: "随机播放", single: "单曲循环" };
type Mode = keyof typeof MODE_NAMES;
const MODES = Object.keys(MODE_NAMES) as Mode[];

/** Unknown modes are treated as the first one. */
export const playModeOf = ({ playMode }: RoomState): Mode => MODES.find((mode) => mode === playMode) ?? "normal";
export const nextMode = (mode: Mode): Mode => MODES[(MODES.indexOf(mode) + 1) % MODES.length]!;
