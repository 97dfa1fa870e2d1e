import { asString } from "#app/base/asString";
import { isRecord, parseJson, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { Storage } from "#app/model/Storage";
import { appText } from "#app/translation/appText";

/** A song that the user has saved for scenes and linkages. */
export interface SceneSongEntry extends Fields {
  /** The song's data from the music page. */
  media: Fields;
  /** Source of the song on the music host. Missing if the host didn't report it. */
  mediaSrc?: string;
}

const KEY = "backgroundMusicMediaList";

const songsIn = (text: string | undefined) =>
  recordsIn(parseJson(text)).filter((entry): entry is SceneSongEntry => isRecord(entry["media"]));

/** Returns a song's id. Ids are numbers or strings, of which only the number at the start matters. */
// biome-ignore lint/correctness/useParseIntRadix: some are written as 0x…
const numberOf = ({ media }: SceneSongEntry) => Number.parseInt(asString(media["songId"]));

export const singerOf = ({ singer }: Fields): string => asString((Array.isArray(singer) ? singer[0] : singer)?.name);

/** Returns the text for an empty list, which explains how to add songs. */
export const noSceneSongsText = (): string =>
  `${appText("暂无数据")}\n\n${appText("播放一首歌，点“添加到”，再选“情景模式”，它就会出现在这里")}`;

/** The saved songs. There is one list per phone, in the order in which the songs were added. */
export const sceneSongs = {
  read(done: (songs: SceneSongEntry[]) => void): void {
    Storage.get(KEY, (text) => done(songsIn(text)));
  },
  /** Adds a song, unless the list contains it already. Calls `done` with whether it was added. */
  add(entry: SceneSongEntry, done: (isNew: boolean) => void): void {
    let isNew = false;
    const change = (text: string | undefined) => {
      const songs = songsIn(text);
      isNew = !songs.some((song) => numberOf(song) === numberOf(entry));
      return isNew ? JSON.stringify([...songs, entry]) : text;
    };
    Storage.update(KEY, change, () => done(isNew));
  },
  /** Removes a song, and calls `done` with the remaining ones. */
  remove(entry: SceneSongEntry, done: (songs: SceneSongEntry[]) => void): void {
    const toDelete = JSON.stringify(entry);
    let remaining: SceneSongEntry[] = [];
    const change = (text: string | undefined) => {
      const songs = songsIn(text);
      const index = songs.findIndex((song) => JSON.stringify(song) === toDelete);
      remaining = index < 0 ? songs : songs.toSpliced(index, 1);
      return JSON.stringify(remaining);
    };
    Storage.update(KEY, change, () => done(remaining));
  },
};
