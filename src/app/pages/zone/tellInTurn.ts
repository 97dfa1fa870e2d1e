import { toastShow } from "../../base/toast";

/** As long as a message is on screen. */
const SHOWN = 2000;

let readUntil = 0;

/**
 * Says something once what must be read before it has been. Else "armed" would at once cover the name of the zone that
 * isn't.
 */
export function tellInTurn(text: string, mustBeRead = false): void {
  const now = performance.now();
  const wait = readUntil - now;
  if (wait > 0) setTimeout(() => toastShow(text), wait);
  else toastShow(text);
  if (mustBeRead) readUntil = Math.max(readUntil, now) + SHOWN;
}
