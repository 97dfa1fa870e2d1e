import { useState } from "react";
import { Picture } from "../../../widgets/controls/Picture";
import { describeSong, type MusicMedia } from "../songs/describeSong";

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
