import { type MouseEvent, type PointerEvent, useRef } from "react";

const LONG_PRESS_MS = 500;
/** The last part of a long press (ms), in which a page that was busy handles the release of a short one. */
const CATCH_UP_MS = 100;
/** A pointer that moves farther than this (px) scrolls. */
const MOVE_TOLERANCE = 10;

/**
 * Ignores the tap when the user releases a long press: it would hit what has opened under the finger. Ends with the next
 * press, because a busy page may receive the tap late.
 */
export function suppressNextTap(): void {
  const swallow = (event: Event) => {
    // Keyboards and screen readers click without a press.
    if ((event as UIEvent).detail === 0) return;
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  const listeners: Record<string, (event: Event) => void> = {
    // The first event would focus a field.
    mousedown: swallow,
    click: swallow,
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
  /** A press that can still become a long one. */
  const press = useRef<{ timer: ReturnType<typeof setTimeout>; x: number; y: number; start: number }>(undefined);
  const cancel = () => {
    clearTimeout(press.current?.timer);
    press.current = undefined;
  };
  const triggerLongPress = () => {
    cancel();
    suppressNextTap();
    longPress?.();
  };
  const catchUp = () => {
    press.current!.timer = setTimeout(triggerLongPress, CATCH_UP_MS);
  };
  return {
    onPointerDown({ clientX: x, clientY: y, button, timeStamp: start }: PointerEvent) {
      cancel();
      if (!longPress || button !== 0) return;
      press.current = { x, y, start, timer: setTimeout(catchUp, LONG_PRESS_MS - CATCH_UP_MS) };
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (!press.current) return;
      const { x, y } = press.current;
      if (Math.hypot(clientX - x, clientY - y) > MOVE_TOLERANCE) cancel();
    },
    onPointerUp({ timeStamp }: PointerEvent) {
      // A busy page may handle the release before the timer.
      if (press.current && timeStamp - press.current.start >= LONG_PRESS_MS) triggerLongPress();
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
