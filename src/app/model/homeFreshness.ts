import { emit } from "#app/base/events";
import { session } from "./session";

/** A short loss of the connection leaves the home as it looks (ms). */
const PATIENCE = 1000;

let aging: { timer: ReturnType<typeof setTimeout>; login: number } | undefined;

function show(outdated: boolean): void {
  Object.assign(session, { outdated, knownZones: [] });
  emit("homeAge");
}

/** Whether the phone knows the home as it is now. */
export const isHomeFresh = (): boolean => session.loaded && !session.outdated;

/** From now on the home may change without a word. */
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

/** The home is fresh, and whatever changes is told; or it is nobody's any more. */
export function markHomeCurrent(): void {
  clearTimeout(aging?.timer);
  aging = undefined;
  show(false);
}
