import { type KeyboardEvent, type ReactNode, useEffect, useRef } from "react";
import { appText } from "#app/translation/appText";
import { useLeaveGuard } from "../hooks/useLeaveGuard";
import "./CalendarSheet.css";

/** No calendar goes back beyond it. */
export const FIRST_YEAR = 1900;

/** What the calendars of days, months and years take alike. */
export interface CalendarProps {
  /** The chosen date, of the form that the calendar gives. */
  date: string;
  onPick(date: string): void;
  /** A tap beside the cells, or the back key. */
  leave(): void;
}

interface CalendarSheetProps extends Pick<CalendarProps, "leave"> {
  heading: ReactNode;
  /** Names of the columns; a page of days has seven, the others four without a name. */
  days?: readonly string[];
  cells: readonly string[];
  /** The place of the chosen cell. */
  chosen: number;
  /** From this place on nothing can be chosen. */
  end?: number;
  /** Free places before the first cell. */
  gap?: number;
  /** One page back or on. */
  turn(by: -1 | 1): void;
  onPick(place: number): void;
}

/** A finger that moves further than this along the page turns it. */
const SWIPE = 60;

/** Lies over the lower part of its page, which stays in use: a page of cells to choose one from. */
export function CalendarSheet({
  heading,
  days,
  cells,
  chosen,
  end = cells.length,
  gap = 0,
  turn,
  onPick,
  leave,
}: CalendarSheetProps) {
  useLeaveGuard(leave);
  const sheet = useRef<HTMLDivElement>(null);
  // It lies at the end of its page, of which only the beginning may show.
  useEffect(() => void sheet.current!.offsetParent?.scrollIntoView({ block: "end" }), []);
  const from = useRef(0);
  const across = days?.length ?? 4;
  const go = (event: KeyboardEvent<HTMLElement>) => {
    const step = { ArrowRight: 1, ArrowLeft: -1, ArrowDown: across, ArrowUp: -across }[event.key];
    const buttons = [...event.currentTarget.querySelectorAll("button")];
    const next = step && buttons[buttons.indexOf(event.target as HTMLButtonElement) + step];
    if (!next) return;
    event.preventDefault();
    next.focus();
  };
  const lookOf = (place: number) =>
    place === chosen ? "sel" : days && ((gap + place) % 7) % 6 === 0 ? "weekend" : undefined;
  return (
    <div
      className="calendar"
      ref={sheet}
      onClick={({ target, currentTarget }) => target === currentTarget && leave()}
      onTouchStart={({ touches }) => {
        from.current = touches[0]!.clientX;
      }}
      onTouchEnd={({ changedTouches }) => {
        const way = changedTouches[0]!.clientX - from.current;
        if (Math.abs(way) > SWIPE) turn(way < 0 ? 1 : -1);
      }}
    >
      <nav>
        <button type="button" aria-label={appText("上一页")} onClick={() => turn(-1)}>
          {"   <   "}
        </button>
        {heading}
        <button type="button" aria-label={appText("下一页")} onClick={() => turn(1)}>
          {"   >   "}
        </button>
      </nav>
      <div className={days ? "grid days" : "grid"} onKeyDown={go}>
        {days?.map((day) => (
          <small key={day}>{appText(day)}</small>
        ))}
        {cells.map((cell, place) => (
          <button
            type="button"
            key={cell}
            style={place ? undefined : { gridColumnStart: gap + 1 }}
            aria-pressed={place === chosen}
            disabled={place >= end}
            onClick={() => onPick(place)}
          >
            <span className={lookOf(place)}>{cell}</span>
          </button>
        ))}
      </div>
    </div>
  );
}
