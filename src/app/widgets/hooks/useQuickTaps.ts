import { useEffect, useRef } from "react";

/** Maximum time (ms) from the first tap to the last. */
const MAX_DURATION_MS = 1200;

/** Returns a function to call on each tap. Calls `open` after `requiredTaps` quick taps. */
export function useQuickTaps(requiredTaps: number, open: () => void): () => void {
  const taps = useRef<{ count: number; timer?: ReturnType<typeof setTimeout> }>({ count: 0 });
  useEffect(() => () => clearTimeout(taps.current.timer), []);
  return () => {
    const state = taps.current;
    if (state.count === 0) {
      state.timer = setTimeout(() => {
        const reached = state.count >= requiredTaps;
        state.count = 0;
        if (reached) open();
      }, MAX_DURATION_MS);
    }
    state.count++;
  };
}
