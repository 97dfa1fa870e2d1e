import { TOAST_TIME, toastShow } from "../../base/toast";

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
  if (mustBeRead) readUntil = Math.max(readUntil, now) + TOAST_TIME;
}
