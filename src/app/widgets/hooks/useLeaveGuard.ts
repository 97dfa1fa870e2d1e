import { useContext } from "react";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { useBackKey } from "./useAppEvent";

/**
 * Calls `leave`, if given, instead of closing the page: on the back key, and on the back arrow of the title bar that
 * gets the returned props.
 */
export function useLeaveGuard(leave: (() => void) | undefined) {
  const covered = useContext(CoveredContext);
  useBackKey(() => {
    if (!leave || covered) return false;
    leave();
    return true;
  });
  return { leftBackWithDialog: leave };
}
