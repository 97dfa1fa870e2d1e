import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { useOnMountBeforePaint } from "./useOnMountBeforePaint";
import { useRequest } from "./useRequest";

interface ConfigurationOptions {
  /** Text of the loading overlay. */
  title?: string;
  /** Defaults to the error of the request; "" for no toast. */
  failToast?: string;
  /** The record is complete already: nothing is loaded. */
  isKnown?: boolean;
}

/**
 * For a page about a panel: loads its configuration when the page opens, and again by `load`. Until then, and with a
 * gateway login, the record has the last known configuration. Render `loadingOverlay`.
 */
export function usePanelConfiguration(deviceKey: string, { isKnown = false, ...texts }: ConfigurationOptions = {}) {
  const isRead = isCloudLogin() && !isKnown;
  const [phase, setPhase] = useState<"loading" | "loaded" | "failed">(isRead ? "loading" : "loaded");
  const { sendRequest, loadingOverlay } = useRequest();
  const load = () => {
    setPhase("loading");
    sendRequest({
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
  return { load, phase, loadingOverlay };
}
