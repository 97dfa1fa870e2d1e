import { type ReactElement, type ReactNode, startTransition, useEffect, useRef, useState } from "react";
import { windowSize } from "#app/platform/phone";

/** Cards that come and go together. Even, since two stand in a row. */
const BLOCK = 20;
/** As many blocks are always there, the first at once; only what lies further down comes and goes. */
const STAYING = 3;
const MARGIN = 5;

/** Where two cards fill the window. */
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
        // Without a size the screen is only covered.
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

/** Cards of this width, two a row. Of a long list only the part around the window is painted. */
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
