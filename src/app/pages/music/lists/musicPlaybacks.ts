import type { Fields } from "#app/base/records";
import {
  type MusicDone,
  playCloudMusicWithMusicInfo,
  playCloudNewsWithNewsList,
  playCloudRadioWithRadioID,
  playCloudStoryWithStoryList,
  playLocalMusicWithMusicList,
} from "#app/platform/BackgroundMusicModule";

/** How a type of entries is played in a room. */
export interface MusicPlayback {
  send(roomId: string, entry: Fields, done: MusicDone): void;
  /**
   * When the player opens: after the music has started, or immediately, without waiting for the result. By default it
   * doesn't open, and a toast confirms the start.
   */
  player?: "after" | "before";
  /** Entries with a source can be added to the songs for scenes; those of the cloud also to the room's queue. */
  source?: "cloudMusic" | "localMusic";
}

export const songPlayback: MusicPlayback = { send: playCloudMusicWithMusicInfo, player: "after", source: "cloudMusic" };
export const localPlayback: MusicPlayback = {
  send: playLocalMusicWithMusicList,
  player: "before",
  source: "localMusic",
};
export const stationPlayback: MusicPlayback = {
  send: (roomId, { radioId }, done) => playCloudRadioWithRadioID(roomId, radioId, done),
  player: "after",
};
export const episodePlayback: MusicPlayback = { send: playCloudStoryWithStoryList };
export const newsPlayback: MusicPlayback = { send: playCloudNewsWithNewsList };
