import { useEffect, useRef, useState } from "react";

/** Seconds left of a countdown, nothing while none runs. `last` is the lowest number that is shown. */
export function useCountdown(last: 0 | 1, ended = () => {}) {
  const [left, setLeft] = useState<number>();
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const newest = useRef(ended);
  newest.current = ended;
  useEffect(() => () => clearInterval(timer.current), []);

  const start = (seconds: number) => {
    // By the clocks: while the user reads an SMS, the browser slows the timers of this page. One may stand still while the
    // phone sleeps, the other may be put back.
    const clocks = () => [Date.now(), performance.now()];
    const begun = clocks();
    setLeft(seconds);
    clearInterval(timer.current);
    timer.current = setInterval(() => {
      const passed = Math.max(...clocks().map((time, place) => time - begun[place]!));
      const now = seconds - Math.round(passed / 1000);
      if (now >= last) return setLeft(now);
      clearInterval(timer.current);
      setLeft(undefined);
      newest.current();
    }, 1000);
  };
  return { left, start };
}
