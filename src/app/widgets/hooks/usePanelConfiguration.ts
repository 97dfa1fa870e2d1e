import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { useOnMountBeforePaint } from "./useOnMountBeforePaint";
import { useRequest } from "./useRequest";

interface ConfigurationOptions {
  /** What the cover says meanwhile. */
  title?: string;
  /** In place of what the failure says; "" for nothing. */
  failToast?: string;
  /** The record has all there is. */
  isKnown?: boolean;
}

/**
 * For a page about a panel: reads its configuration when it opens, and again by `load`. Until then, and under a gateway
 * login, the record has what was known before. `cover` is to be drawn.
 */
export function usePanelConfiguration(deviceKey: string, { isKnown = false, ...texts }: ConfigurationOptions = {}) {
  const isRead = isCloudLogin() && !isKnown;
  const [phase, setPhase] = useState<"loading" | "loaded" | "failed">(isRead ? "loading" : "loaded");
  const { ask, cover } = useRequest();
  const load = () => {
    setPhase("loading");
    ask({
      ...texts,
      isRead: true,
      send: (ok, fail) => LoadLCDInfo(deviceKey, ok, fail),
      done: () => setPhase("loaded"),
      failed: () => setPhase("failed"),
    });
  };
  useOnMountBeforePaint(() => {
    if (isRead) load();
  });
  return { load, phase, cover };
}
