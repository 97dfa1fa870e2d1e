import { useContext } from "react";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { useBackKey } from "./useAppEvent";

/**
 * Calls `onLeave`, if given, instead of closing the page: on the back key, and on the back arrow of the title bar that
 * gets the returned props.
 */
export function useLeaveGuard(onLeave: (() => void) | undefined) {
  const covered = useContext(CoveredContext);
  useBackKey(() => {
    if (!onLeave || covered) return false;
    onLeave();
    return true;
  });
  return { leftBackWithDialog: onLeave };
}
