import { useContext, useSyncExternalStore } from "react";
import { Covered } from "#app/navigation/covered";
import { isForeground, onVisibility } from "#app/platform/appState";

/** Whether the user can see this page: nothing lies over it, and the app is in the foreground. */
export function useIsSeen(): boolean {
  const covered = useContext(Covered);
  return useSyncExternalStore(onVisibility, isForeground) && !covered;
}
