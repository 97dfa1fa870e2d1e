import {
  Fragment,
  memo,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from "react";

/** Rows that come and go together. */
const BLOCK = 4;
/** How far beyond the window rows are drawn. */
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
  /** Headings stay at the top edge (by the class "stays") for as long as their rows pass. */
  isHeading?(item: T): boolean;
  className?: string;
  ref?: Ref<LongListHandle>;
}

interface BlockProps<T> extends Pick<LongListProps<T>, "items" | "row"> {
  first: number;
  end: number;
}

function PlainBlock<T>({ items, row, first, end }: BlockProps<T>): ReactNode {
  return items.slice(first, end).map((item, place) => <Fragment key={place}>{row(item, first + place)}</Fragment>);
}
const Block = memo(PlainBlock) as typeof PlainBlock;

/** Scrolls through rows of known heights, of which only those around the window are drawn. */
export function LongList<T>({ items, heightOf, row, isHeading, className = "", ref }: LongListProps<T>) {
  const box = useRef<HTMLDivElement>(null);
  const tops = useMemo(() => {
    const sums = [0];
    for (const item of items) sums.push(sums.at(-1)! + heightOf(item));
    return sums;
  }, [items, heightOf]);
  const blocksAround = () => {
    const { scrollTop = 0, clientHeight = 0 } = box.current ?? {};
    const from = tops.findLastIndex((top) => top <= Math.max(scrollTop - MARGIN, 0));
    const to = tops.findIndex((top) => top >= scrollTop + (clientHeight || innerHeight) + MARGIN);
    return [Math.floor(from / BLOCK), Math.ceil((to < 0 ? items.length : to) / BLOCK)] as const;
  };
  const [, repaint] = useState("");
  const look = () => repaint(blocksAround().join());
  useImperativeHandle(ref, () => ({
    scrollTo: (place) => box.current?.scrollTo({ top: tops[place] }),
    scrollBackTo(place) {
      if (box.current && box.current.scrollTop > tops[place]!) box.current.scrollTop = tops[place]!;
    },
  }));
  // The first paint doesn't know the window's height, nor does one after the phone was turned.
  // biome-ignore lint/correctness/useExhaustiveDependencies: `look` measures anew whenever it runs
  useEffect(() => {
    look();
    addEventListener("resize", look);
    return () => removeEventListener("resize", look);
  }, []);

  const [from, to] = blocksAround();
  const first = from * BLOCK;
  // The heading of the first rows, when it lies further up.
  const heading = isHeading ? items.slice(0, first).findLastIndex(isHeading) : -1;
  const headed = heading >= 0 && !isHeading?.(items[first]!);
  const above = tops[first]! - (headed ? heightOf(items[heading]!) : 0);
  return (
    <div className={`longlist ${className}`} ref={box} onScroll={look}>
      <div style={{ height: tops.at(-1), paddingTop: above }}>
        {headed && <Fragment key={`heading ${heading}`}>{row(items[heading]!, heading)}</Fragment>}
        {Array.from({ length: Math.max(to - from, 0) }, (_, place) => {
          const begin = first + place * BLOCK;
          return <Block key={begin} items={items} row={row} first={begin} end={begin + BLOCK} />;
        })}
      </div>
    </div>
  );
}
