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
  onTurn(index: number): void;
}

/** Minimum number of lines in a loop: a hard flick must not reach the end. */
const MIN_LINES = 300;
/** The wheel has stopped after this time without a scroll event (ms). */
const SCROLL_END_DELAY_MS = 80;
const STEPS: Record<string, number> = { ArrowUp: 1, ArrowDown: -1, PageUp: 5, PageDown: -5 };

/** A column of `Wheels`, which the browser scrolls. */
export function Wheel({ label, items, at, loop = false, line = 44, onTurn }: WheelProps) {
  const box = useRef<HTMLDivElement>(null);
  const isHeld = useRef(false);
  /** Whether the user is turning the wheel, or it is still moving after that. */
  const isTurning = useRef(false);
  /** The `scrollTop` to which the wheel scrolls automatically. */
  const targetTop = useRef<number>(undefined);
  const moves = useRef(0);
  const [, rerender] = useReducer((times: number) => times + 1, 0);
  /** Key of the list element: only a new element reliably stops a wheel that is still moving. */
  const [list, replaceList] = useReducer((lists: number) => lists + 1, 0);
  const previousList = useRef<Element>(null);
  const count = items.length;
  const rounds = loop ? Math.ceil(MIN_LINES / count) : 1;
  const middle = Math.floor(rounds / 2) * count;

  const choose = (index: number) => {
    moves.current++;
    isTurning.current = false;
    // Another wheel may stop in the same frame: its `onTurn` must already include this turn.
    flushSync(() => {
      if (index !== at) onTurn(index);
      rerender();
    });
  };
  const onStop = () => choose(Math.round(box.current!.scrollTop / line) % count);
  // The component may have rendered again since the wheel started to move.
  const latestOnStop = useRef(onStop);
  latestOnStop.current = onStop;

  const waitForStop = () => {
    isTurning.current = true;
    const move = ++moves.current;
    const stopUnlessMoved = () => {
      if (move === moves.current && !isHeld.current) latestOnStop.current();
    };
    // Waits for the next frame, which first fires the last scroll event, however busy the page is.
    setTimeout(() => requestAnimationFrame(stopUnlessMoved), SCROLL_END_DELAY_MS);
  };
  const setHeld = (now: boolean) => () => {
    isHeld.current = now;
    targetTop.current = undefined;
    waitForStop();
  };
  const onScroll = () => {
    if (targetTop.current === undefined) waitForStop();
    else if (Math.abs(box.current!.scrollTop - targetTop.current) < 1) targetTop.current = undefined;
  };

  useEffect(() => {
    // A tap on a button while the wheel is still moving refers to the line that is visible now.
    const stop = ({ target }: PointerEvent) => {
      if (!isTurning.current || (target as Element).closest(".wheels")) return;
      isHeld.current = false;
      replaceList();
      latestOnStop.current();
    };
    // Enter also refers to the visible line. The sheet handles the key after this listener.
    const read = ({ key }: globalThis.KeyboardEvent) => {
      if (key === "Enter" && isTurning.current) latestOnStop.current();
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
    if (isTurning.current) return;
    const lines = box.current!;
    const isNew = previousList.current !== lines;
    previousList.current = lines;
    const index = Math.round(lines.scrollTop / line);
    const shownIndex = index % count;
    // Jumps to the same line near the middle of the loop. It looks the same, so the user doesn't notice.
    if (index !== middle + shownIndex) lines.scrollTo({ top: (middle + shownIndex) * line, behavior: "instant" });
    const distance = at - shownIndex;
    const round = loop && Math.abs(distance) > count / 2 ? Math.sign(distance) * count : 0;
    const top = (middle + at - round) * line;
    if ((top === targetTop.current && !isNew) || Math.abs(lines.scrollTop - top) < 1) return;
    targetTop.current = top;
    lines.scrollTo({ top, behavior: isNew ? "instant" : "auto" });
  });

  const press = (event: KeyboardEvent) => {
    const step = STEPS[event.key];
    if (!step) return;
    event.preventDefault();
    const target = at + step;
    choose(loop ? (target + count) % count : Math.min(count - 1, Math.max(0, target)));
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
      onTouchStart={setHeld(true)}
      onTouchEnd={setHeld(false)}
      onTouchCancel={setHeld(false)}
      onWheel={setHeld(false)}
      onScroll={onScroll}
      onKeyDown={press}
    >
      {Array.from({ length: rounds * count }, (_, index) => (
        <div key={index} aria-hidden onClick={() => choose(index % count)}>
          {items[index % count]}
        </div>
      ))}
    </div>
  );
}
