import { Fragment, memo, type ReactNode, type Ref, useImperativeHandle, useMemo, useRef, useState } from "react";
import { useOnMount } from "../hooks/useOnMount";
import "./VirtualizedList.css";

/** Number of rows that are added and removed together. */
const BLOCK_SIZE = 4;
/** Rows are also rendered this far (px) outside the visible part, but only after the first paint. */
const OVERSCAN = 600;

export interface VirtualizedListHandle {
  scrollTo(index: number): void;
  /** Scrolls up to the row, if it starts above the visible part. */
  scrollBackTo(index: number): void;
}

interface LongListProps<T> {
  items: readonly T[];
  heightOf(item: T): number;
  /** Must be the same function on each render: otherwise all rows are rendered again. */
  row(item: T, index: number): ReactNode;
  /** Whether an item is a heading. If its style is sticky, it stays at the top edge while its rows scroll. */
  isHeading?(item: T): boolean;
  ref?: Ref<VirtualizedListHandle>;
}

interface Span {
  first: number;
  end: number;
  isHeading: boolean;
  /** Whether there are more rows directly above, without a heading in between. */
  isMore: boolean;
}

/** Splits the items into blocks of rows and single headings: a sticky element must not be inside a block. */
function splitIntoSpans<T>(items: readonly T[], isHeading: (item: T) => boolean): Span[] {
  const spans: Span[] = [];
  items.forEach((item, index) => {
    const last = spans.at(-1);
    if (isHeading(item)) spans.push({ first: index, end: index + 1, isHeading: true, isMore: false });
    else if (last && !last.isHeading && index - last.first < BLOCK_SIZE) last.end++;
    else spans.push({ first: index, end: index + 1, isHeading: false, isMore: last !== undefined && !last.isHeading });
  });
  return spans;
}

type BlockProps<T> = Pick<LongListProps<T>, "items" | "row"> & Omit<Span, "isHeading">;

function PlainBlock<T>({ items, row, first, end, isMore }: BlockProps<T>) {
  const rows = items.slice(first, end);
  // Not a sibling selector for the line between blocks: the browser would check all rows whenever one is removed.
  return (
    <div className={isMore ? "block more" : "block"}>
      {rows.map((item, index) => (
        <Fragment key={index}>{row(item, first + index)}</Fragment>
      ))}
    </div>
  );
}
const Block = memo(PlainBlock) as typeof PlainBlock;

const never = () => false;

/** A virtualized list: only renders the rows around the visible part. The height of each row must be known. */
export function VirtualizedList<T>({ items, heightOf, row, isHeading = never, ref }: LongListProps<T>) {
  const box = useRef<HTMLDivElement>(null);
  const margin = useRef(0);
  /** First index of the block that has the focus, or had it last. */
  const focused = useRef<number>(undefined);
  const spans = useMemo(() => splitIntoSpans(items, isHeading), [items, isHeading]);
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
  const [, rerender] = useState("");
  const update = () => rerender(spansAround().join());
  useImperativeHandle(ref, () => ({
    scrollTo: (index) => box.current?.scrollTo({ top: tops[index] }),
    scrollBackTo(index) {
      if (box.current && box.current.scrollTop > tops[index]!) box.current.scrollTop = tops[index]!;
    },
  }));
  // The height of the list is unknown on the first render, and changes when the phone is rotated.
  useOnMount(() => {
    const frame = requestAnimationFrame(() => {
      margin.current = OVERSCAN;
      update();
    });
    addEventListener("resize", update);
    return () => {
      cancelAnimationFrame(frame);
      removeEventListener("resize", update);
    };
  });

  const [from, to] = spansAround();
  // Also renders the heading of the first rows, which may be farther up, and the block with the focus.
  const heading = spans.slice(0, from + 1).findLast((span) => span.isHeading);
  const renderedSpans = spans.filter(
    (span, index) => (index >= from && index < to) || span === heading || span.first === focused.current,
  );
  return (
    <div className="longlist" ref={box} onScroll={update}>
      <div style={{ height: tops.at(-1) }}>
        {renderedSpans.map(({ isHeading, ...span }, index) => {
          const { first } = span;
          const gap = tops[first]! - tops[renderedSpans[index - 1]?.end ?? 0]!;
          const rememberFocus = () => {
            focused.current = first;
          };
          return (
            <div className="span" key={first} onFocus={rememberFocus}>
              {gap > 0 && <div style={{ height: gap }} />}
              {isHeading ? row(items[first]!, first) : <Block items={items} row={row} {...span} />}
            </div>
          );
        })}
      </div>
    </div>
  );
}
