import type { ReactNode } from "react";
import { ImageFrame } from "#app/widgets/controls/ImageFrame";
import { durationText } from "./durationText";

interface Clip {
  id: string;
  picture: ReactNode;
  /** What it is called, for who can't see its picture too. */
  title: string;
  /** In seconds. */
  length?: number;
}

interface ClipsProps {
  clips: Clip[];
  /** Pictures alone, three in a row. */
  isAlbum?: boolean;
  chosen: string | undefined;
  choose(id: string): void;
}

/** Recordings or pictures to choose from. */
export const Clips = ({ clips, isAlbum = false, chosen, choose }: ClipsProps) => (
  <div className={isAlbum ? "clips album" : "clips"}>
    {clips.map(({ id, picture, title, length }) => (
      <button
        type="button"
        key={id}
        className={id === chosen ? "sel" : undefined}
        aria-pressed={id === chosen}
        aria-label={title}
        onClick={() => choose(id)}
      >
        <ImageFrame>{picture}</ImageFrame>
        {length !== undefined && <small>{durationText(length)}</small>}
        {!isAlbum && title}
      </button>
    ))}
  </div>
);
