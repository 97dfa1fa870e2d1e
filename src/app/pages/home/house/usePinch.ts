import { type PointerEvent, useRef, type WheelEvent } from "react";
import type { Move } from "./photoView";

type Place = [x: number, y: number];

/** Returns the midpoint of the first two fingers, and their distance. */
function gripOf([[x, y] = [0, 0], second]: Place[]): { x: number; y: number; apart: number } {
  if (!second) return { x, y, apart: 0 };
  const [x2, y2] = second;
  return { x: (x + x2) / 2, y: (y + y2) / 2, apart: Math.hypot(x - x2, y - y2) };
}

/** Returns handlers for an element that is dragged with one finger, and zoomed with two or with the mouse wheel. */
export function usePinch(move: (move: Move) => void) {
  const fingers = useRef(new Map<number, Place>());
  const placeOf = ({ currentTarget, clientX, clientY }: PointerEvent | WheelEvent): Place => {
    const { left, top, width, height } = currentTarget.getBoundingClientRect();
    return [clientX - left - width / 2, clientY - top - height / 2];
  };
  const lift = ({ pointerId }: PointerEvent) => void fingers.current.delete(pointerId);
  return {
    onPointerDown(event: PointerEvent) {
      event.currentTarget.setPointerCapture(event.pointerId);
      fingers.current.set(event.pointerId, placeOf(event));
    },
    onPointerMove(event: PointerEvent) {
      if (!fingers.current.has(event.pointerId)) return;
      const from = gripOf([...fingers.current.values()]);
      fingers.current.set(event.pointerId, placeOf(event));
      const to = gripOf([...fingers.current.values()]);
      move({ from, to, growth: from.apart && to.apart ? to.apart / from.apart : 1 });
    },
    onPointerUp: lift,
    onPointerCancel: lift,
    onWheel(event: WheelEvent) {
      const [x, y] = placeOf(event);
      move({ from: { x, y }, to: { x, y }, growth: Math.exp(-event.deltaY / 500) });
    },
  };
}
