import { addListener } from "#app/base/events";
import { flags, isCloudLogin } from "#app/base/flags";
import { disconnectHome, stopEarlyListeners } from "#app/communication/command/homeConnection";
import { handleConnectionChange } from "#app/communication/command/homeLoading";
import { reconnectNow } from "#app/communication/command/Mqtt";
import { registerPush } from "#app/communication/requests/pushRegistration";
import { allowDoorCalls, startIntercomService } from "#app/communication/sync/intercom/intercomService";
import { session } from "#app/model/session";
import type { Navigator, PageEffect } from "#app/navigation/stack";
import { openLogin } from "#app/pages/entry/login/openLogin";
import { isForeground, onForeground } from "#app/platform/appState";
import { cameraMotion } from "#app/platform/cameraMotion";
import { shownAlarms } from "#app/platform/shownAlarms";
import { openNotification } from "./openNotification";

/** Logs the user out for a reason other than their own request. */
export function openLoginAfterForcedLogout(navigator: Navigator): void {
  openLogin(navigator, { passwordChanged: true });
}

/**
 * Starts searching for the indoor stations and listening to them: once per app start, after the first load from the
 * cloud.
 */
function startIntercomOnce(): void {
  if (!isCloudLogin() || flags.__isFirstLogin___) return;
  startIntercomService();
  flags.__isFirstLogin___ = true;
}

/** Tasks that run as long as a user is logged in, whichever page is open. */
export const loginTasks: PageEffect = (navigator) => {
  // First take over from the early listeners, because the broker may report at any time.
  stopEarlyListeners();
  const connection = addListener("mqttConnectionChanged", handleConnectionChange);
  registerPush();
  const endDoorCalls = allowDoorCalls();
  const forcedLogout = addListener("localControlTCPClose", (reason) => {
    endDoorCalls();
    if (isForeground()) session.logoutReason = reason;
    else openLoginAfterForcedLogout(navigator);
  });
  const push = addListener("androidPush", (text) => openNotification(navigator, text));
  // The connection may be dead after the network was lost or found. "keepAlive" is only a heartbeat.
  const network = addListener("wifi_state_change", (state) => state !== "keepAlive" && reconnectNow());
  const stopForegroundListener = onForeground(reconnectNow);
  const homeLoaded = addListener("startGetAlarmList", startIntercomOnce);
  // The home may have been loaded before this page opened.
  if (session.loaded) startIntercomOnce();

  return () => {
    // Remove the listeners before disconnecting, which emits the same event as a forced logout.
    for (const listener of [connection, forcedLogout, push, network, homeLoaded]) listener.remove();
    stopForegroundListener();
    endDoorCalls();
    shownAlarms.clear();
    cameraMotion.close();
    disconnectHome();
    flags.__login__ = "logout";
  };
};
