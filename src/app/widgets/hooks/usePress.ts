import { type MouseEvent, type PointerEvent, useRef } from "react";

const LONG_PRESS_MS = 500;
/** A pointer that moves farther than this (px) scrolls. */
const MOVE_TOLERANCE = 10;

/** The click event follows this soon (ms) after the release. */
const CLICK_DELAY_MS = 100;

/**
 * Ignores the tap when the user releases a long press: it would hit what has opened under the finger. `isReleased`: the
 * release event is being handled already.
 */
export function suppressNextTap(isReleased = false): void {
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
  if (isReleased) onRelease();
}

/**
 * Returns handlers for an element that reacts to taps and, if given, to long presses: one press is never both. The
 * right mouse button and the menu key act like a long press.
 */
export function usePress(tap: () => void, longPress?: () => void) {
  /** A press that can still become a long one. */
  const press = useRef<{ timer: ReturnType<typeof setTimeout>; x: number; y: number; start: number }>(undefined);
  const cancel = () => {
    clearTimeout(press.current?.timer);
    press.current = undefined;
  };
  const triggerLongPress = (isReleased: boolean) => {
    cancel();
    suppressNextTap(isReleased);
    longPress?.();
  };
  return {
    onPointerDown({ clientX: x, clientY: y, button, timeStamp: start }: PointerEvent) {
      cancel();
      if (!longPress || button !== 0) return;
      press.current = { x, y, start, timer: setTimeout(triggerLongPress, LONG_PRESS_MS, false) };
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (!press.current) return;
      const { x, y } = press.current;
      if (Math.hypot(clientX - x, clientY - y) > MOVE_TOLERANCE) cancel();
    },
    onPointerUp({ timeStamp }: PointerEvent) {
      // While the page is busy, it handles the release before the timer.
      if (press.current && timeStamp - press.current.start >= LONG_PRESS_MS) triggerLongPress(true);
      cancel();
    },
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
