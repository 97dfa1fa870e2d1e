import { type ReactElement, type ReactNode, useEffect, useRef, useState } from "react";
import { fullHeight, windowSize } from "#app/platform/phone";
import { useIsSettled } from "#app/widgets/hooks/useIsSettled";

/** Cards per block. A block is mounted and unmounted as a whole. Even, because a row has two cards. */
const CARDS_PER_BLOCK = 20;
/** Number of blocks that always stay mounted, the first one immediately. Later ones are mounted only near the window. */
const MOUNTED_BLOCKS = 4;
const MARGIN = 5;

/** Width (px) at which two cards fill the window. */
export const cardWidth = () => (windowSize().width - 25) / 2 - 1;

interface BlockProps {
  height: number;
  /** Whether the cards render. Defaults to whether the block is near the window. */
  isShown?: boolean;
  children: ReactNode;
}

function Block({ height, isShown, children }: BlockProps) {
  const box = useRef<HTMLDivElement>(null);
  const [isNear, setIsNear] = useState(false);
  useEffect(() => {
    const element = box.current;
    if (isShown !== undefined || !element) return;
    const observer = new IntersectionObserver(
      ([entry]) => {
        // An element without a size isn't scrolled away: another screen covers the list.
        if (entry?.boundingClientRect.height) setIsNear(entry.isIntersecting);
      },
      { root: element.closest(".scroll"), rootMargin: "800px 0px" },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [isShown]);
  return (
    <div ref={box} className="cards" style={{ height, contain: "size layout" }}>
      {(isShown ?? isNear) && children}
    </div>
  );
}

interface CardGridProps {
  width: number;
  /** Minimum distance (px) from the window's top to the cards. The first block fills the rest. Defaults to 0. */
  top?: number;
  children: ReactElement[];
}

/** Virtualized grid of cards of this width, two per row: renders only the part of a long list around the window. */
export function CardGrid({ width, top = 0, children }: CardGridProps) {
  const isSettled = useIsSettled();
  const rows = Math.ceil((fullHeight() - top) / (width / 2 + MARGIN));
  const first = 2 * Math.max(rows, 1);
  const blocks = [children.slice(0, first)];
  for (let start = first; start < children.length; start += CARDS_PER_BLOCK) {
    blocks.push(children.slice(start, start + CARDS_PER_BLOCK));
  }
  return blocks.map((cards, index) => (
    <Block
      key={index}
      height={Math.ceil(cards.length / 2) * (width / 2 + MARGIN)}
      isShown={index === 0 || (index < MOUNTED_BLOCKS ? isSettled : undefined)}
    >
      {cards}
    </Block>
  ));
}
