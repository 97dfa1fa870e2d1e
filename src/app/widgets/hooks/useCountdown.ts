import { useEffect, useRef, useState } from "react";

/**
 * Returns the remaining seconds of a countdown (`undefined` if none is running) and a function to start it. `last` is
 * the lowest number that is shown.
 */
export function useCountdown(last: 0 | 1, onEnd = () => {}) {
  const [left, setLeft] = useState<number>();
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const latestOnEnd = useRef(onEnd);
  latestOnEnd.current = onEnd;
  useEffect(() => () => clearInterval(timer.current), []);

  const start = (seconds: number) => {
    // Measures the time instead of counting ticks: while the user reads an SMS, the browser slows down the timers of
    // this page. Uses two clocks: one may stop while the phone sleeps, the other may be set back.
    const readClocks = () => [Date.now(), performance.now()];
    const startTimes = readClocks();
    setLeft(seconds);
    clearInterval(timer.current);
    timer.current = setInterval(() => {
      const passed = Math.max(...readClocks().map((time, index) => time - startTimes[index]!));
      const now = seconds - Math.round(passed / 1000);
      if (now >= last) return setLeft(now);
      clearInterval(timer.current);
      setLeft(undefined);
      latestOnEnd.current();
    }, 1000);
  };
  return { left, start };
}
