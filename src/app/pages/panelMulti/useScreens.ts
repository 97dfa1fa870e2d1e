import { useState } from "react";
import type { DeviceRecord } from "../../base/records";
import { AppData } from "../../model/AppData";
import { useAppEvent } from "../../widgets/hooks/useAppEvent";
import { useConfiguration } from "../../widgets/hooks/useConfiguration";
import { useDevice } from "../../widgets/hooks/useModel";

/** For who shows a multifunction panel: its record as it is now, read again after each change. */
export function useScreens(device: DeviceRecord) {
  const { deviceKey } = device;
  const { load, phase, cover } = useConfiguration(deviceKey);
  const [isLoaded, setLoaded] = useState(false);
  useDevice(`d:${deviceKey}`);
  useAppEvent("screenConfigComplete", load);
  if (phase === "loaded" && !isLoaded) setLoaded(true);
  return { panel: AppData.deviceMap.get(deviceKey) ?? device, isLoaded, hasFailed: phase === "failed", load, cover };
}
