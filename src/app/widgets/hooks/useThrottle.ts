import { useEffect, useRef } from "react";

/**
 * Throttles a value that changes quickly: calls `tell` at most once per `gap` (ms), and always with the last value,
 * also when the component unmounts.
 */
export function useThrottle<T>(tell: (value: T) => void, gap: number) {
  const newest = useRef(tell);
  newest.current = tell;
  const waiting = useRef<{ value: T; timer: ReturnType<typeof setTimeout> }>(undefined);
  const flush = useRef(() => {
    const last = waiting.current;
    if (!last) return;
    clearTimeout(last.timer);
    waiting.current = undefined;
    newest.current(last.value);
  }).current;
  useEffect(() => flush, [flush]);
  return {
    say(value: T) {
      waiting.current = { value, timer: waiting.current?.timer ?? setTimeout(flush, gap) };
    },
    /** Drops the pending value: the caller reports the last one itself. */
    hush() {
      clearTimeout(waiting.current?.timer);
      waiting.current = undefined;
    },
  };
}
