import { emit } from "#app/base/events";
import { session } from "./session";

/** Delay (ms) before the home is shown as stale, so that a short loss of the connection isn't visible. */
const PATIENCE = 1000;

let aging: { timer: ReturnType<typeof setTimeout>; login: number } | undefined;

function show(outdated: boolean): void {
  Object.assign(session, { outdated, knownZones: [] });
  emit("homeAge");
}

/** Whether the home data is up to date. */
export const isHomeFresh = (): boolean => session.loaded && !session.outdated;

/** Call this when the home's changes are no longer reported, because the connection was lost or is new. */
export function markHomeStale(): void {
  const login = session.number;
  if (session.outdated || aging?.login === login) return;
  clearTimeout(aging?.timer);
  const timer = setTimeout(() => {
    aging = undefined;
    if (session.number === login) show(true);
  }, PATIENCE);
  aging = { timer, login };
}

/** Call this when the home data is up to date and its changes are reported, or when the login has ended. */
export function markHomeCurrent(): void {
  clearTimeout(aging?.timer);
  aging = undefined;
  show(false);
}
