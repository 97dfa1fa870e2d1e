import { useEffect, useRef } from "react";

/** The time in which the taps have to fall (ms). */
const WINDOW = 1200;

/** Gives what to call at each tap; `open` follows when there are `wanted` of them within a moment. */
export function useQuickTaps(wanted: number, open: () => void): () => void {
  const taps = useRef<{ count: number; timer?: ReturnType<typeof setTimeout> }>({ count: 0 });
  useEffect(() => () => clearTimeout(taps.current.timer), []);
  return () => {
    const own = taps.current;
    if (own.count === 0) {
      own.timer = setTimeout(() => {
        const reached = own.count >= wanted;
        own.count = 0;
        if (reached) open();
      }, WINDOW);
    }
    own.count++;
  };
}
