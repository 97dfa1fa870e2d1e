import { appText } from "#app/translation/appText";
import { usePress } from "../hooks/usePress";
import "./PeriodRow.css";

interface PeriodRowProps {
  /** Start and end of the period. */
  title: string;
  /** The value during the period, or when it repeats. */
  note: string;
  /** Highlights the note, because something is on. */
  isLive?: boolean;
  change(): void;
  /** Called by 移除 or a long press. */
  remove(): void;
}

/** A row in a list of periods. */
export const PeriodRow = ({ title, note, isLive = false, change, remove }: PeriodRowProps) => (
  <div className="slot">
    <button type="button" {...usePress(change, remove)}>
      <b>{title}</b>
      <span className={isLive ? "live" : undefined}>{note}</span>
    </button>
    <button type="button" aria-label={`${appText("移除")} ${title}`} onClick={remove}>
      {appText("移除")}
    </button>
  </div>
);
