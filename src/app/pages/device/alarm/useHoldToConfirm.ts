import { type KeyboardEvent, type MouseEvent, type PointerEvent, useEffect, useRef, useState } from "react";

const STEP_MS = 100;
const KEYS = [" ", "Enter"];

/**
 * Returns handlers for a button that calls `act` after a long press of `time` ms, and `held`, the progress from 0 to 1.
 * Nothing happens if `start` returns false when the press begins.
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
      setHeld((steps * STEP_MS) / time);
      if (steps * STEP_MS < time) return;
      clearInterval(timer.current);
      act();
    }, STEP_MS);
  };
  const handlers = {
    onPointerDown({ button, currentTarget, pointerId }: PointerEvent) {
      if (button > 0) return;
      // The release is reported here, wherever the pointer has moved.
      currentTarget.setPointerCapture(pointerId);
      begin();
    },
    onPointerUp: end,
    onPointerCancel: end,
    onKeyDown: ({ key, repeat }: KeyboardEvent) => KEYS.includes(key) && !repeat && begin(),
    onKeyUp: end,
    onBlur: end,
    // Suppresses the browser's own action for a long press.
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
  };
  return { held, handlers };
}
