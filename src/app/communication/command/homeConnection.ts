import { addListener, type Subscription } from "#app/base/events";
import { isGatewayLogin } from "#app/base/flags";
import { AppData, cleanMobileMemory, DataHandle } from "#app/model/AppData";
import { markHomeCurrent } from "#app/model/homeFreshness";
import type { LastLogin } from "#app/model/lastLogin";
import { endSession, session } from "#app/model/session";
import { cutTCPSocket } from "./gatewayConnection";
import { handleConnectionChange } from "./homeLoading";
import { disconnect, mqttReconnect } from "./Mqtt";

let listeners: Subscription[] = [];

/** From now on somebody else follows the connection. */
export function stopEarlyListeners(): void {
  for (const listener of listeners.splice(0)) listener.remove();
}

/** Connects to the broker and asks for the home before any page stands that shows it; `loaded` when it is there. */
export function connectHomeEarly(login: LastLogin, loaded: () => void): void {
  const { account, userId, houseId, links, ...fields } = login;
  DataHandle({ ...fields, id: userId });
  Object.assign(AppData, { loginAccount: account, houseId, knownLinks: links });
  session.isReached = true;
  listeners = [
    addListener("mqttConnectionChanged", handleConnectionChange),
    addListener("startGetAlarmList", loaded),
    // The home's page tells why.
    addListener("localControlTCPClose", (reason) => {
      session.logoutReason = reason;
    }),
  ];
  mqttReconnect(AppData.brokerName ?? "", AppData.brokerPassword ?? "");
}

/** Ends a login that has reached its home, and leaves nothing of that to the next one. */
export function disconnectHome(): void {
  // Before the link is cut, which is reported like a forced logout.
  stopEarlyListeners();
  cleanMobileMemory();
  if (isGatewayLogin()) cutTCPSocket();
  disconnect();
  AppData.mqttConnected = undefined;
  endSession();
  markHomeCurrent();
}

/** Ends what an earlier try to log in has begun. */
export const resetLogin = (): void => (session.isReached ? disconnectHome() : endSession());
