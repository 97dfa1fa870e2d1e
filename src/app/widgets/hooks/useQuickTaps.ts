import { useEffect, useRef } from "react";

/** Maximum time (ms) from the first tap to the last. */
const WINDOW = 1200;

/** Returns a function to call on each tap. Calls `open` if there were `wanted` taps or more within 1.2 s. */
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
