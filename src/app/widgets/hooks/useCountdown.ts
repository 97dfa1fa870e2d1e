import { useEffect, useRef, useState } from "react";

/**
 * Returns the remaining seconds of a countdown (`undefined` if none is running) and a function to start it. `last` is
 * the lowest number that is shown.
 */
export function useCountdown(last: 0 | 1, ended = () => {}) {
  const [left, setLeft] = useState<number>();
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const newest = useRef(ended);
  newest.current = ended;
  useEffect(() => () => clearInterval(timer.current), []);

  const start = (seconds: number) => {
    // Measures the time instead of counting ticks: while the user reads an SMS, the browser slows down the timers of
    // this page. Uses two clocks: one may stop while the phone sleeps, the other may be set back.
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
