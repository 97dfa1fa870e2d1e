import { type MouseEvent, type PointerEvent, useRef } from "react";

const LONG_PRESS_MS = 500;
/** A pointer that moves farther than this (px) scrolls. */
const MOVE_TOLERANCE = 10;

/** The click event follows this soon (ms) after the release. */
const CLICK_DELAY_MS = 100;

/** Ignores the tap when the user releases a long press: it would hit what has opened under the finger. */
export function suppressNextTap(): void {
  const swallow = (event: Event) => {
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  const onRelease = () => void setTimeout(stop, CLICK_DELAY_MS);
  const listeners: Record<string, (event: Event) => void> = {
    // The first event would focus a field.
    mousedown: swallow,
    click: swallow,
    pointerup: onRelease,
    pointercancel: onRelease,
    // If the release event was missing, the next tap must still work.
    pointerdown: stop,
  };
  function stop(): void {
    for (const [name, listener] of Object.entries(listeners)) removeEventListener(name, listener, true);
  }
  for (const [name, listener] of Object.entries(listeners)) addEventListener(name, listener, true);
}

/**
 * Returns handlers for an element that reacts to taps and, if given, to long presses: one press is never both. The
 * right mouse button and the menu key act like a long press.
 */
export function usePress(tap: () => void, longPress?: () => void) {
  const press = useRef<{ timer?: ReturnType<typeof setTimeout>; x: number; y: number }>({ x: 0, y: 0 });
  const cancel = () => clearTimeout(press.current.timer);
  return {
    onPointerDown({ clientX: x, clientY: y, button }: PointerEvent) {
      cancel();
      press.current = { x, y };
      if (!longPress || button !== 0) return;
      press.current.timer = setTimeout(() => {
        suppressNextTap();
        longPress();
      }, LONG_PRESS_MS);
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - press.current.x, clientY - press.current.y) > MOVE_TOLERANCE) cancel();
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onPointerLeave: cancel,
    onContextMenu(event: MouseEvent) {
      event.preventDefault();
      // A long touch also causes this event, but the timer handles it. The menu key has no pointer type.
      const { pointerType } = event.nativeEvent as globalThis.PointerEvent;
      if (pointerType !== "mouse" && pointerType !== "") return;
      cancel();
      longPress?.();
    },
    onClick(event: MouseEvent) {
      event.stopPropagation();
      tap();
    },
  };
}
