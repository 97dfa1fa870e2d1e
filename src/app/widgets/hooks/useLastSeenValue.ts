import { useRef } from "react";

/** A tap this soon (ms) after a change refers to the state before it. */
const REACTION_TIME_MS = 400;

/**
 * For a toggle button. Returns a function that returns `value` as the user last saw it. So a double tap on a disarmed
 * zone arms it, and a zone that another phone has just armed stays armed.
 */
export function useLastSeenValue<T>(value: T): () => T {
  const shown = useRef({ now: value, before: value, since: Number.NEGATIVE_INFINITY });
  const lastSeen = () => {
    const { now, before, since } = shown.current;
    return performance.now() - since < REACTION_TIME_MS ? before : now;
  };
  if (shown.current.now !== value) shown.current = { now: value, before: lastSeen(), since: performance.now() };
  return lastSeen;
}
