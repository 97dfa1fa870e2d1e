import { useEffect, useRef, useState } from "react";

/** Seconds left of a countdown, nothing while none runs. `last` is the lowest number that is shown. */
export function useCountdown(last: 0 | 1, ended = () => {}) {
  const [left, setLeft] = useState<number>();
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const newest = useRef(ended);
  newest.current = ended;
  useEffect(() => () => clearInterval(timer.current), []);

  const start = (seconds: number) => {
    // By the clock: while the user reads an SMS, the browser slows the timers of this page.
    const begun = Date.now();
    setLeft(seconds);
    clearInterval(timer.current);
    timer.current = setInterval(() => {
      const now = seconds - Math.round((Date.now() - begun) / 1000);
      if (now >= last) return setLeft(now);
      clearInterval(timer.current);
      setLeft(undefined);
      newest.current();
    }, 1000);
  };
  return { left, start };
}
