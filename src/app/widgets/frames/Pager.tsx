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
  /** The page in view. When its owner changes it, the pager goes there. */
  at: number;
  /** It has come to rest on another page, or the keyboard or a tapped dot asks for one. */
  onTurn(at: number): void;
  /** Narrower than the pager, in points: the neighbours peep in. */
  pageWidth?: number;
  /** Dots below that tell the page in view, and lead to the others; a single page has none. */
  hasDots?: boolean;
  /** The pages. */
  children: ReactNode;
}

/** Milliseconds without a movement: it has come to rest. The event `scrollend` may be missing, or late. */
const REST = 100;
const ARROWS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Pages side by side. The browser does the scrolling, also by keys; a turn is told when it has come to rest. */
export function Pager({ at, onTurn, pageWidth, hasDots = true, children }: PagerProps) {
  const box = useRef<HTMLDivElement>(null);
  /** The page on which it rests, or to which it goes by itself. */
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
    // Held between two pages, or on its way to one.
    if (Math.abs(place - page) > 0.02) return;
    goal.current = page;
    if (page !== at) onTurn(page);
  };
  const move = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(rest, REST);
  };
  // The browser's own way with the arrows can end between two pages.
  const press = (event: KeyboardEvent) => {
    const way = ARROWS[event.key];
    // Fields and sliders on a page need the arrows themselves; with Alt or Command they leave the app.
    const isFree = event.target === box.current || event.target instanceof HTMLButtonElement;
    if (!way || !isFree || event.altKey || event.metaKey) return;
    event.preventDefault();
    if (pages[here + way]) onTurn(here + way);
  };
  // Of a neighbour that peeps in the browser thinks that it is seen.
  const reach = (place: number) => (event: FocusEvent) => {
    if (place !== here && event.target.matches(":focus-visible")) onTurn(place);
  };
  useLayoutEffect(() => {
    if (goal.current === here) return;
    // It opens on its page; later it is seen to go.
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
