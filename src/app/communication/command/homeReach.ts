import { addListener, type Subscription } from "#app/base/events";
import { isGatewayLogin } from "#app/base/flags";
import { AppData, cleanMobileMemory, DataHandle } from "#app/model/AppData";
import { catchUp } from "#app/model/homeAge";
import type { KnownLogin } from "#app/model/knownLogin";
import { endSession, session } from "#app/model/session";
import { followConnection } from "./homeLoading";
import { cutTCPSocket } from "./lanLink";
import { disconnect, mqttReconnect } from "./Mqtt";

let listeners: Subscription[] = [];

/** From now on somebody else follows the connection. */
export function handOver(): void {
  for (const listener of listeners.splice(0)) listener.remove();
}

/** Connects to the broker and asks for the home before any page stands that shows it; `loaded` when it is there. */
export function reachHome(login: KnownLogin, loaded: () => void): void {
  const { account, userId, houseId, links, ...fields } = login;
  DataHandle({ ...fields, id: userId });
  Object.assign(AppData, { loginAccount: account, houseId, knownLinks: links });
  session.isReached = true;
  listeners = [
    addListener("mqttConnectionChanged", followConnection),
    addListener("startGetAlarmList", loaded),
    // The home's page tells why.
    addListener("localControlTCPClose", (reason) => {
      session.logoutReason = reason;
    }),
  ];
  mqttReconnect(AppData.brokerName ?? "", AppData.brokerPassword ?? "");
}

/** Ends a login that has reached its home, and leaves nothing of that to the next one. */
export function leaveHome(): void {
  // Before the link is cut, which is reported like a forced logout.
  handOver();
  cleanMobileMemory();
  if (isGatewayLogin()) cutTCPSocket();
  disconnect();
  AppData.mqttConnected = undefined;
  endSession();
  catchUp();
}

/** Ends what an earlier try to log in has begun. */
export const endLogin = (): void => (session.isReached ? leaveHome() : endSession());
