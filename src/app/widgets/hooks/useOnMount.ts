import { type EffectCallback, useEffect, useEffectEvent } from "react";

/** Runs once, when the page or view opens; what that gives back runs when it closes. */
export function useOnMount(begin: EffectCallback): void {
  const opened = useEffectEvent(begin);
  useEffect(() => opened(), []);
}
