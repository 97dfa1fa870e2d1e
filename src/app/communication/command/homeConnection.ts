import { addListener, type Subscription } from "#app/base/events";
import { isGatewayLogin } from "#app/base/flags";
import { AppData, cleanMobileMemory, DataHandle } from "#app/model/AppData";
import type { LastLogin } from "#app/model/lastLogin";
import { endSession, session } from "#app/model/session";
import { cutTCPSocket } from "./gatewayConnection";
import { handleConnectionChange } from "./homeLoading";
import { disconnect, mqttReconnect } from "./Mqtt";

let listeners: Subscription[] = [];

/** Removes the listeners of `connectHomeEarly`. The main page adds its own. */
export function stopEarlyListeners(): void {
  for (const listener of listeners.splice(0)) listener.remove();
}

/** Connects to the broker and loads the home before the main page opens. `loaded` is called when the home is loaded. */
export function connectHomeEarly(login: LastLogin, loaded: () => void): void {
  const { account, userId, houseId, links, ...fields } = login;
  DataHandle({ ...fields, id: userId });
  Object.assign(AppData, { loginAccount: account, houseId, knownLinks: links });
  session.hasBegunConnecting = true;
  listeners = [
    addListener("mqttConnectionChanged", handleConnectionChange),
    addListener("startGetAlarmList", loaded),
    // The main page shows the reason.
    addListener("localControlTCPClose", (reason) => {
      session.logoutReason = reason;
    }),
  ];
  mqttReconnect(AppData.brokerName ?? "", AppData.brokerPassword ?? "");
}

/** Ends a login that has connected to its home, and clears all data before the next one. */
export function disconnectHome(): void {
  // Before the connection is closed: listeners would treat that as a forced logout.
  stopEarlyListeners();
  cleanMobileMemory();
  if (isGatewayLogin()) cutTCPSocket();
  disconnect();
  AppData.mqttConnected = undefined;
  endSession();
}

/** Ends everything that an earlier attempt to log in has started. */
export const resetLogin = (): void => (session.hasBegunConnecting ? disconnectHome() : endSession());
