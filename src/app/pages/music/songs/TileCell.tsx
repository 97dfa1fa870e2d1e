import { ImageFrame } from "#app/widgets/controls/ImageFrame";
import "./songs.css";

interface TileCellProps {
  title: string;
  picurl?: string;
  cellClick(): void;
}

/** Tile of a playlist, an album or a station. A container with the class `squares` shows two per row. */
export const TileCell = ({ title, picurl, cellClick }: TileCellProps) => (
  <button type="button" className="musictile" onClick={cellClick}>
    <ImageFrame address={picurl} />
    <span className="words">{title}</span>
  </button>
);
