import { Fragment, memo, type ReactNode, type Ref, useImperativeHandle, useMemo, useRef, useState } from "react";
import { useOnMount } from "../hooks/useOnMount";
import "./VirtualizedList.css";

/** Rows that come and go together. */
const BLOCK = 4;
/** How far beyond the window rows are drawn, once the window itself has been painted. */
const MARGIN = 600;

export interface LongListHandle {
  scrollTo(place: number): void;
  /** Scrolls back to the row, if it begins above the window. */
  scrollBackTo(place: number): void;
}

interface LongListProps<T> {
  items: readonly T[];
  heightOf(item: T): number;
  /** The same function at every paint, or all rows are painted each time. */
  row(item: T, place: number): ReactNode;
  /** A heading whose style is sticky stays at the top edge while its rows pass. */
  isHeading?(item: T): boolean;
  ref?: Ref<LongListHandle>;
}

interface Span {
  first: number;
  end: number;
  isHeading: boolean;
  /** More rows of the same kind stand right above. */
  isMore: boolean;
}

/** Headings stand alone: what sticks must not lie in a block. */
function cut<T>(items: readonly T[], isHeading: (item: T) => boolean): Span[] {
  const spans: Span[] = [];
  items.forEach((item, place) => {
    const last = spans.at(-1);
    if (isHeading(item)) spans.push({ first: place, end: place + 1, isHeading: true, isMore: false });
    else if (last && !last.isHeading && place - last.first < BLOCK) last.end++;
    else spans.push({ first: place, end: place + 1, isHeading: false, isMore: last !== undefined && !last.isHeading });
  });
  return spans;
}

type BlockProps<T> = Pick<LongListProps<T>, "items" | "row"> & Omit<Span, "isHeading">;

function PlainBlock<T>({ items, row, first, end, isMore }: BlockProps<T>) {
  const rows = items.slice(first, end);
  // A sibling rule for the line between blocks would have the browser look through all rows whenever one leaves.
  return (
    <div className={isMore ? "block more" : "block"}>
      {rows.map((item, place) => (
        <Fragment key={place}>{row(item, first + place)}</Fragment>
      ))}
    </div>
  );
}
const Block = memo(PlainBlock) as typeof PlainBlock;

const never = () => false;

/** Scrolls through rows of known heights, of which only those around the window are drawn. */
export function VirtualizedList<T>({ items, heightOf, row, isHeading = never, ref }: LongListProps<T>) {
  const box = useRef<HTMLDivElement>(null);
  const margin = useRef(0);
  /** Where the rows begin among which the focus is, or last was. */
  const focused = useRef<number>(undefined);
  const spans = useMemo(() => cut(items, isHeading), [items, isHeading]);
  const tops = useMemo(() => {
    const sums = [0];
    for (const item of items) sums.push(sums.at(-1)! + heightOf(item));
    return sums;
  }, [items, heightOf]);
  const spansAround = () => {
    const { scrollTop = 0, clientHeight = 0 } = box.current ?? {};
    const from = spans.findLastIndex(({ first }) => tops[first]! <= scrollTop - margin.current);
    const to = spans.findIndex(
      ({ first }) => tops[first]! >= scrollTop + (clientHeight || innerHeight) + margin.current,
    );
    return [Math.max(from, 0), to < 0 ? spans.length : to] as const;
  };
  const [, repaint] = useState("");
  const look = () => repaint(spansAround().join());
  useImperativeHandle(ref, () => ({
    scrollTo: (place) => box.current?.scrollTo({ top: tops[place] }),
    scrollBackTo(place) {
      if (box.current && box.current.scrollTop > tops[place]!) box.current.scrollTop = tops[place]!;
    },
  }));
  // Neither the first paint nor the last one before the phone was turned knew the window's height.
  useOnMount(() => {
    const frame = requestAnimationFrame(() => {
      margin.current = MARGIN;
      look();
    });
    addEventListener("resize", look);
    return () => {
      cancelAnimationFrame(frame);
      removeEventListener("resize", look);
    };
  });

  const [from, to] = spansAround();
  // The heading of the first rows may lie further up, and anywhere the row from which the keyboard goes on.
  const heading = spans.slice(0, from + 1).findLast((span) => span.isHeading);
  const drawn = spans.filter(
    (span, place) => (place >= from && place < to) || span === heading || span.first === focused.current,
  );
  return (
    <div className="longlist" ref={box} onScroll={look}>
      <div style={{ height: tops.at(-1) }}>
        {drawn.map(({ isHeading, ...span }, place) => {
          const { first } = span;
          const gap = tops[first]! - tops[drawn[place - 1]?.end ?? 0]!;
          const hold = () => {
            focused.current = first;
          };
          return (
            <div className="span" key={first} onFocus={hold}>
              {gap > 0 && <div style={{ height: gap }} />}
              {isHeading ? row(items[first]!, first) : <Block items={items} row={row} {...span} />}
            </div>
          );
        })}
      </div>
    </div>
  );
}
