import type { ReactNode } from "react";
import { ImageFrame } from "#app/widgets/controls/ImageFrame";
import { durationText } from "./durationText";

interface Clip {
  id: string;
  picture: ReactNode;
  /** Title, also for screen readers. */
  title: string;
  /** Length (s). */
  length?: number;
}

interface ClipsProps {
  clips: Clip[];
  /** Shows only the images, three per row. */
  isAlbum?: boolean;
  selected: string | undefined;
  choose(id: string): void;
}

/** Grid of recordings or snapshots to select. */
export const Clips = ({ clips, isAlbum = false, selected, choose }: ClipsProps) => (
  <div className={isAlbum ? "clips album" : "clips"}>
    {clips.map(({ id, picture, title, length }) => (
      <button
        type="button"
        key={id}
        className={id === selected ? "sel" : undefined}
        aria-pressed={id === selected}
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
