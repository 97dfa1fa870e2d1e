import { type EffectCallback, useEffect, useEffectEvent } from "react";

/** Runs `begin` once, when the component mounts. A returned function runs when it unmounts. */
export function useOnMount(begin: EffectCallback): void {
  const opened = useEffectEvent(begin);
  useEffect(() => opened(), []);
}
