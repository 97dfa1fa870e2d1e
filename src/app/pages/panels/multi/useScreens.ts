import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";

/** For who shows a multifunction panel: its record as it is now, read again after each change. */
export function useScreens(device: DeviceRecord) {
  const panel = useLiveDevice(device);
  const { load, phase, cover } = usePanelConfiguration(device.deviceKey);
  const [isLoaded, setLoaded] = useState(false);
  useAppEvent("screenConfigComplete", load);
  if (phase === "loaded" && !isLoaded) setLoaded(true);
  return { panel, isLoaded, hasFailed: phase === "failed", load, cover };
}
