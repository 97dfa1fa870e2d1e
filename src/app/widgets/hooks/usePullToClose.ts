import { type PointerEvent, useRef } from "react";

/** A finger that moves less still taps. */
const SLACK = 10;
/** The sheet counts as where it would be so much later (ms): a flick is enough, and a last move back keeps it. */
const AHEAD = 150;
/** A finger that rested so long (ms) has no speed. */
const REST = 50;

const stay = (event: Event): void => event.preventDefault();

/** A pull is no swipe for the browser: after a quick one it would swallow the next tap. */
function claimMoves(header: HTMLElement | null): () => void {
  header?.addEventListener("touchmove", stay, { passive: false });
  return () => header?.removeEventListener("touchmove", stay);
}

/** Moves a sheet, and lightens the ground behind it; without a way both go back by themselves. */
function follow(sheet: HTMLElement, way?: number): void {
  const ground = sheet.previousElementSibling as HTMLElement;
  const transition = way === undefined ? "" : "none";
  Object.assign(sheet.style, { transition, translate: way === undefined ? "" : `0 ${way}px` });
  Object.assign(ground.style, { transition, opacity: way === undefined ? "" : 1 - way / sheet.offsetHeight });
}

/** Handlers for the header of a sheet that rises from the bottom edge: pulled down by it, the sheet closes. */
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
      // A mouse may leave the header at once; a button that is held gets its click all the same.
      if (!(target as Element).closest("button")) currentTarget.setPointerCapture(pointerId);
      pull.current = { finger: pointerId, from: clientY, y: clientY, time: timeStamp, speed: 0 };
    },
    onPointerMove({ pointerId, clientY, timeStamp, currentTarget }: PointerEvent<HTMLElement>) {
      const own = pull.current;
      if (pointerId !== own?.finger) return;
      if (!own.sheet) {
        if (clientY - own.from < SLACK) return;
        // From here on the button below the finger is not pressed.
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
