import { useEffect, useRef } from "react";
import { AppData } from "#app/model/AppData";
import { subscribeToRecord } from "#app/model/recordChanges";

/** Calls the newest `lost` once the home doesn't have a device any more, also while other pages lie above this one. */
export function useOnDeviceRemoved(deviceKey: string | undefined, lost: () => void): void {
  const newest = useRef(lost);
  newest.current = lost;
  useEffect(() => {
    if (!deviceKey || !AppData.deviceMap.has(deviceKey)) return;
    return subscribeToRecord(`d:${deviceKey}`, () => {
      if (!AppData.deviceMap.has(deviceKey)) newest.current();
    });
  }, [deviceKey]);
}
