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

/** Sources whose songs can be played, also by scenes. */
export const PLAYABLE = Object.keys(PLAYERS);

/** Plays a song in a room. Songs of unknown sources are ignored. */
export const playSong = (roomId: string, media: Fields, mediaSrc: string | undefined, done: MusicDone): void =>
  PLAYERS[mediaSrc ?? ""]?.(roomId, media, done);
