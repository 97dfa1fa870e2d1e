import { type PointerEvent, useRef } from "react";

/** A pointer that moves less than this (px) still taps. */
const SLACK = 10;
/** On release, the sheet counts as moved on for this time (ms): a flick closes it, a last move back keeps it open. */
const AHEAD = 150;
/** A pointer that rested this long (ms) before the release has no speed. */
const REST = 50;

const stay = (event: Event): void => event.preventDefault();

/** Keeps the browser from treating a drag as a swipe: after a quick one, it would ignore the next tap. */
function claimMoves(header: HTMLElement | null): () => void {
  header?.addEventListener("touchmove", stay, { passive: false });
  return () => header?.removeEventListener("touchmove", stay);
}

/** Moves a sheet down by `way` (px) and fades the backdrop. If omitted, both return with a transition. */
function follow(sheet: HTMLElement, way?: number): void {
  const ground = sheet.previousElementSibling as HTMLElement;
  const transition = way === undefined ? "" : "none";
  Object.assign(sheet.style, { transition, translate: way === undefined ? "" : `0 ${way}px` });
  Object.assign(ground.style, { transition, opacity: way === undefined ? "" : 1 - way / sheet.offsetHeight });
}

/** Returns handlers for the header of a bottom sheet: dragging it down closes the sheet. */
export function usePullToClose(close: () => void) {
  const pull = useRef<{ finger: number; from: number; y: number; time: number; speed: number; sheet?: HTMLElement }>(
    undefined,
  );
  const end = ({ pointerId, timeStamp }: PointerEvent, isLetGo: boolean) => {
    if (pointerId !== pull.current?.finger) return;
    const { sheet, from, y, time, speed } = pull.current;
    pull.current = undefined;
    if (!sheet) return;
    follow(sheet);
    const ahead = timeStamp - time < REST ? speed * AHEAD : 0;
    if (isLetGo && y - from + ahead > sheet.offsetHeight / 3) close();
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
      const own = pull.current;
      if (pointerId !== own?.finger) return;
      if (!own.sheet) {
        if (clientY - own.from < SLACK) return;
        // From now on, this is a drag: the button below the pointer must not be pressed.
        currentTarget.setPointerCapture(pointerId);
        own.sheet = currentTarget.parentElement!;
        own.from += SLACK;
      }
      own.speed = (clientY - own.y) / Math.max(timeStamp - own.time, 1);
      own.y = clientY;
      own.time = timeStamp;
      follow(own.sheet, Math.max(clientY - own.from, 0));
    },
    onPointerUp: (event: PointerEvent) => end(event, true),
    onPointerCancel: (event: PointerEvent) => end(event, false),
  };
}
