import type { Fields } from "#app/base/records";
import {
  type MusicDone,
  playCloudMusicWithMusicInfo,
  playLocalMusicWithMusicList,
} from "#app/platform/BackgroundMusicModule";

const PLAYERS: Record<string, typeof playCloudMusicWithMusicInfo> = {
  cloudMusic: playCloudMusicWithMusicInfo,
  localMusic: playLocalMusicWithMusicList,
};

/** The sources whose songs can be played; scenes play the same. */
export const PLAYABLE = Object.keys(PLAYERS);

/** Has a room play a song from where the host finds it. A song from elsewhere isn't played. */
export const playSong = (roomId: string, media: Fields, mediaSrc: string | undefined, done: MusicDone): void =>
  PLAYERS[mediaSrc ?? ""]?.(roomId, media, done);
