import { type EffectCallback, useEffectEvent, useLayoutEffect } from "react";

/** Like `useOnMount`, but runs before the first paint. */
export function useOnMountBeforePaint(begin: EffectCallback): void {
  const opened = useEffectEvent(begin);
  useLayoutEffect(() => opened(), []);
}
