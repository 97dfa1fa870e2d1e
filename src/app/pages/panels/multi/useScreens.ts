import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";

/** Returns the current record of a multifunction panel, and loads its configuration again after each change. */
export function useScreens(device: DeviceRecord) {
  const panel = useLiveDevice(device);
  const { load, phase, loadingOverlay } = usePanelConfiguration(device.deviceKey);
  const [isLoaded, setLoaded] = useState(false);
  useAppEvent("screenConfigComplete", load);
  if (phase === "loaded" && !isLoaded) setLoaded(true);
  return { panel, isLoaded, hasFailed: phase === "failed", load, loadingOverlay };
}
