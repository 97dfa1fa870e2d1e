import { type PointerEvent, useRef, type WheelEvent } from "react";
import type { Gesture } from "./photoView";

type Position = [x: number, y: number];

/** Returns the midpoint of the first two fingers, and their distance. */
function midpointOf([[x, y] = [0, 0], second]: Position[]): { x: number; y: number; apart: number } {
  if (!second) return { x, y, apart: 0 };
  const [x2, y2] = second;
  return { x: (x + x2) / 2, y: (y + y2) / 2, apart: Math.hypot(x - x2, y - y2) };
}

/** Returns handlers for an element that is dragged with one finger, and zoomed with two or with the mouse wheel. */
export function usePinch(move: (move: Gesture) => void) {
  const fingers = useRef(new Map<number, Position>());
  const positionOf = ({ currentTarget, clientX, clientY }: PointerEvent | WheelEvent): Position => {
    const { left, top, width, height } = currentTarget.getBoundingClientRect();
    return [clientX - left - width / 2, clientY - top - height / 2];
  };
  const lift = ({ pointerId }: PointerEvent) => void fingers.current.delete(pointerId);
  return {
    onPointerDown(event: PointerEvent) {
      event.currentTarget.setPointerCapture(event.pointerId);
      fingers.current.set(event.pointerId, positionOf(event));
    },
    onPointerMove(event: PointerEvent) {
      if (!fingers.current.has(event.pointerId)) return;
      const from = midpointOf([...fingers.current.values()]);
      fingers.current.set(event.pointerId, positionOf(event));
      const to = midpointOf([...fingers.current.values()]);
      move({ from, to, growth: from.apart && to.apart ? to.apart / from.apart : 1 });
    },
    onPointerUp: lift,
    onPointerCancel: lift,
    onWheel(event: WheelEvent) {
      const [x, y] = positionOf(event);
      move({ from: { x, y }, to: { x, y }, growth: Math.exp(-event.deltaY / 500) });
    },
  };
}
