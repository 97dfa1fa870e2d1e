import type { Fail, Ok } from "#app/communication/rest/Fetch";

/** Delays (ms) of the retries, because the gateway needs some time to come online. */
const RETRIES = [5000, 5000, 5000, 5000];

export const ONCE = [0];
export const AT_ONCE = [1000, ...RETRIES];
/** For a gateway that has just received its network settings. */
export const AFTER_SETUP = [21_000, ...RETRIES];

/**
 * Sends a request after each delay (ms) until it succeeds. `fail` gets only the last error. Returns a function that
 * cancels the retries and prevents all callbacks.
 */
export function retryWithDelays(
  waits: readonly number[],
  send: (ok: Ok, fail: Fail) => void,
  ok: Ok,
  fail: Fail,
): () => void {
  let isOver = false;
  let timer: ReturnType<typeof setTimeout>;
  const next = ([wait, ...others]: readonly number[]) => {
    const failed = (failure: string) => {
      if (isOver) return;
      if (others.length > 0) next(others);
      else fail(failure);
    };
    timer = setTimeout(() => send((reply) => !isOver && ok(reply), failed), wait);
  };
  next(waits);
  return () => {
    isOver = true;
    clearTimeout(timer);
  };
}
