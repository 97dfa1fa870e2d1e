import { type KeyboardEvent, type PointerEvent, useRef } from "react";

interface FingerActions {
  /** The finger's place, as fractions of the element's width and height; beyond its edges below 0 or above 1. */
  move(x: number, y: number): void;
  /** A key went down; answers whether it moves anything. */
  step(key: string): boolean;
  /** The finger has left the screen, or the key came up. */
  lift(): void;
  /** The phone took the finger away in the middle, for instance for a gesture of its own. */
  lose(): void;
}

/** Stands for the finger while a key is held down. */
const KEY = "key";

const stay = (event: Event): void => event.preventDefault();

/** Keeps the browser from making a swipe of its own out of a drag: after a quick one it would swallow the next tap. */
function claimTouches(element: HTMLElement | null): () => void {
  element?.addEventListener("touchstart", stay, { passive: false });
  return () => element?.removeEventListener("touchstart", stay);
}

/** Handlers for an element that one finger drags over, or a key moves. Exactly one of `lift` and `lose` ends a drag. */
export function usePointerDrag({ move, step, lift, lose }: FingerActions) {
  const finger = useRef<number | typeof KEY>(undefined);
  const follow = ({ currentTarget, pointerId, clientX, clientY }: PointerEvent) => {
    if (pointerId !== finger.current) return;
    const { left, top, width, height } = currentTarget.getBoundingClientRect();
    move((clientX - left) / width, (clientY - top) / height);
  };
  const end = (own: number | typeof KEY, action: () => void) => {
    if (own !== finger.current) return;
    finger.current = undefined;
    action();
  };
  return {
    ref: claimTouches,
    onPointerDown(event: PointerEvent) {
      if (finger.current !== undefined || event.button > 0) return;
      finger.current = event.pointerId;
      event.currentTarget.setPointerCapture(event.pointerId);
      follow(event);
    },
    onPointerMove: follow,
    onPointerUp: ({ pointerId }: PointerEvent) => end(pointerId, lift),
    onPointerCancel: ({ pointerId }: PointerEvent) => end(pointerId, lose),
    onLostPointerCapture: ({ pointerId }: PointerEvent) => end(pointerId, lose),
    onKeyDown(event: KeyboardEvent) {
      if (typeof finger.current === "number" || !step(event.key)) return;
      event.preventDefault();
      finger.current = KEY;
    },
    onKeyUp: () => end(KEY, lift),
    onBlur: () => end(KEY, lift),
  };
}
