import { useEffect, useReducer, useRef } from "react";
import { isCloudLogin } from "#app/base/flags";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import type { Navigator } from "#app/navigation/stack";
import { isForeground, onForeground } from "#app/platform/appState";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "../hooks/useAppEvent";
import { useBannerOffset } from "./useBannerOffset";

/** Delay before the banner is shown (ms): a short interruption isn't worth one. */
const BANNER_DELAY_MS = 3000;

/** Returns why the broker can't be reached, `undefined` if it can. */
function useConnectionError(): string | undefined {
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const check = () => {
    clearTimeout(timer.current);
    timer.current = undefined;
    rerender();
  };
  useAppEvent("mqttConnectionChanged", (connected) => {
    if (!isForeground()) return;
    if (connected) check();
    else timer.current ??= setTimeout(check, BANNER_DELAY_MS);
  });
  useEffect(() => {
    // The connection may have changed since the first paint.
    rerender();
    return onForeground(rerender);
  }, []);
  useEffect(() => () => clearTimeout(timer.current), []);

  if (AppData.mqttConnected !== false || !isCloudLogin()) return undefined;
  return appText(session.isRefused ? "服务器拒绝连接，正在重试" : "当前网络不可用，请检查网络设置");
}

/** Screen readers read a lost connection once, whatever is open. */
export const NetworkAlert = () => (
  <p className="spoken" aria-live="assertive">
    {useConnectionError()}
  </p>
);

interface NetworkPromptViewProps {
  navigator: Navigator;
  /** The page's list, if the banner would cover its first rows. */
  list?: HTMLElement | null;
}

/** The banner below a tab's title bar while the broker can't be reached. A tap opens the gateway login. */
export function NetworkPromptView({ navigator, list }: NetworkPromptViewProps) {
  const error = useConnectionError();
  useBannerOffset(list, error !== undefined);
  if (error === undefined) return null;
  const openGatewayLogin = () =>
    navigator.resetTo({ name: "LocalControlGatewayList", component: "LocalControlGatewayList", isQuit: true });
  return (
    <button type="button" className="banner" onClick={openGatewayLogin}>
      <span className="one">{error}</span>
      <span className="one">{appText("点击跳转网关登录")}</span>
    </button>
  );
}
