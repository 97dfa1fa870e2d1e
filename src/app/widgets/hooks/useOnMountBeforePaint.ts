import { type EffectCallback, useEffectEvent, useLayoutEffect } from "react";

/** Runs once, when the page or view opens, before it is painted; what that gives back runs when it closes. */
export function useOnMountBeforePaint(begin: EffectCallback): void {
  const opened = useEffectEvent(begin);
  useLayoutEffect(() => opened(), []);
}
