import { useContext } from "react";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { useBackKey } from "./useAppEvent";

/**
 * Calls `leave`, if given, instead of closing the page: on the back key, and on the back arrow of the title bar that
 * gets the returned props.
 */
export function useLeaveGuard(confirmLeaving: (() => void) | undefined) {
  const covered = useContext(CoveredContext);
  useBackKey(() => {
    if (!confirmLeaving || covered) return false;
    confirmLeaving();
    return true;
  });
  return { leftBackWithDialog: confirmLeaving };
}
