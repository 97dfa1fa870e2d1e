import { emit } from "#app/base/events";
import { session } from "./session";

/** Delay (ms) before the home is shown as stale, so that a short loss of the connection isn't visible. */
const STALE_DELAY_MS = 1000;

let pendingChange: { timer: ReturnType<typeof setTimeout>; login: number } | undefined;

function setStale(outdated: boolean): void {
  Object.assign(session, { outdated, knownZones: [] });
  emit("homeAge");
}

/** Whether the home data is up to date. */
export const isHomeFresh = (): boolean => session.loaded && !session.outdated;

/** Call this when the home's changes are no longer reported, because the connection was lost or is new. */
export function markHomeStale(): void {
  const login = session.number;
  if (session.outdated || pendingChange?.login === login) return;
  clearTimeout(pendingChange?.timer);
  const timer = setTimeout(() => {
    pendingChange = undefined;
    if (session.number === login) setStale(true);
  }, STALE_DELAY_MS);
  pendingChange = { timer, login };
}

/** Call this when the home data is up to date and its changes are reported, or when the login has ended. */
export function markHomeCurrent(): void {
  clearTimeout(pendingChange?.timer);
  pendingChange = undefined;
  setStale(false);
}
