import { startTransition, useEffect, useState } from "react";

/** The delay if the user doesn't touch the app (ms). */
const SETTLED_MS = 1000;

/**
 * Returns whether the component has been open for a second, or the user has touched the app since. Content outside the
 * first screen waits for this, because a home that has just opened needs the thread.
 */
export function useIsSettled(): boolean {
  const [isSettled, setSettled] = useState(false);
  useEffect(() => {
    const settle = () => startTransition(() => setSettled(true));
    const timer = setTimeout(settle, SETTLED_MS);
    const inputs = ["pointerdown", "wheel", "keydown"];
    for (const input of inputs) addEventListener(input, settle, { once: true, passive: true });
    return () => {
      clearTimeout(timer);
      for (const input of inputs) removeEventListener(input, settle);
    };
  }, []);
  return isSettled;
}
