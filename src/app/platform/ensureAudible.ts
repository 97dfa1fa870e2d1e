import { debug } from "#app/base/debug";

/** Browsers start to play within this time (ms), or wait until the user touches the page. */
const START_TIMEOUT_MS = 500;
/** How long a touch can still start the sound (ms). Later, the sound is outdated. */
const MAX_DELAY_MS = 60_000;

/**
 * Returns whether the browser has started the sound. If not, the user's first touch starts it. `playing` returns the
 * current sound, because the first one may have ended or been replaced.
 */
export async function ensureAudible(playing: () => AudioContext | undefined): Promise<boolean> {
  await new Promise((done) => setTimeout(done, START_TIMEOUT_MS));
  if ((playing()?.state ?? "running") === "running") return true;
  // Fails if the sound ends before the browser has started it.
  const resume = () => playing()?.resume().catch(debug);
  addEventListener("click", resume, { capture: true, once: true, signal: AbortSignal.timeout(MAX_DELAY_MS) });
  return false;
}
