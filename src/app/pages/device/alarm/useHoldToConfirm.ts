import { type KeyboardEvent, type MouseEvent, type PointerEvent, useEffect, useRef, useState } from "react";

const STEP = 100;
const KEYS = [" ", "Enter"];

/**
 * Handlers for a button that acts once it has been held for so long (ms), and how far that is, from 0 to 1. `start` may refuse
 * when it goes down.
 */
export function useHoldToConfirm(time: number, start: () => boolean, act: () => void) {
  const [held, setHeld] = useState(0);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  useEffect(() => () => clearInterval(timer.current), []);

  const end = () => {
    clearInterval(timer.current);
    setHeld(0);
  };
  const begin = () => {
    end();
    if (!start()) return;
    let steps = 0;
    timer.current = setInterval(() => {
      steps++;
      setHeld((steps * STEP) / time);
      if (steps * STEP < time) return;
      clearInterval(timer.current);
      act();
    }, STEP);
  };
  const handlers = {
    onPointerDown({ button, currentTarget, pointerId }: PointerEvent) {
      if (button > 0) return;
      // Wherever the finger slides, its end is told here.
      currentTarget.setPointerCapture(pointerId);
      begin();
    },
    onPointerUp: end,
    onPointerCancel: end,
    onKeyDown: ({ key, repeat }: KeyboardEvent) => KEYS.includes(key) && !repeat && begin(),
    onKeyUp: end,
    onBlur: end,
    // The phone's own long press.
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
  };
  return { held, handlers };
}
