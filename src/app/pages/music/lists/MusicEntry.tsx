import { asString } from "#app/base/asString";
import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { decodeBase64Content } from "#app/communication/music/decodeBase64Content";
import { describeSong } from "#app/pages/music/songs/describeSong";
import { SongCell } from "#app/pages/music/songs/SongCell";
import { TileCell } from "#app/pages/music/songs/TileCell";
import { ImageFrame } from "#app/widgets/controls/ImageFrame";
import { Picture } from "#app/widgets/controls/Picture";
import type { MusicList } from "./musicLists";

interface MusicEntryProps {
  kind: MusicList;
  entry: Fields;
  tap(): void;
  /** Asks where to add the entry. */
  add?: (() => void) | undefined;
}

const textIn = (entry: Fields, field: string | undefined) => asString(field && entry[field]);

/** An entry of a music list, in the style of that list. */
export function MusicEntry({ kind, entry, tap, add }: MusicEntryProps) {
  const name = textIn(entry, kind.name);
  const address = decodeBase64Content(textIn(entry, kind.picture));
  switch (kind.look) {
    case "songs": {
      const song = describeSong(entry);
      const detail = kind.detail ? textIn(entry, kind.detail) : song.singer;
      return (
        <SongCell
          title={kind.name ? name : song.title}
          chidTilte={kind.name ? undefined : detail}
          cellClick={tap}
          imgClick={add}
        />
      );
    }
    case "tiles":
      return <TileCell title={name} picurl={address} cellClick={tap} />;
    case "charts":
      return (
        <button type="button" className="charted" onClick={tap}>
          <ImageFrame address={address} />
          <span className="words">
            <b className="one">{name}</b>
            {recordsIn(entry["songList"])
              .slice(0, 3)
              .map(({ singer, song }, index) => (
                <span className="one" key={index}>{`${asString(singer)} - ${asString(song)}`}</span>
              ))}
          </span>
        </button>
      );
    case "rows":
      return (
        <button type="button" className="row" onClick={tap}>
          <ImageFrame address={address} />
          <span className="one">{name}</span>
          <Picture name="common_click_right" className="go" />
        </button>
      );
    default:
      return (
        <button type="button" className="label" onClick={tap}>
          {name}
        </button>
      );
  }
}
