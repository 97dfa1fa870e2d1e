import { useEffect, useRef } from "react";
import { AppData } from "#app/model/AppData";
import { subscribeToRecord } from "#app/model/recordChanges";

/** Calls the latest `lost` when the device was removed from the home, even while other pages cover this one. */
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
