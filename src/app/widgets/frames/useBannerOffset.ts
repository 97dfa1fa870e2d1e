import { useLayoutEffect, useRef } from "react";

/** Height of the banner (px), as in `--banner-h`. */
const HEIGHT = 40;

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
    list.addEventListener("scrollend", update);
    return () => list.removeEventListener("scrollend", update);
  }, [list, isShown]);
}
