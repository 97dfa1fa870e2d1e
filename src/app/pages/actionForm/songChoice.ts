import type { SceneSongEntry } from "../../automation/sceneSongs";
import { isRecord } from "../../base/parseJson";
import type { Fields, HomeRecord } from "../../base/records";
import { sameId } from "../../base/sameId";
import { appText } from "../../translation/appText";

interface SongChoice {
  action: Fields | undefined;
  /** Absent until the phone has read them. */
  songs?: SceneSongEntry[];
  place?: number;
}

const isSong = (entry: unknown): entry is SceneSongEntry => isRecord(entry) && isRecord(entry["media"]);

/** Which song a room shall play. */
export const songChoice = {
  open: (action: Fields | undefined): SongChoice => ({ action }),
  /** A song that has left the list since it was chosen is still offered, first. */
  offer({ action }: SongChoice, songs: SceneSongEntry[]): SongChoice {
    const chosen = action?.["arg"];
    // A room that was only switched so far gets the first song; one without any action waits for a choice.
    if (!isSong(chosen)) return { action, songs, place: action && songs.length > 0 ? 0 : undefined };
    const { songId, songName } = chosen.media;
    const place = songs.findIndex(({ media }) => media["songName"] === songName && sameId(media["songId"], songId));
    return place < 0 ? { action, songs: [chosen, ...songs], place: 0 } : { action, songs, place };
  },
  result({ action, songs, place = -1 }: SongChoice, device: HomeRecord): Fields | string {
    const refusal = appText(action ? "请选择一首歌" : "请选择一个状态");
    const song = songs?.[place];
    return (song && device.attachInfo?.scene.jsonAccordAlert?.(song, device, place)) || refusal;
  },
};
