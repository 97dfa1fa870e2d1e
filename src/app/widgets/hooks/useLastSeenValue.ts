import { useRef } from "react";

/** A tap this soon (ms) after a change refers to the state before it. */
const LAG = 400;

/**
 * For a toggle button. Returns a function that returns `value` as the user last saw it. So a double tap on a disarmed
 * zone arms it, and a zone that another phone has just armed stays armed.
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
