import { memo, type ReactNode, type Ref, useEffect, useImperativeHandle, useMemo, useRef, useState } from "react";

/** Rows that come and go together. */
const BLOCK = 8;
/** How far beyond the window rows are drawn. */
const MARGIN = 600;

export interface LongListHandle {
  scrollTo(place: number): void;
}

interface LongListProps<T> {
  items: readonly T[];
  heightOf(item: T): number;
  /** The same function at every paint, or all rows are painted each time. */
  row(item: T, place: number): ReactNode;
  className?: string;
  ref?: Ref<LongListHandle>;
}

interface BlockProps<T> extends Pick<LongListProps<T>, "items" | "row"> {
  first: number;
  top: number;
}

function PlainBlock<T>({ items, row, first, top }: BlockProps<T>) {
  const own = items.slice(first, first + BLOCK);
  return (
    <div className="block" style={{ top }}>
      {own.map((item, place) => row(item, first + place))}
    </div>
  );
}
const Block = memo(PlainBlock) as typeof PlainBlock;

/** Scrolls through rows of known heights, of which only those around the window are drawn. */
export function LongList<T>({ items, heightOf, row, className = "", ref }: LongListProps<T>) {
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
    const last = to < 0 ? items.length : to;
    return [Math.floor(from / BLOCK), Math.ceil(last / BLOCK)] as const;
  };
  const [, repaint] = useState("");
  const look = () => repaint(blocksAround().join());
  useImperativeHandle(ref, () => ({ scrollTo: (place) => box.current?.scrollTo({ top: tops[place] }) }));
  // The first paint doesn't know the window's height, nor does one after the phone was turned.
  // biome-ignore lint/correctness/useExhaustiveDependencies: `look` measures anew whenever it runs
  useEffect(() => {
    look();
    addEventListener("resize", look);
    return () => removeEventListener("resize", look);
  }, []);
  const [from, to] = blocksAround();
  const firsts = Array.from({ length: Math.max(to - from, 0) }, (_, place) => (from + place) * BLOCK);
  return (
    <div className={`long ${className}`} ref={box} onScroll={look}>
      <div style={{ height: tops.at(-1) }}>
        {firsts.map((first) =>
          first < items.length ? <Block key={first} items={items} row={row} first={first} top={tops[first]!} /> : null,
        )}
      </div>
    </div>
  );
}
