/** A browser begins to play within this time, or keeps still until the user touches the page (ms). */
const START = 500;
/** A later touch makes nothing heard that is over (ms). */
const FRESH = 60_000;

/**
 * Whether the browser lets the user hear what plays. If not, the first touch starts it. `playing` gives the sound that plays
 * by then: it may be over, or another one has taken its place.
 */
export async function isAudible(playing: () => AudioContext | undefined): Promise<boolean> {
  await new Promise((done) => setTimeout(done, START));
  if ((playing()?.state ?? "running") === "running") return true;
  const wake = () => playing()?.resume();
  addEventListener("click", wake, { capture: true, once: true, signal: AbortSignal.timeout(FRESH) });
  return false;
}
