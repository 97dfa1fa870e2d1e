import { describeSong, type MusicMedia } from "#app/pages/music/songs/describeSong";
import { Cover } from "./Cover";

/** What plays, in a line. */
export function NowPlaying({ media }: { media: MusicMedia | undefined }) {
  const { title, singer } = describeSong(media);
  return (
    <span className="nowplaying">
      <Cover media={media} />
      <span className="words">
        <b className="one">{title}</b>
        <small className="one">{singer}</small>
      </span>
    </span>
  );
}
