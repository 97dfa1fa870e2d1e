import { addListener, emit } from "#app/base/events";
import { session } from "./session";

/** Delay (ms) before the home is shown as stale, so that a short loss of the connection isn't visible. */
const STALE_DELAY_MS = 1000;

let staleTimer: ReturnType<typeof setTimeout> | undefined;

function setStale(outdated: boolean): void {
  Object.assign(session, { outdated, knownZones: [], knownDevices: [] });
  emit("homeAge");
}

/** Whether the home data is up to date. */
export const isHomeFresh = (): boolean => session.loaded && !session.outdated;

/** Call this when the home's changes are no longer reported, because the connection was lost or is new. */
export function markHomeStale(): void {
  if (session.outdated) return;
  staleTimer ??= setTimeout(() => {
    staleTimer = undefined;
    setStale(true);
  }, STALE_DELAY_MS);
}

/** Call this when the home data is up to date and its changes are reported. */
export function markHomeFresh(): void {
  clearTimeout(staleTimer);
  staleTimer = undefined;
  setStale(false);
}

addListener("loginEnded", markHomeFresh);
