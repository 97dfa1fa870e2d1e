import type { Fail, Ok } from "#app/communication/rest/Fetch";

/** The gateway comes online by and by. */
const RETRIES = [5000, 5000, 5000, 5000];

export const ONCE = [0];
export const AT_ONCE = [1000, ...RETRIES];
/** It was told its network a moment ago. */
export const AFTER_SETUP = [21_000, ...RETRIES];

/** Sends until it succeeds, after one wait (ms) after another; the last failure counts. Gives back how to end it: then nothing is told. */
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
