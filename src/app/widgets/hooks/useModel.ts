import { useCallback, useContext, useRef, useSyncExternalStore } from "react";
import { addListener, type EventName, timesEmitted } from "#app/base/events";
import { recordRevision, subscribeToRecord } from "#app/model/recordChanges";
import { CoveredContext } from "#app/navigation/CoveredContext";

/** A count that stands still while the screen is covered, and catches up when it returns. */
function useCount(subscribe: (wake: () => void) => () => void, count: () => number): number {
  const covered = useContext(CoveredContext);
  const shown = useRef(count());
  const snapshot = () => {
    if (!covered) shown.current = count();
    return shown.current;
  };
  return useSyncExternalStore(subscribe, snapshot);
}

/** Repaints when the record under this key was written: "d:" device, "v:" virtual device, "m:" meter, "g:" gateway. */
export function useRecordRevision(key: string): number {
  return useCount(
    useCallback((sleeper) => subscribeToRecord(key, sleeper), [key]),
    () => recordRevision(key),
  );
}

/** No record has this key: it is woken only with all others, after a fresh load. */
const LOAD = "";

/**
 * Repaints on each event of these names, whatever it carries, and after a fresh load, which replaces all records; also
 * on what came before the screen stood.
 */
export function useModelEvents(...names: EventName[]): number {
  const all = names.join();
  return useCount(
    useCallback(
      (wake) => {
        const subscriptions = (all.split(",") as EventName[]).map((name) => addListener(name, wake));
        const sleepNoMore = subscribeToRecord(LOAD, wake);
        return () => {
          for (const subscription of subscriptions) subscription.remove();
          sleepNoMore();
        };
      },
      [all],
    ),
    () => names.reduce((sum, name) => sum + timesEmitted(name), recordRevision(LOAD)),
  );
}
