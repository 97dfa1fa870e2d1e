import { useEffect, useRef, useState } from "react";
import { flags } from "#app/base/flags";
import { toastShow } from "#app/base/toast";
import { cutTCPSocket, type DiscoveryReply, receiveCurrentGateway } from "#app/communication/command/gatewayConnection";
import { resetLogin } from "#app/communication/command/homeConnection";
import { closeJPushAction } from "#app/communication/requests/pushRegistration";
import { AppData, cleanMobileMemory } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

interface GatewayLogin {
  busy: boolean;
  loginAction(gateway: DiscoveryReply | undefined): void;
}

/** Opens the home behind a gateway. Leaving the screen cancels the login. */
export function useGatewayLogin(navigator: Navigator): GatewayLogin {
  const [busy, setBusy] = useState(false);
  const isRunning = useRef(false);

  useEffect(
    () => () => {
      if (!isRunning.current) return;
      isRunning.current = false;
      resetLogin();
      cutTCPSocket();
      cleanMobileMemory();
    },
    [],
  );

  const loginAction = (gateway: DiscoveryReply | undefined) => {
    if (isRunning.current) return;
    flags.__login__ = false;
    if (!gateway) {
      toastShow(appText("请选择一个网关"));
      return;
    }
    resetLogin();
    isRunning.current = true;
    setBusy(true);
    const finish = (callback: () => void) => () => {
      if (!isRunning.current) return;
      isRunning.current = false;
      setBusy(false);
      callback();
    };
    const openHome = () => {
      closeJPushAction("gateway");
      // Otherwise pages would still change the home of the account that was logged in before.
      Object.assign(AppData, { token: undefined, refreshToken: undefined });
      navigator.resetTo({ name: "MainPage", component: "MainPage" });
    };
    const onRejected = () => {
      // Otherwise the next login would send this house's id to the cloud.
      cleanMobileMemory();
      toastShow(appText("请先登录,再使用本地控制功能"));
    };
    receiveCurrentGateway(gateway, finish(openHome), finish(onRejected));
  };
  return { busy, loginAction };
}
