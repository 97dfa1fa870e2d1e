import { type KeyboardEvent, useEffect, useLayoutEffect, useReducer, useRef } from "react";
import { flushSync } from "react-dom";

interface WheelProps {
  /** What it sets, for who can't see it. */
  label: string;
  items: readonly string[];
  /** The place of the chosen one. The wheel goes back to it when its owner refuses a turn. */
  at: number;
  /** The last is followed by the first. */
  loop?: boolean;
  /** Height of a line, as in the stylesheet. */
  line?: number;
  /** A turn is told once, when the wheel has come to rest. */
  onTurn(place: number): void;
}

/** So many lines lie ready in a loop: a hard flick must not reach their end. */
const LINES = 300;
/** Milliseconds without a movement: the wheel has come to rest. */
const REST = 80;
const STEPS: Record<string, number> = { ArrowUp: 1, ArrowDown: -1, PageUp: 5, PageDown: -5 };

/** One column of `Wheels`. The browser does the scrolling. */
export function Wheel({ label, items, at, loop = false, line = 44, onTurn }: WheelProps) {
  const box = useRef<HTMLDivElement>(null);
  const held = useRef(false);
  /** A finger turns it, or has just done so. */
  const turning = useRef(false);
  /** Where it goes by itself. */
  const goal = useRef<number>(undefined);
  const moves = useRef(0);
  const [, redraw] = useReducer((times: number) => times + 1, 0);
  /** Nothing else ends a swing for certain: the list that still swings gives way to a new one. */
  const [list, renew] = useReducer((lists: number) => lists + 1, 0);
  const placed = useRef<Element>(null);
  const count = items.length;
  const rounds = loop ? Math.ceil(LINES / count) : 1;
  const middle = Math.floor(rounds / 2) * count;

  const choose = (place: number) => {
    moves.current++;
    turning.current = false;
    // Another wheel may come to rest in the same frame: its turn has to find this one done.
    flushSync(() => {
      if (place !== at) onTurn(place);
      redraw();
    });
  };
  const rest = () => choose(Math.round(box.current!.scrollTop / line) % count);
  // The page may have been drawn again since the wheel was set going.
  const newestRest = useRef(rest);
  newestRest.current = rest;

  const settle = () => {
    turning.current = true;
    const move = ++moves.current;
    const ask = () => {
      if (move === moves.current && !held.current) newestRest.current();
    };
    // However busy the page is, a frame tells of the last scrolling before it asks.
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
    // Who taps a button while the wheel still runs out means what it shows.
    const stop = ({ target }: PointerEvent) => {
      if (!turning.current || (target as Element).closest(".wheels")) return;
      held.current = false;
      renew();
      newestRest.current();
    };
    // So does who confirms by the return key, which the sheet hears after this.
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
    // The same line in the middle round looks alike: nobody sees this step.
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
