import { recordsIn } from "#app/base/parseJson";
import type { FoundSongs } from "#app/pages/music/songs/MusicSearchResultModal";
import {
  fetchCloudSourceSearchLyric,
  fetchCloudSourceSearchSong,
  fetchLocalMusicSearchList,
} from "#app/platform/BackgroundMusicModule";

/** Searches all sources sequentially. `done` gets `undefined` if the host doesn't reply about its own songs. */
export function searchMusic(keyword: string, done: (found: FoundSongs[] | undefined) => void): void {
  fetchCloudSourceSearchSong(keyword, 1, (_, { list: songs }) =>
    fetchCloudSourceSearchLyric(keyword, 1, (_, { list: words }) =>
      fetchLocalMusicSearchList(keyword, 0, 10, (_, { mediaList }) =>
        done(
          Array.isArray(mediaList)
            ? [
                { key: 0, sectionName: "云音乐搜索", isShow: "open", data: recordsIn(songs) },
                { key: 1, sectionName: "歌词搜索", isShow: "close", data: recordsIn(words) },
                { key: 2, sectionName: "本地音乐搜索", isShow: "close", data: recordsIn(mediaList) },
              ]
            : undefined,
        ),
      ),
    ),
  );
}
