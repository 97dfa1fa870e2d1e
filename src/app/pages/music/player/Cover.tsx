import { useState } from "react";
import { describeSong, type MusicMedia } from "#app/pages/music/songs/describeSong";
import { Picture } from "#app/widgets/controls/Picture";

/** The cover of a song, or a default icon if there is none. */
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
