import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import "./songs.css";

interface SongCellProps {
  title: string;
  /** Second line, for most songs the singer. */
  chidTilte?: string;
  cellClick(): void;
  /** Opens the selection where to add the song. */
  imgClick?(): void;
  deleClick?(): void;
}

export const SongCell = ({ title, chidTilte, cellClick, imgClick, deleClick }: SongCellProps) => (
  <div className="song">
    {imgClick && (
      <button type="button" className="act" aria-label={`${appText("添加到")} ${title}`} onClick={imgClick}>
        <Picture name="music_add" />
      </button>
    )}
    <button type="button" className="what" onClick={cellClick}>
      <span className="one">{title}</span>
      {chidTilte && <small className="one">{chidTilte}</small>}
    </button>
    {deleClick && (
      <button type="button" className="act" aria-label={`${appText("删除")} ${title}`} onClick={deleClick}>
        <Picture name="common_delete" />
      </button>
    )}
  </div>
);
