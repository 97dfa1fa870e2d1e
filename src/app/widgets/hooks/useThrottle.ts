import { useEffect, useRef } from "react";

/**
 * Throttles a value that changes quickly: calls `callback` at most once per `gap` (ms), and always with the last value,
 * also when the component unmounts.
 */
export function useThrottle<T>(callback: (value: T) => void, gap: number) {
  const latestCallback = useRef(callback);
  latestCallback.current = callback;
  const pending = useRef<{ value: T; timer: ReturnType<typeof setTimeout> }>(undefined);
  const flush = useRef(() => {
    const last = pending.current;
    if (!last) return;
    clearTimeout(last.timer);
    pending.current = undefined;
    latestCallback.current(last.value);
  }).current;
  useEffect(() => flush, [flush]);
  return {
    update(value: T) {
      pending.current = { value, timer: pending.current?.timer ?? setTimeout(flush, gap) };
    },
    /** Drops the pending value: the caller reports the last one itself. */
    cancel() {
      clearTimeout(pending.current?.timer);
      pending.current = undefined;
    },
  };
}
