import { asString } from "#app/base/asString";
import { isRecord, parseJson, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { Storage } from "#app/model/Storage";
import { appText } from "#app/translation/appText";

/** A song that people have set aside for scenes and linkages. */
export interface SceneSongEntry extends Fields {
  /** As the page that offered it had it. */
  media: Fields;
  /** Where the host finds it; absent where it didn't say. */
  mediaSrc?: string;
}

const KEY = "backgroundMusicMediaList";

const songsIn = (text: string | undefined) =>
  recordsIn(parseJson(text)).filter((entry): entry is SceneSongEntry => isRecord(entry["media"]));

/** Ids are numbers or texts, and count by the number that they begin with. */
// biome-ignore lint/correctness/useParseIntRadix: some are written as 0x…
const numberOf = ({ media }: SceneSongEntry) => Number.parseInt(asString(media["songId"]));

export const singerOf = ({ singer }: Fields): string => asString((Array.isArray(singer) ? singer[0] : singer)?.name);

/** Stands where the songs would be, and says how they come there. */
export const noSceneSongs = (): string =>
  `${appText("暂无数据")}\n\n${appText("播放一首歌，点“添加到”，再选“情景模式”，它就会出现在这里")}`;

/** One list for the whole phone, in the order in which the songs came. */
export const sceneSongs = {
  read(done: (songs: SceneSongEntry[]) => void): void {
    Storage.get(KEY, (text) => done(songsIn(text)));
  },
  /** Tells whether the song is new to the list. */
  add(entry: SceneSongEntry, done: (isNew: boolean) => void): void {
    let isNew = false;
    const change = (text: string | undefined) => {
      const songs = songsIn(text);
      isNew = !songs.some((song) => numberOf(song) === numberOf(entry));
      return isNew ? JSON.stringify([...songs, entry]) : text;
    };
    Storage.update(KEY, change, () => done(isNew));
  },
  /** Gives the songs that are left. */
  remove(entry: SceneSongEntry, done: (songs: SceneSongEntry[]) => void): void {
    const doomed = JSON.stringify(entry);
    let left: SceneSongEntry[] = [];
    const change = (text: string | undefined) => {
      const songs = songsIn(text);
      const place = songs.findIndex((song) => JSON.stringify(song) === doomed);
      left = place < 0 ? songs : songs.toSpliced(place, 1);
      return JSON.stringify(left);
    };
    Storage.update(KEY, change, () => done(left));
  },
};
