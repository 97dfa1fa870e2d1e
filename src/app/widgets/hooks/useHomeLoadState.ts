import { useCallback, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { loadHome } from "#app/communication/command/homeLoading";
import { session } from "#app/model/session";
import { useModelEvents } from "./useModel";

export type HomeLoadState = "loading" | "ready" | "failed";

function phaseNow(): HomeLoadState {
  if (!isCloudLogin() || session.loaded || session.fromCache) return "ready";
  return session.failed ? "failed" : "loading";
}

/** Returns whether the home data is loaded, and a function that loads it again. */
export function useHomeLoadState(): { phase: HomeLoadState; retry(): void } {
  const [asking, setAsking] = useState(false);
  useModelEvents("startGetAlarmList", "databaseLoginSuccess", "initDataFailed");
  const retry = useCallback(() => {
    setAsking(true);
    loadHome(() => setAsking(false));
  }, []);
  const phase = phaseNow();
  return { phase: asking && phase === "failed" ? "loading" : phase, retry };
}
