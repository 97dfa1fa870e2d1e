import { useRef } from "react";

/** The finger is so far (ms) behind the eye. */
const LAG = 400;

/**
 * For a button that does the opposite of what is: gives what a tap means now, which is what the button did when its user
 * last saw it. So a double tap on a disarmed zone arms it, and one that somebody else has just armed stays armed.
 */
export function useLastSeenValue<T>(own: T): () => T {
  const shown = useRef({ now: own, before: own, since: Number.NEGATIVE_INFINITY });
  const meant = () => {
    const { now, before, since } = shown.current;
    return performance.now() - since < LAG ? before : now;
  };
  if (shown.current.now !== own) shown.current = { now: own, before: meant(), since: performance.now() };
  return meant;
}
