import { type ReactElement, type ReactNode, startTransition, useEffect, useRef, useState } from "react";
import { windowSize } from "#app/platform/phone";

/** Cards per block. A block is mounted and unmounted as a whole. Even, because a row has two cards. */
const CARDS_PER_BLOCK = 20;
/**
 * Number of blocks that always stay mounted, the first one immediately. Later ones are mounted only near the window.
 */
const MOUNTED_BLOCKS = 3;
const MARGIN = 5;

/** Width (px) at which two cards fill the window. */
export const cardWidth = () => (windowSize().width - 25) / 2 - 1;

function Block({ height, place, children }: { height: number; place: number; children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  const [isNear, setIsNear] = useState(place === 0);
  useEffect(() => {
    const element = box.current;
    if (place < MOUNTED_BLOCKS || !element) {
      startTransition(() => setIsNear(true));
      return;
    }
    const observer = new IntersectionObserver(
      ([entry]) => {
        // An element without a size isn't scrolled away: another screen covers the list.
        if (entry?.boundingClientRect.height) setIsNear(entry.isIntersecting);
      },
      { root: element.closest(".scroll"), rootMargin: "800px 0px" },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [place]);
  return (
    <div ref={box} className="cards" style={{ height, contain: "size layout" }}>
      {isNear && children}
    </div>
  );
}

/** Virtualized grid of cards of this width, two per row: renders only the part of a long list around the window. */
export function CardGrid({ width, children }: { width: number; children: ReactElement[] }) {
  const blocks = Array.from({ length: Math.ceil(children.length / CARDS_PER_BLOCK) }, (_, block) =>
    children.slice(block * CARDS_PER_BLOCK, (block + 1) * CARDS_PER_BLOCK),
  );
  return blocks.map((cards, index) => (
    <Block key={index} height={Math.ceil(cards.length / 2) * (width / 2 + MARGIN)} place={index}>
      {cards}
    </Block>
  ));
}
