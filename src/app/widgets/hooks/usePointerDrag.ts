import { type KeyboardEvent, type PointerEvent, useRef } from "react";

interface FingerActions {
  /** Called with the pointer position as fractions of width and height: below 0 or above 1 outside the element. */
  move(x: number, y: number): void;
  /** Called when a key is pressed. Returns whether the key moves anything. */
  step(key: string): boolean;
  /** Called on release of the pointer or key. */
  lift(): void;
  /** Called if the phone cancels the drag, for example for a system gesture. */
  lose(): void;
}

/** Used instead of a pointer id while a key is held down. */
const KEY = "key";

const stay = (event: Event): void => event.preventDefault();

/** Keeps the browser from treating a drag as a swipe: after a quick one, it would ignore the next tap. */
function claimTouches(element: HTMLElement | null): () => void {
  element?.addEventListener("touchstart", stay, { passive: false });
  return () => element?.removeEventListener("touchstart", stay);
}

/**
 * Returns handlers for an element that the user drags with one pointer, or moves by keys. Each drag ends with exactly
 * one call, of `lift` or `lose`.
 */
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
