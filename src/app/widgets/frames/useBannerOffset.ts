import { useLayoutEffect, useRef } from "react";

/** As high as the banner (`--banner-h`). */
const HEIGHT = 40;

/**
 * Gives a list that begins right under the title bar room for the banner, and scrolls it by as much: what is under a
 * finger stays there.
 */
export function useBannerOffset(list: HTMLElement | null | undefined, isShown: boolean): void {
  const seen = useRef<HTMLElement>(undefined);
  useLayoutEffect(() => {
    if (!list) return;
    const settle = () => {
      const { scrollTop } = list;
      const isSpared = list.classList.contains("spared");
      // Room that is in view goes once it has been scrolled away.
      if (isSpared === isShown || (isSpared && scrollTop < HEIGHT)) return;
      list.classList.toggle("spared", isShown);
      // A page that opens with the banner begins below it.
      if (seen.current === list) list.scrollTop = scrollTop + (isShown ? HEIGHT : -HEIGHT);
    };
    settle();
    seen.current = list;
    list.addEventListener("scrollend", settle);
    return () => list.removeEventListener("scrollend", settle);
  }, [list, isShown]);
}
