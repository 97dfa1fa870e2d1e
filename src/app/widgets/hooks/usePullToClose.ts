import { type PointerEvent, useRef } from "react";

/** A pointer that moves less than this (px) still taps. */
const MOVE_TOLERANCE = 10;
/** On release, the sheet counts as moved on for this time (ms): a flick closes it, a last move back keeps it open. */
const EXTRAPOLATION_MS = 150;
/** A pointer that rested this long (ms) before the release has no speed. */
const MAX_PAUSE_MS = 50;

const preventDefault = (event: Event): void => event.preventDefault();

/** Keeps the browser from treating a drag as a swipe: after a quick one, it would ignore the next tap. */
function claimMoves(header: HTMLElement | null): () => void {
  header?.addEventListener("touchmove", preventDefault, { passive: false });
  return () => header?.removeEventListener("touchmove", preventDefault);
}

/** Moves a sheet down by `distance` (px) and fades the backdrop. If omitted, both return with a transition. */
function moveSheet(sheet: HTMLElement, distance?: number): void {
  const backdrop = sheet.previousElementSibling as HTMLElement;
  const transition = distance === undefined ? "" : "none";
  Object.assign(sheet.style, { transition, translate: distance === undefined ? "" : `0 ${distance}px` });
  Object.assign(backdrop.style, {
    transition,
    opacity: distance === undefined ? "" : 1 - distance / sheet.offsetHeight,
  });
}

/** Returns handlers for the header of a bottom sheet: dragging it down closes the sheet. */
export function usePullToClose(close: () => void) {
  const pull = useRef<{ finger: number; from: number; y: number; time: number; speed: number; sheet?: HTMLElement }>(
    undefined,
  );
  const finish = ({ pointerId, timeStamp }: PointerEvent, isReleased: boolean) => {
    if (pointerId !== pull.current?.finger) return;
    const { sheet, from, y, time, speed } = pull.current;
    pull.current = undefined;
    if (!sheet) return;
    moveSheet(sheet);
    const extrapolated = timeStamp - time < MAX_PAUSE_MS ? speed * EXTRAPOLATION_MS : 0;
    if (isReleased && y - from + extrapolated > sheet.offsetHeight / 3) close();
  };
  return {
    ref: claimMoves,
    onPointerDown({ pointerId, button, clientY, timeStamp, currentTarget, target }: PointerEvent) {
      if (pull.current || button > 0) return;
      // Captured because a mouse may leave the header immediately. Not on a button, which would miss its click.
      if (!(target as Element).closest("button")) currentTarget.setPointerCapture(pointerId);
      pull.current = { finger: pointerId, from: clientY, y: clientY, time: timeStamp, speed: 0 };
    },
    onPointerMove({ pointerId, clientY, timeStamp, currentTarget }: PointerEvent<HTMLElement>) {
      const drag = pull.current;
      if (pointerId !== drag?.finger) return;
      if (!drag.sheet) {
        if (clientY - drag.from < MOVE_TOLERANCE) return;
        // From now on, this is a drag: the button below the pointer must not be pressed.
        currentTarget.setPointerCapture(pointerId);
        drag.sheet = currentTarget.parentElement!;
        drag.from += MOVE_TOLERANCE;
      }
      drag.speed = (clientY - drag.y) / Math.max(timeStamp - drag.time, 1);
      drag.y = clientY;
      drag.time = timeStamp;
      moveSheet(drag.sheet, Math.max(clientY - drag.from, 0));
    },
    onPointerUp: (event: PointerEvent) => finish(event, true),
    onPointerCancel: (event: PointerEvent) => finish(event, false),
  };
}
