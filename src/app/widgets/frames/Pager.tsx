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
const SCROLL_END_DELAY_MS = 100;
const ARROWS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Pages side by side, which the browser scrolls. After a swipe, `onTurn` is called when the scrolling has ended. */
export function Pager({ at, onTurn, pageWidth, hasDots = true, children }: PagerProps) {
  const box = useRef<HTMLDivElement>(null);
  /** The page where the scrolling has ended, or to which the pager scrolls automatically. */
  const targetPage = useRef<number>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const pages = Children.toArray(children);
  const current = Math.min(at, pages.length - 1);

  const step = () => {
    const [first, second] = box.current!.children as unknown as HTMLElement[];
    return first && second ? second.offsetLeft - first.offsetLeft : 1;
  };
  const onScrollEnd = () => {
    const position = box.current!.scrollLeft / step();
    const page = Math.round(position);
    // Still held between two pages, or still scrolling.
    if (Math.abs(position - page) > 0.02) return;
    targetPage.current = page;
    if (page !== at) onTurn(page);
  };
  const onScroll = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(onScrollEnd, SCROLL_END_DELAY_MS);
  };
  // The browser's own scrolling by arrow keys can end between two pages.
  const onKeyDown = (event: KeyboardEvent) => {
    const direction = ARROWS[event.key];
    // Fields and sliders on a page need the arrow keys themselves. With Alt or Command, these keys leave the app.
    const isFree = event.target === box.current || event.target instanceof HTMLButtonElement;
    if (!direction || !isFree || event.altKey || event.metaKey) return;
    event.preventDefault();
    if (pages[current + direction]) onTurn(current + direction);
  };
  // The browser doesn't scroll to a focused element on a neighboring page, because the page's edge is visible.
  const onPageFocus = (index: number) => (event: FocusEvent) => {
    if (index !== current && event.target.matches(":focus-visible")) onTurn(index);
  };
  useLayoutEffect(() => {
    if (targetPage.current === current) return;
    // The first page is shown without scrolling, later changes are animated.
    const behavior = targetPage.current === undefined ? "instant" : "auto";
    targetPage.current = current;
    clearTimeout(timer.current);
    box.current!.scrollTo({ left: current * step(), behavior });
  });
  useLayoutEffect(() => () => clearTimeout(timer.current), []);

  return (
    <div className={pageWidth ? "pager peeping" : "pager"} style={{ "--page": `${pageWidth}px` } as CSSProperties}>
      <div className="pages" ref={box} onKeyDown={onKeyDown} onScroll={onScroll}>
        {pages.map((page, index) => (
          <div
            key={isValidElement(page) ? page.key : index}
            role="group"
            aria-label={`${index + 1}/${pages.length}`}
            onFocus={onPageFocus(index)}
          >
            {page}
          </div>
        ))}
      </div>
      {hasDots && pages.length > 1 && (
        <div className="dots" aria-hidden>
          {pages.map((_, index) => (
            <i key={index} className={index === current ? "sel" : ""} onClick={() => onTurn(index)} />
          ))}
        </div>
      )}
    </div>
  );
}
