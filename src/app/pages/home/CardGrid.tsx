import { type ReactElement, type ReactNode, useEffect, useRef, useState } from "react";

/** Cards that come and go together. Even, since two stand in a row. */
const BLOCK = 20;
/** As many blocks are always there; only what lies further down comes and goes. */
const STAYING = 3;
const MARGIN = 5;

function Block({ height, stays, children }: { height: number; stays: boolean; children: ReactNode }) {
  const place = useRef<HTMLDivElement>(null);
  const [near, setNear] = useState(false);
  useEffect(() => {
    const own = place.current;
    if (stays || !own) return;
    const watcher = new IntersectionObserver(
      ([entry]) => {
        // Without a size the screen is only covered.
        if (entry?.boundingClientRect.height) setNear(entry.isIntersecting);
      },
      { root: own.closest(".scroll"), rootMargin: "800px 0px" },
    );
    watcher.observe(own);
    return () => watcher.disconnect();
  }, [stays]);
  return (
    <div ref={place} className="cards" style={{ height }}>
      {(stays || near) && children}
    </div>
  );
}

/** Cards of this width, two a row. Of a long list only the part around the window is painted. */
export function CardGrid({ width, children }: { width: number; children: ReactElement[] }) {
  const blocks = Array.from({ length: Math.ceil(children.length / BLOCK) }, (_, block) =>
    children.slice(block * BLOCK, (block + 1) * BLOCK),
  );
  return blocks.map((cards, place) => (
    <Block key={place} height={Math.ceil(cards.length / 2) * (width / 2 + MARGIN)} stays={place < STAYING}>
      {cards}
    </Block>
  ));
}
