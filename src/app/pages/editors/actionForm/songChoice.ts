import type { SceneSongEntry } from "#app/automation/sceneSongs";
import { isRecord } from "#app/base/parseJson";
import type { Fields, HomeRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { appText } from "#app/translation/appText";

interface SongChoice {
  action: Fields | undefined;
  isPage: boolean;
  /** `undefined` while they are loading. */
  songs?: SceneSongEntry[];
  index?: number;
}

const isSong = (entry: unknown): entry is SceneSongEntry => isRecord(entry) && isRecord(entry["media"]);

/** The selection of the song that a music room plays. */
export const songChoice = {
  open: (action: Fields | undefined, _: HomeRecord, isPage: boolean): SongChoice => ({ action, isPage }),
  /** Adds the songs. If the selected one was removed from the list since, it is still offered, at the top. */
  offer(choice: SongChoice, songs: SceneSongEntry[]): SongChoice {
    const selected = choice.action?.["arg"];
    if (!isSong(selected)) return { ...choice, songs, index: choice.isPage || songs.length === 0 ? undefined : 0 };
    const { songId, songName } = selected.media;
    const index = songs.findIndex(({ media }) => media["songName"] === songName && sameId(media["songId"], songId));
    return index < 0 ? { ...choice, songs: [selected, ...songs], index: 0 } : { ...choice, songs, index };
  },
  result({ isPage, songs, index = -1 }: SongChoice, device: HomeRecord): Fields | string {
    const error = appText(isPage ? "请选择一个状态" : "请选择一首歌");
    const song = songs?.[index];
    return (song && device.attachInfo?.scene.jsonAccordAlert?.(song, device, index)) || error;
  },
};
