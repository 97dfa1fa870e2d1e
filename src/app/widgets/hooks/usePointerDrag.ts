import { type KeyboardEvent, type PointerEvent, useRef } from "react";

interface DragActions {
  /** Called with the pointer position as fractions of width and height: below 0 or above 1 outside the element. */
  move(x: number, y: number): void;
  /** Called when a key is pressed. Returns whether the key moves anything. */
  step(key: string): boolean;
  /** Called on release of the pointer or key. */
  release(): void;
  /** Called if the phone cancels the drag, for example for a system gesture. */
  cancel(): void;
}

/** Used instead of a pointer id while a key is held down. */
const KEYBOARD = "key";

const preventDefault = (event: Event): void => event.preventDefault();

/** Keeps the browser from treating a drag as a swipe: after a quick one, it would ignore the next tap. */
function claimTouches(element: HTMLElement | null): () => void {
  element?.addEventListener("touchstart", preventDefault, { passive: false });
  return () => element?.removeEventListener("touchstart", preventDefault);
}

/**
 * Returns handlers for an element that the user drags with one pointer, or moves by keys. Each drag ends with exactly
 * one call, of `release` or `cancel`.
 */
export function usePointerDrag({ move, step, release, cancel }: DragActions) {
  const activePointer = useRef<number | typeof KEYBOARD>(undefined);
  const reportPosition = ({ currentTarget, pointerId, clientX, clientY }: PointerEvent) => {
    if (pointerId !== activePointer.current) return;
    const { left, top, width, height } = currentTarget.getBoundingClientRect();
    move((clientX - left) / width, (clientY - top) / height);
  };
  const finish = (pointer: number | typeof KEYBOARD, action: () => void) => {
    if (pointer !== activePointer.current) return;
    activePointer.current = undefined;
    action();
  };
  return {
    ref: claimTouches,
    onPointerDown(event: PointerEvent) {
      if (activePointer.current !== undefined || event.button > 0) return;
      activePointer.current = event.pointerId;
      event.currentTarget.setPointerCapture(event.pointerId);
      reportPosition(event);
    },
    onPointerMove: reportPosition,
    onPointerUp: ({ pointerId }: PointerEvent) => finish(pointerId, release),
    onPointerCancel: ({ pointerId }: PointerEvent) => finish(pointerId, cancel),
    onLostPointerCapture: ({ pointerId }: PointerEvent) => finish(pointerId, cancel),
    onKeyDown(event: KeyboardEvent) {
      if (typeof activePointer.current === "number" || !step(event.key)) return;
      event.preventDefault();
      activePointer.current = KEYBOARD;
    },
    onKeyUp: () => finish(KEYBOARD, release),
    onBlur: () => finish(KEYBOARD, release),
  };
}
