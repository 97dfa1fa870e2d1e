import { useContext, useSyncExternalStore } from "react";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { isForeground, onVisibility } from "#app/platform/appState";

/** Whether the user can see this page: no other page covers it, and the app is in the foreground. */
export function useIsPageVisible(): boolean {
  const covered = useContext(CoveredContext);
  return useSyncExternalStore(onVisibility, isForeground) && !covered;
}
