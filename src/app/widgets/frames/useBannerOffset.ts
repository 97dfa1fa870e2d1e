import { useLayoutEffect, useRef } from "react";

/** Height of the banner (px), as in `--banner-h`. */
const HEIGHT = 40;

/**
 * Adds space for the network banner to a list that starts directly below the title bar, and scrolls the list by the
 * same amount: so nothing moves under the user's finger.
 */
export function useBannerOffset(list: HTMLElement | null | undefined, isShown: boolean): void {
  const seen = useRef<HTMLElement>(undefined);
  useLayoutEffect(() => {
    if (!list) return;
    const settle = () => {
      const { scrollTop } = list;
      const isSpared = list.classList.contains("spared");
      // Visible space is only removed after the user has scrolled it away.
      if (isSpared === isShown || (isSpared && scrollTop < HEIGHT)) return;
      list.classList.toggle("spared", isShown);
      // If the banner is already shown when the page opens, the list starts below it.
      if (seen.current === list) list.scrollTop = scrollTop + (isShown ? HEIGHT : -HEIGHT);
    };
    settle();
    seen.current = list;
    list.addEventListener("scrollend", settle);
    return () => list.removeEventListener("scrollend", settle);
  }, [list, isShown]);
}
