import { emit } from "../../base/events";
import { catchUp } from "../../model/homeAge";
import { session } from "../../model/session";
import { mobileInfoUpload } from "../requests/FetchByAccount";
import { client } from "../sync/broker";
import { InitDataAfterConnect } from "../sync/InitDataAfterConnect";
import { subscribeBusinessSync } from "./Mqtt";

function announceLoaded(): void {
  if (client?.connected) catchUp();
  if (session.loaded) return;
  session.loaded = true;
  session.failed = false;
  emit("startGetPosition", true);
  emit("startGetAlarmList", true);
  mobileInfoUpload();
}

function announceFailed(): void {
  if (session.loaded) return;
  session.failed = true;
  emit("initDataFailed");
}

/** Loads the home; the first success in a login, and a failure before it, are announced. `done` comes first, either way. */
export function loadHome(done = () => {}): void {
  const login = session.number;
  const finish = (announce: () => void) => () => {
    if (session.number !== login) return;
    done();
    announce();
  };
  InitDataAfterConnect(finish(announceLoaded), finish(announceFailed));
}

/** Follows the broker's reports: every connection brings a fresh home, and without one the first home comes all the same. */
export function followConnection(connected: boolean): void {
  if (connected) {
    // What comes during the load would be lost; the load itself may bring more to subscribe.
    subscribeBusinessSync();
    loadHome(subscribeBusinessSync);
  } else if (!session.loaded) {
    loadHome();
  }
}
