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
export interface MusicPlay {
  send(roomId: string, entry: Fields, done: MusicDone): void;
  /**
   * When the player opens: after the music has started, or immediately, without waiting for the result. By default it
   * doesn't open, and a toast confirms the start.
   */
  player?: "after" | "before";
  /** Entries with a source can be added to the songs for scenes; those of the cloud also to the room's queue. */
  source?: "cloudMusic" | "localMusic";
}

export const songPlay: MusicPlay = { send: playCloudMusicWithMusicInfo, player: "after", source: "cloudMusic" };
export const localPlay: MusicPlay = { send: playLocalMusicWithMusicList, player: "before", source: "localMusic" };
export const stationPlay: MusicPlay = {
  send: (roomId, { radioId }, done) => playCloudRadioWithRadioID(roomId, radioId, done),
  player: "after",
};
export const episodePlay: MusicPlay = { send: playCloudStoryWithStoryList };
export const newsPlay: MusicPlay = { send: playCloudNewsWithNewsList };
