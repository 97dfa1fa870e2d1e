import { useState } from "react";
import { describeSong, type MusicMedia } from "#app/pages/music/songs/describeSong";
import { Picture } from "#app/widgets/controls/Picture";

/** The picture of a song, or the app's own where there is none to be had. */
export function Cover({ media }: { media: MusicMedia | undefined }) {
  const { cover } = describeSong(media);
  const [missing, setMissing] = useState<string>();
  return (
    <span className="cover">
      {cover && cover !== missing ? (
        <img src={cover} alt="" draggable={false} onError={() => setMissing(cover)} />
      ) : (
        <Picture name="song" />
      )}
    </span>
  );
}
