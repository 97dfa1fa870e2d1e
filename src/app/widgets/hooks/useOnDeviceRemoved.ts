import { useEffect, useRef } from "react";
import { AppData } from "#app/model/AppData";
import { subscribeToRecord } from "#app/model/recordChanges";

/** Calls the latest `onRemoved` when the device was removed from the home, even while other pages cover this one. */
export function useOnDeviceRemoved(deviceKey: string | undefined, onRemoved: () => void): void {
  const latestCallback = useRef(onRemoved);
  latestCallback.current = onRemoved;
  useEffect(() => {
    if (!deviceKey || !AppData.deviceMap.has(deviceKey)) return;
    return subscribeToRecord(`d:${deviceKey}`, () => {
      if (!AppData.deviceMap.has(deviceKey)) latestCallback.current();
    });
  }, [deviceKey]);
}
