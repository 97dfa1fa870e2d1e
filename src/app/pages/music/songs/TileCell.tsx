import { ImageFrame } from "#app/widgets/controls/ImageFrame";
import "./songs.css";

interface TileCellProps {
  title: string;
  picurl?: string;
  cellClick(): void;
}

/** A playlist, an album or a station. In a `.squares` they lie two in a row. */
export const TileCell = ({ title, picurl, cellClick }: TileCellProps) => (
  <button type="button" className="musictile" onClick={cellClick}>
    <ImageFrame address={picurl} />
    <span className="words">{title}</span>
  </button>
);
