import { type ReactElement, type ReactNode, startTransition, useEffect, useRef, useState } from "react";
import { windowSize } from "#app/platform/phone";

/** Cards per block. A block is mounted and unmounted as a whole. Even, because a row has two cards. */
const BLOCK = 20;
/**
 * Number of blocks that always stay mounted, the first one immediately. Later ones are mounted only near the window.
 */
const STAYING = 3;
const MARGIN = 5;

/** Width (px) at which two cards fill the window. */
export const cardWidth = () => (windowSize().width - 25) / 2 - 1;

function Block({ height, place, children }: { height: number; place: number; children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const [near, setNear] = useState(place === 0);
  useEffect(() => {
    const own = box.current;
    if (place < STAYING || !own) {
      startTransition(() => setNear(true));
      return;
    }
    const watcher = new IntersectionObserver(
      ([entry]) => {
        // An element without a size isn't scrolled away: another screen covers the list.
        if (entry?.boundingClientRect.height) setNear(entry.isIntersecting);
      },
      { root: own.closest(".scroll"), rootMargin: "800px 0px" },
    );
    watcher.observe(own);
    return () => watcher.disconnect();
  }, [place]);
  return (
    <div ref={box} className="cards" style={{ height, contain: "size layout" }}>
      {near && children}
    </div>
  );
}

/** Virtualized grid of cards of this width, two per row: renders only the part of a long list around the window. */
export function CardGrid({ width, children }: { width: number; children: ReactElement[] }) {
  const blocks = Array.from({ length: Math.ceil(children.length / BLOCK) }, (_, block) =>
    children.slice(block * BLOCK, (block + 1) * BLOCK),
  );
  return blocks.map((cards, place) => (
    <Block key={place} height={Math.ceil(cards.length / 2) * (width / 2 + MARGIN)} place={place}>
      {cards}
    </Block>
  ));
}
