import { type MouseEvent, type PointerEvent, useRef } from "react";

const LONG = 500;
/** A finger that moves further than this scrolls. */
const SLACK = 10;

/** The click comes so soon (ms) after the finger has left. */
const CLICK = 100;

/** After a long press the finger still lies there. Lifted, it shall not tap what has come under it meanwhile. */
export function suppressNextTap(): void {
  const swallow = (event: Event) => {
    event.stopImmediatePropagation();
    event.preventDefault();
  };
  const lift = () => void setTimeout(end, CLICK);
  const listeners: Record<string, (event: Event) => void> = {
    // A field would take the focus with the first.
    mousedown: swallow,
    click: swallow,
    pointerup: lift,
    pointercancel: lift,
    // Should nobody have told that the finger left, the next one counts all the same.
    pointerdown: end,
  };
  function end(): void {
    for (const [name, listener] of Object.entries(listeners)) removeEventListener(name, listener, true);
  }
  for (const [name, listener] of Object.entries(listeners)) addEventListener(name, listener, true);
}

/**
 * Handlers for an element that answers to a tap and, where given, to a long press; one press is never both. The right
 * button of a mouse and the menu key do what a long press does.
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
      }, LONG);
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - press.current.x, clientY - press.current.y) > SLACK) cancel();
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onPointerLeave: cancel,
    onContextMenu(event: MouseEvent) {
      event.preventDefault();
      // A finger that stays brings the menu too. A key has no pointer.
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
