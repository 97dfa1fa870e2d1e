import { appText } from "#app/translation/appText";
import { usePress } from "../hooks/usePress";
import "./PeriodRow.css";

interface SlotProps {
  /** From when to when. */
  title: string;
  /** What holds meanwhile, or when it repeats. */
  note: string;
  /** The note is lit: something is on. */
  isLive?: boolean;
  change(): void;
  /** 移除, or a long press. */
  remove(): void;
}

/** A period in a list of them. */
export const PeriodRow = ({ title, note, isLive = false, change, remove }: SlotProps) => (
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
