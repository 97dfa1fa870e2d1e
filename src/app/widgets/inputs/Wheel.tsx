import { type KeyboardEvent, useEffect, useLayoutEffect, useReducer, useRef } from "react";
import { flushSync } from "react-dom";

interface WheelProps {
  /** Label for screen readers. */
  label: string;
  items: readonly string[];
  /** Index of the selected item. If the parent rejects a turn, the wheel returns to this item. */
  at: number;
  /** Whether the first item follows the last. */
  loop?: boolean;
  /** Height of a line (px), as in the stylesheet. */
  line?: number;
  /** Called once per turn, when the wheel has stopped. */
  onTurn(place: number): void;
}

/** Minimum number of lines in a loop: a hard flick must not reach the end. */
const LINES = 300;
/** The wheel has stopped after this time without a scroll event (ms). */
const REST = 80;
const STEPS: Record<string, number> = { ArrowUp: 1, ArrowDown: -1, PageUp: 5, PageDown: -5 };

/** One column of `Wheels`, which the browser scrolls. */
export function Wheel({ label, items, at, loop = false, line = 44, onTurn }: WheelProps) {
  const box = useRef<HTMLDivElement>(null);
  const held = useRef(false);
  /** Whether the user is turning the wheel, or it is still moving after that. */
  const turning = useRef(false);
  /** The `scrollTop` to which the wheel scrolls automatically. */
  const goal = useRef<number>(undefined);
  const moves = useRef(0);
  const [, redraw] = useReducer((times: number) => times + 1, 0);
  /** Key of the list element: only a new element reliably stops a wheel that is still moving. */
  const [list, renew] = useReducer((lists: number) => lists + 1, 0);
  const placed = useRef<Element>(null);
  const count = items.length;
  const rounds = loop ? Math.ceil(LINES / count) : 1;
  const middle = Math.floor(rounds / 2) * count;

  const choose = (place: number) => {
    moves.current++;
    turning.current = false;
    // Another wheel may stop in the same frame: its `onTurn` must already include this turn.
    flushSync(() => {
      if (place !== at) onTurn(place);
      redraw();
    });
  };
  const rest = () => choose(Math.round(box.current!.scrollTop / line) % count);
  // The component may have rendered again since the wheel started to move.
  const newestRest = useRef(rest);
  newestRest.current = rest;

  const settle = () => {
    turning.current = true;
    const move = ++moves.current;
    const ask = () => {
      if (move === moves.current && !held.current) newestRest.current();
    };
    // Waits for the next frame, which first fires the last scroll event, however busy the page is.
    setTimeout(() => requestAnimationFrame(ask), REST);
  };
  const hold = (now: boolean) => () => {
    held.current = now;
    goal.current = undefined;
    settle();
  };
  const follow = () => {
    if (goal.current === undefined) settle();
    else if (Math.abs(box.current!.scrollTop - goal.current) < 1) goal.current = undefined;
  };

  useEffect(() => {
    // A tap on a button while the wheel is still moving refers to the line that is visible now.
    const stop = ({ target }: PointerEvent) => {
      if (!turning.current || (target as Element).closest(".wheels")) return;
      held.current = false;
      renew();
      newestRest.current();
    };
    // The same is true for Enter. The sheet handles the key after this listener.
    const read = ({ key }: globalThis.KeyboardEvent) => {
      if (key === "Enter" && turning.current) newestRest.current();
    };
    addEventListener("pointerdown", stop, true);
    addEventListener("keydown", read, true);
    return () => {
      removeEventListener("pointerdown", stop, true);
      removeEventListener("keydown", read, true);
      moves.current++;
    };
  }, []);
  useLayoutEffect(() => {
    if (turning.current) return;
    const lines = box.current!;
    const isNew = placed.current !== lines;
    placed.current = lines;
    const place = Math.round(lines.scrollTop / line);
    const shown = place % count;
    // Jumps to the same line near the middle of the loop. It looks the same, so the user doesn't notice.
    if (place !== middle + shown) lines.scrollTo({ top: (middle + shown) * line, behavior: "instant" });
    const way = at - shown;
    const round = loop && Math.abs(way) > count / 2 ? Math.sign(way) * count : 0;
    const top = (middle + at - round) * line;
    if ((top === goal.current && !isNew) || Math.abs(lines.scrollTop - top) < 1) return;
    goal.current = top;
    lines.scrollTo({ top, behavior: isNew ? "instant" : "auto" });
  });

  const press = (event: KeyboardEvent) => {
    const step = STEPS[event.key];
    if (!step) return;
    event.preventDefault();
    const next = at + step;
    choose(loop ? (next + count) % count : Math.min(count - 1, Math.max(0, next)));
  };
  return (
    <div
      key={list}
      className="wheel"
      ref={box}
      role="spinbutton"
      tabIndex={0}
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={count - 1}
      aria-valuenow={at}
      aria-valuetext={items[at]}
      onTouchStart={hold(true)}
      onTouchEnd={hold(false)}
      onTouchCancel={hold(false)}
      onWheel={hold(false)}
      onScroll={follow}
      onKeyDown={press}
    >
      {Array.from({ length: rounds * count }, (_, place) => (
        <div key={place} aria-hidden onClick={() => choose(place % count)}>
          {items[place % count]}
        </div>
      ))}
    </div>
  );
}
