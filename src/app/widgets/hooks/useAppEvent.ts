import { useEffect, useLayoutEffect, useRef } from "react";
import { addListener, type EventName } from "#app/base/events";
import type { Payloads } from "#app/base/Payloads";
import { addBackHandler, type BackHandler } from "#app/navigation/backKey";

/** Calls the latest `callback` on each event with this name while the component is mounted. */
export function useAppEvent<N extends EventName>(name: N, callback: (payload: Payloads[N]) => void): void {
  const latestCallback = useRef(callback);
  latestCallback.current = callback;
  useEffect(() => {
    const subscription = addListener(name, (payload) => latestCallback.current(payload));
    return () => subscription.remove();
  }, [name]);
}

/** Calls the latest `handler` when the back key is pressed while the component is mounted. */
export function useBackKey(handler: BackHandler): void {
  const latestHandler = useRef(handler);
  latestHandler.current = handler;
  // `useEffect` runs later than the change on the screen: a dialog that has just closed would still handle the key.
  useLayoutEffect(() => addBackHandler(() => latestHandler.current()), []);
}
