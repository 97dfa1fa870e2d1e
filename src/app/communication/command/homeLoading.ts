import { addListener, emit } from "#app/base/events";
import { reportSourceKeys, saveLastLogin } from "#app/model/AppData";
import { markHomeFresh } from "#app/model/homeFreshness";
import { bindToLogin, session } from "#app/model/session";
import { mobileInfoUpload } from "../requests/FetchByAccount";
import { client } from "../sync/broker";
import { InitDataAfterConnect } from "../sync/InitDataAfterConnect";
import { subscribeBusinessSync } from "./Mqtt";

/** Delays (ms) before a failed load is retried. The last delay repeats. */
const RETRY_DELAYS_MS = [3000, 6000, 15_000, 30_000, 60_000];

/** How long (ms) a load waits for the broker to confirm its subscriptions. */
const SUBSCRIBE_TIMEOUT_MS = 1000;

let failures = 0;
let retryTimer: ReturnType<typeof setTimeout> | undefined;
/** Increases with each connection to the broker, and when the login ends. */
let connections = 0;
/** The latest load, until it ends. */
let running: object | undefined;
addListener("loginEnded", () => {
  connections++;
  running = undefined;
});

function announceLoaded(): void {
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

/** Calls back when the broker has confirmed all subscriptions (true), or after `limit` ms (false). */
function whenSubscribed(next: (isSubscribed: boolean) => void, limit = Infinity): void {
  const confirmation = client?.confirmation;
  if (!confirmation) {
    next(true);
    return;
  }
  const timeout = new Promise<boolean>((done) => limit < Infinity && setTimeout(done, limit, false));
  void Promise.race([confirmation.then(() => true), timeout]).then(next);
}

/**
 * Loads the home. Waits for the broker's subscriptions first: otherwise reports that arrive during the load would be
 * lost. Loads again if the broker confirms them too late, or if the load returns gateways that weren't subscribed yet:
 * their reports may have been missed. Calls `done` before it announces the success or failure.
 */
function load(isConnected: boolean, done = () => {}): void {
  const connection = connections;
  const thisLoad = {};
  running = thisLoad;
  clearTimeout(retryTimer);
  const subscribedKeys = new Set(reportSourceKeys());
  const isStillConnected = () => isConnected && connection === connections && client?.connected === true;
  const finish = (end: () => void) =>
    bindToLogin(() => {
      if (running === thisLoad) running = undefined;
      done();
      if (isConnected) subscribeBusinessSync();
      end();
    });
  const loaded = (isSubscribed: boolean) => {
    failures = 0;
    saveLastLogin();
    announceLoaded();
    if (!isStillConnected()) return;
    if (isSubscribed && reportSourceKeys().every((key) => subscribedKeys.has(key))) markHomeFresh();
    else whenSubscribed(() => isStillConnected() && load(true));
  };
  const failed = () => {
    announceFailed();
    // No retry after a reconnect, which starts another load, or after the end of the login.
    const shouldRetry = () => !session.logoutReason && isStillConnected();
    const delay = RETRY_DELAYS_MS[Math.min(failures++, RETRY_DELAYS_MS.length - 1)];
    if (shouldRetry()) retryTimer = setTimeout(() => shouldRetry() && load(true), delay);
  };
  const requestHome = bindToLogin((isSubscribed: boolean) =>
    InitDataAfterConnect(
      finish(() => loaded(isSubscribed)),
      finish(failed),
    ),
  );
  if (isConnected) whenSubscribed(requestHome, SUBSCRIBE_TIMEOUT_MS);
  else requestHome(false);
}

/** Subscribes to the reports of the gateways known so far, then loads the home. */
function subscribeAndLoad(done?: () => void): void {
  subscribeBusinessSync();
  load(true, done);
}

/** Loads the home, and calls `done`. Then announces the first success of a login, and failures before it. */
export const loadHome = (done?: () => void): void => (client?.connected ? subscribeAndLoad(done) : load(false, done));

/**
 * Loads the home after each connection to the broker, and the first time also without one. Every failed attempt to
 * connect calls this, too, so it doesn't restart a load that is still waiting for a slow cloud.
 */
export function handleConnectionChange(connected: boolean): void {
  if (connected) {
    connections++;
    failures = 0;
    subscribeAndLoad();
  } else if (!session.loaded && !running) {
    load(false);
  }
}
