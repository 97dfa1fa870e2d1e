import { type KeyboardEvent, type ReactNode, useEffect, useLayoutEffect, useRef } from "react";
import { appText } from "#app/translation/appText";
import { useLeaveGuard } from "../hooks/useLeaveGuard";
import "./CalendarSheet.css";

/** The first year of all calendars. */
export const FIRST_YEAR = 1900;

/** Props of the calendars for days, months and years. */
export interface CalendarProps {
  /** The selected date, in the format that `onPick` gets. */
  date: string;
  onPick(date: string): void;
  /** Called on a tap next to the cells and by the back key. */
  onClose(): void;
}

interface CalendarSheetProps extends Pick<CalendarProps, "onClose"> {
  heading: ReactNode;
  /** Names of the columns. The calendar of days has seven columns, the others have four without names. */
  days?: readonly string[];
  cells: readonly string[];
  /** Index of the selected cell, -1 if it isn't on this page. */
  selected: number;
  /** Number of empty cells before the first one. */
  gap?: number;
  /** Shows the previous or next page. */
  changePage(by: -1 | 1): void;
  onPick(index: number): void;
}

/** A horizontal swipe longer than this (px) changes the page. */
const SWIPE = 60;

/** A calendar page with cells to select one from. It covers the lower part of its page, which stays usable. */
export function CalendarSheet({
  heading,
  days,
  cells,
  selected,
  gap = 0,
  changePage,
  onPick,
  onClose,
}: CalendarSheetProps) {
  useLeaveGuard(onClose);
  const sheet = useRef<HTMLDivElement>(null);
  // Scrolls to the calendar, which is at the end of its page: only the start may be visible.
  useEffect(() => void sheet.current!.offsetParent?.scrollIntoView({ block: "end" }), []);
  // The focus of a keyboard moves to the selected cell, and at the end back to the button that has opened the calendar.
  useLayoutEffect(() => {
    const calendar = sheet.current!;
    const opener = document.activeElement as HTMLElement | null;
    if (opener?.matches("button:focus-visible"))
      calendar.querySelector<HTMLElement>("[aria-pressed=true]")?.focus({ preventScroll: true });
    return () => void (calendar.contains(document.activeElement) && opener?.focus({ preventScroll: true }));
  }, []);
  const startX = useRef(0);
  const across = days?.length ?? 4;
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const step = { ArrowRight: 1, ArrowLeft: -1, ArrowDown: across, ArrowUp: -across }[event.key];
    const buttons = [...event.currentTarget.querySelectorAll("button")];
    const target = step && buttons[buttons.indexOf(event.target as HTMLButtonElement) + step];
    if (!target) return;
    event.preventDefault();
    target.focus();
  };
  const classOf = (index: number) =>
    index === selected ? "sel" : days && ((gap + index) % 7) % 6 === 0 ? "weekend" : undefined;
  return (
    <div
      className="calendar"
      ref={sheet}
      onClick={({ target, currentTarget }) => target === currentTarget && onClose()}
      onTouchStart={({ touches }) => {
        startX.current = touches[0]!.clientX;
      }}
      onTouchEnd={({ changedTouches }) => {
        const distance = changedTouches[0]!.clientX - startX.current;
        if (Math.abs(distance) > SWIPE) changePage(distance < 0 ? 1 : -1);
      }}
    >
      <nav>
        <button type="button" aria-label={appText("上一页")} onClick={() => changePage(-1)}>
          {"   <   "}
        </button>
        {heading}
        <button type="button" aria-label={appText("下一页")} onClick={() => changePage(1)}>
          {"   >   "}
        </button>
      </nav>
      <div className={days ? "grid days" : "grid"} onKeyDown={onKeyDown}>
        {days?.map((day) => (
          <small key={day}>{appText(day)}</small>
        ))}
        {cells.map((cell, index) => (
          <button
            type="button"
            key={cell}
            style={index ? undefined : { gridColumnStart: gap + 1 }}
            aria-pressed={index === selected}
            onClick={() => onPick(index)}
          >
            <span className={classOf(index)}>{cell}</span>
          </button>
        ))}
      </div>
    </div>
  );
}
