import { useCallback, useContext, useRef, useSyncExternalStore } from "react";
import { addListener, type EventName, timesEmitted } from "#app/base/events";
import { recordRevision, subscribeToRecord } from "#app/model/recordChanges";
import { CoveredContext } from "#app/navigation/CoveredContext";

/** Returns a count that doesn't change while the screen is covered, and catches up when it is visible again. */
function useCount(subscribe: (notify: () => void) => () => void, count: () => number): number {
  const covered = useContext(CoveredContext);
  const shownCount = useRef(count());
  const snapshot = () => {
    if (!covered) shownCount.current = count();
    return shownCount.current;
  };
  return useSyncExternalStore(subscribe, snapshot);
}

/**
 * Renders the component again when the record with this key has changed. Keys start with "d:" for a device, "v:" for a
 * virtual device, "m:" for a meter, "g:" for a gateway.
 */
export function useRecordRevision(key: string): number {
  return useCount(
    useCallback((notify) => subscribeToRecord(key, notify), [key]),
    () => recordRevision(key),
  );
}

/** No record has this key: its subscribers are only notified after the home was loaded, together with all others. */
const HOME_LOADED = "";

/**
 * Renders the component again on each event with one of these names, and after the home was loaded, which replaces all
 * records. Also handles events from before the component has subscribed.
 */
export function useModelEvents(...names: EventName[]): number {
  const all = names.join();
  return useCount(
    useCallback(
      (notify) => {
        const subscriptions = (all.split(",") as EventName[]).map((name) => addListener(name, notify));
        const unsubscribe = subscribeToRecord(HOME_LOADED, notify);
        return () => {
          for (const subscription of subscriptions) subscription.remove();
          unsubscribe();
        };
      },
      [all],
    ),
    () => names.reduce((sum, name) => sum + timesEmitted(name), recordRevision(HOME_LOADED)),
  );
}
