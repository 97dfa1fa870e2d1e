import { useLayoutEffect, useRef } from "react";

/** Height of the banner (px), as in `--banner-h`. */
const HEIGHT = 40;
/** Without `scrollend`, the scrolling has ended after this time without a scroll event (ms). */
const SCROLL_END_DELAY_MS = 100;

/**
 * Adds space for the network banner to a list that starts directly below the title bar, and scrolls the list by the
 * same amount: so nothing moves under the user's finger.
 */
export function useBannerOffset(list: HTMLElement | null | undefined, isShown: boolean): void {
  const previousList = useRef<HTMLElement>(undefined);
  useLayoutEffect(() => {
    if (!list) return;
    const update = () => {
      const { scrollTop } = list;
      const hasSpace = list.classList.contains("spared");
      // Visible space is only removed after the user has scrolled it away.
      if (hasSpace === isShown || (hasSpace && scrollTop < HEIGHT)) return;
      list.classList.toggle("spared", isShown);
      // If the banner is already shown when the page opens, the list starts below it.
      if (previousList.current === list) list.scrollTop = scrollTop + (isShown ? HEIGHT : -HEIGHT);
    };
    update();
    previousList.current = list;
    let timer: ReturnType<typeof setTimeout>;
    const updateLater = () => {
      clearTimeout(timer);
      timer = setTimeout(update, SCROLL_END_DELAY_MS);
    };
    // Chromium before version 114 and Safari before version 26.2 lack `scrollend`.
    const [name, listener] = "onscrollend" in window ? ["scrollend", update] : ["scroll", updateLater];
    list.addEventListener(name, listener);
    return () => {
      clearTimeout(timer);
      list.removeEventListener(name, listener);
    };
  }, [list, isShown]);
}
