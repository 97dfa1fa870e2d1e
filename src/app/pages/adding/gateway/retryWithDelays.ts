import type { Fail, Ok } from "#app/communication/rest/Fetch";

/** Delays (ms) of the retries, because the gateway needs some time to come online. */
const RETRIES = [5000, 5000, 5000, 5000];

export const NO_RETRY_DELAYS = [0];
export const DEFAULT_DELAYS = [1000, ...RETRIES];
/** For a gateway that has just received its network settings. */
export const AFTER_SETUP_DELAYS = [21_000, ...RETRIES];

/**
 * Sends a request after each delay (ms) until it succeeds. `fail` gets only the last error. Returns a function that
 * cancels the retries and prevents all callbacks.
 */
export function retryWithDelays(
  delays: readonly number[],
  send: (ok: Ok, fail: Fail) => void,
  ok: Ok,
  fail: Fail,
): () => void {
  let isCanceled = false;
  let timer: ReturnType<typeof setTimeout>;
  const sendAfter = ([delay, ...others]: readonly number[]) => {
    const onError = (failure: string) => {
      if (isCanceled) return;
      if (others.length > 0) sendAfter(others);
      else fail(failure);
    };
    timer = setTimeout(() => send((reply) => !isCanceled && ok(reply), onError), delay);
  };
  sendAfter(delays);
  return () => {
    isCanceled = true;
    clearTimeout(timer);
  };
}
