import { describeSong, type MusicMedia } from "#app/pages/music/songs/describeSong";
import { Cover } from "./Cover";

/** Cover, title and singer of the current song. */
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
