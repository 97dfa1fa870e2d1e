import { useEffect, useRef } from "react";

/** Gives what to call at each tap; `open` follows when `wanted` taps fall into one window of `time` milliseconds. */
export function useQuickTaps(wanted: number, time: number, open: () => void): () => void {
  const taps = useRef<{ count: number; timer?: ReturnType<typeof setTimeout> }>({ count: 0 });
  useEffect(() => () => clearTimeout(taps.current.timer), []);
  return () => {
    const own = taps.current;
    if (own.count === 0) {
      own.timer = setTimeout(() => {
        const reached = own.count >= wanted;
        own.count = 0;
        if (reached) open();
      }, time);
    }
    own.count++;
  };
}
