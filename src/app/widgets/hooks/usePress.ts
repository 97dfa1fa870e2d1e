import { type MouseEvent, type PointerEvent, useRef } from "react";

const LONG = 500;
/** A finger that moves further than this scrolls. */
const SLACK = 10;

/** Handlers for an element that answers to a tap and, where given, to a long press; one press is never both. */
export function usePress(tap: () => void, longPress?: () => void) {
  const press = useRef<{ timer?: ReturnType<typeof setTimeout>; long: boolean; x: number; y: number }>({
    long: false,
    x: 0,
    y: 0,
  });
  const cancel = () => clearTimeout(press.current.timer);
  return {
    onPointerDown({ clientX: x, clientY: y }: PointerEvent) {
      cancel();
      const timer = longPress
        ? setTimeout(() => {
            press.current.long = true;
            longPress();
          }, LONG)
        : undefined;
      press.current = { timer, long: false, x, y };
    },
    onPointerMove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - press.current.x, clientY - press.current.y) > SLACK) cancel();
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onPointerLeave: cancel,
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
    onClick(event: MouseEvent) {
      event.stopPropagation();
      if (press.current.long) press.current.long = false;
      else tap();
    },
  };
}
