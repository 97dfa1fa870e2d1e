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
const PATIENCE = 3000;

interface NetworkPromptViewProps {
  navigator: Navigator;
  /** The page's list, if the banner would cover its first rows. */
  list?: HTMLElement | null;
}

/** The banner below a tab's title bar while the broker can't be reached. A tap opens the gateway login. */
export function NetworkPromptView({ navigator, list }: NetworkPromptViewProps) {
  const [, repaint] = useReducer((count: number) => count + 1, 0);
  const timmer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const check = () => {
    clearTimeout(timmer.current);
    timmer.current = undefined;
    repaint();
  };
  useAppEvent("mqttConnectionChanged", (connected) => {
    if (!isForeground()) return;
    if (connected) check();
    else timmer.current ??= setTimeout(check, PATIENCE);
  });
  useEffect(() => {
    // The connection may have changed since the first paint.
    repaint();
    return onForeground(repaint);
  }, []);
  useEffect(() => () => clearTimeout(timmer.current), []);

  const isShown = AppData.mqttConnected === false && isCloudLogin();
  useBannerOffset(list, isShown);
  if (!isShown) return null;
  const openGatewayLogin = () =>
    navigator.resetTo({ name: "LocalControlGatewayList", component: "LocalControlGatewayList", isQuit: true });
  return (
    <button type="button" className="banner" onClick={openGatewayLogin}>
      <span className="one">
        {appText(session.isRefused ? "服务器拒绝连接，正在重试" : "当前网络不可用，请检查网络设置")}
      </span>
      <span className="one">{appText("点击跳转网关登录")}</span>
    </button>
  );
}
