import { useContext } from "react";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { useBackKey } from "./useAppEvent";

/** While there is a `leave`, it runs instead of the page's closing: by the back key, and by the title bar that gets the result. */
export function useLeaveGuard(leave: (() => void) | undefined) {
  const covered = useContext(CoveredContext);
  useBackKey(() => {
    if (!leave || covered) return false;
    leave();
    return true;
  });
  return { leftBackWithDialog: leave };
}
