import type { Fields } from "#app/base/records";
import {
  type MusicDone,
  playCloudMusicWithMusicInfo,
  playCloudNewsWithNewsList,
  playCloudRadioWithRadioID,
  playCloudStoryWithStoryList,
  playLocalMusicWithMusicList,
} from "#app/platform/BackgroundMusicModule";

/** How a sort of entries begins to play in a room. */
export interface MusicPlay {
  send(roomId: string, entry: Fields, done: MusicDone): void;
  /** When the player opens: once it plays, or with the tap, whatever comes of it. Otherwise a toast says that it plays. */
  player?: "after" | "before";
  /** Entries with a source can be added to the songs for scenes; those of the cloud also to what the room plays. */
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
