import {
  Children,
  type CSSProperties,
  type FocusEvent,
  isValidElement,
  type KeyboardEvent,
  type ReactNode,
  useLayoutEffect,
  useRef,
} from "react";
import "./Pager.css";

interface PagerProps {
  /** Index of the visible page. If the parent changes it, the pager scrolls there. */
  at: number;
  /** Called when the scrolling has ended on another page, or when the keyboard or a tap on a dot requests one. */
  onTurn(at: number): void;
  /** Width of a page (px), if narrower than the pager: then the edges of the neighboring pages are visible. */
  pageWidth?: number;
  /** Shows a dot for each page, which highlights the visible one and opens the others. A single page has none. */
  hasDots?: boolean;
  /** The pages. */
  children: ReactNode;
}

/** The scrolling has ended after this time without a scroll event (ms). `scrollend` may be missing, or late. */
const REST = 100;
const ARROWS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Pages side by side, which the browser scrolls. `onTurn` is only called when the scrolling has ended. */
export function Pager({ at, onTurn, pageWidth, hasDots = true, children }: PagerProps) {
  const box = useRef<HTMLDivElement>(null);
  /** The page where the scrolling has ended, or to which the pager scrolls automatically. */
  const goal = useRef<number>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const pages = Children.toArray(children);
  const here = Math.min(at, pages.length - 1);

  const step = () => {
    const [first, second] = box.current!.children as unknown as HTMLElement[];
    return first && second ? second.offsetLeft - first.offsetLeft : 1;
  };
  const rest = () => {
    const place = box.current!.scrollLeft / step();
    const page = Math.round(place);
    // Still held between two pages, or still scrolling.
    if (Math.abs(place - page) > 0.02) return;
    goal.current = page;
    if (page !== at) onTurn(page);
  };
  const move = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(rest, REST);
  };
  // The browser's own scrolling by arrow keys can end between two pages.
  const press = (event: KeyboardEvent) => {
    const way = ARROWS[event.key];
    // Fields and sliders on a page need the arrow keys themselves. With Alt or Command, these keys leave the app.
    const isFree = event.target === box.current || event.target instanceof HTMLButtonElement;
    if (!way || !isFree || event.altKey || event.metaKey) return;
    event.preventDefault();
    if (pages[here + way]) onTurn(here + way);
  };
  // The browser doesn't scroll to a focused element on a neighboring page, because the page's edge is visible.
  const reach = (place: number) => (event: FocusEvent) => {
    if (place !== here && event.target.matches(":focus-visible")) onTurn(place);
  };
  useLayoutEffect(() => {
    if (goal.current === here) return;
    // The first page is shown without scrolling, later changes are animated.
    const behavior = goal.current === undefined ? "instant" : "auto";
    goal.current = here;
    clearTimeout(timer.current);
    box.current!.scrollTo({ left: here * step(), behavior });
  });
  useLayoutEffect(() => () => clearTimeout(timer.current), []);

  return (
    <div className={pageWidth ? "pager peeping" : "pager"} style={{ "--page": `${pageWidth}px` } as CSSProperties}>
      <div className="pages" ref={box} onKeyDown={press} onScroll={move}>
        {pages.map((page, place) => (
          <div
            key={isValidElement(page) ? page.key : place}
            role="group"
            aria-label={`${place + 1}/${pages.length}`}
            onFocus={reach(place)}
          >
            {page}
          </div>
        ))}
      </div>
      {hasDots && pages.length > 1 && (
        <div className="dots" aria-hidden>
          {pages.map((_, place) => (
            <i key={place} className={place === here ? "sel" : ""} onClick={() => onTurn(place)} />
          ))}
        </div>
      )}
    </div>
  );
}
