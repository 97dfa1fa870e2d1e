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

/** Logs out for a reason that the user didn't choose. */
export function logout(navigator: Navigator): void {
  openLogin(navigator, { passwordChanged: true });
}

/** The door's units are sought once in a run, when the cloud has first told of a home, and heard from then on. */
function meetDoor(): void {
  if (!isCloudLogin() || flags.__isFirstLogin___) return;
  startIntercomService();
  flags.__isFirstLogin___ = true;
}

/** What goes on for as long as somebody is logged in, whatever is on screen. */
export const mainPageEffects: PageEffect = (navigator) => {
  // First of all: the broker may report at any moment.
  stopEarlyListeners();
  const connection = addListener("mqttConnectionChanged", handleConnectionChange);
  registerPush();
  const endVisits = allowDoorCalls();
  const forcedLogout = addListener("localControlTCPClose", (reason) => {
    endVisits();
    if (isForeground()) session.logoutReason = reason;
    else logout(navigator);
  });
  const push = addListener("androidPush", (text) => openNotification(navigator, text));
  // Lost or found: either way the connection may be dead. Between the two the same event only beats time.
  const network = addListener("wifi_state_change", (state) => state !== "keepAlive" && reconnectNow());
  const wakeNoMore = onForeground(reconnectNow);
  const home = addListener("startGetAlarmList", meetDoor);
  // The home may have come before its page.
  if (session.loaded) meetDoor();

  return () => {
    // Before the link is cut, which is reported like a forced logout.
    for (const listener of [connection, forcedLogout, push, network, home]) listener.remove();
    wakeNoMore();
    endVisits();
    shownAlarms.clear();
    cameraMotion.close();
    disconnectHome();
    flags.__login__ = "logout";
  };
};
