import { useEffect, useRef } from "react";

/** Passes on what changes quickly once a `gap` (ms), and always the last of it, also when the view closes. */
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
    /** Forgets what waits: the owner says the last word itself. */
    hush() {
      clearTimeout(waiting.current?.timer);
      waiting.current = undefined;
    },
  };
}
