import { useEffect, useRef } from "react";
import { AppData } from "#app/model/AppData";
import { sleepUntil } from "#app/model/wake";

/** Calls the newest `lost` once the home doesn't have a device any more, also while other pages lie above this one. */
export function useLoss(deviceKey: string | undefined, lost: () => void): void {
  const newest = useRef(lost);
  newest.current = lost;
  useEffect(() => {
    if (!deviceKey || !AppData.deviceMap.has(deviceKey)) return;
    return sleepUntil(`d:${deviceKey}`, () => {
      if (!AppData.deviceMap.has(deviceKey)) newest.current();
    });
  }, [deviceKey]);
}
