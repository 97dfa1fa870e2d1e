import { emit } from "#app/base/events";
import { reportSourceKeys, saveLastLogin } from "#app/model/AppData";
import { markHomeCurrent } from "#app/model/homeFreshness";
import { session } from "#app/model/session";
import { mobileInfoUpload } from "../requests/FetchByAccount";
import { client } from "../sync/broker";
import { InitDataAfterConnect } from "../sync/InitDataAfterConnect";
import { subscribeBusinessSync } from "./Mqtt";

/** Delays (ms) before a failed load is retried. The last delay repeats. */
const PAUSES = [3000, 6000, 15_000, 30_000, 60_000];

/** How long (ms) a load waits for the broker to confirm its subscriptions. */
const PATIENCE = 1000;

let failures = 0;
let repeat: ReturnType<typeof setTimeout> | undefined;
/** Increases with each connection to the broker. */
let connections = 0;
/** The latest load, until it ends. */
let running: { login: number } | undefined;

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
function whenFollowed(next: (isFollowed: boolean) => void, limit = Infinity): void {
  const confirmation = client?.confirmation;
  if (!confirmation) {
    next(true);
    return;
  }
  const impatience = new Promise<boolean>((done) => limit < Infinity && setTimeout(done, limit, false));
  void Promise.race([confirmation.then(() => true), impatience]).then(next);
}

/**
 * Loads the home. Waits for the broker's subscriptions first: otherwise reports that arrive during the load would be
 * lost. Loads again if the broker confirms them too late, or if the load returns gateways that weren't subscribed yet:
 * their reports may have been missed. Calls `done` first, on success and on failure.
 */
function load(isConnected: boolean, done = () => {}): void {
  const [login, connection] = [session.number, connections];
  const own = { login };
  running = own;
  clearTimeout(repeat);
  const links = new Set(reportSourceKeys());
  const isFollowing = () =>
    session.number === login && isConnected && connection === connections && client?.connected === true;
  const finish = (end: () => void) => () => {
    if (running === own) running = undefined;
    if (session.number !== login) return;
    done();
    if (isConnected) subscribeBusinessSync();
    end();
  };
  const loaded = (isFollowed: boolean) => {
    failures = 0;
    saveLastLogin();
    announceLoaded();
    if (!isFollowing()) return;
    if (isFollowed && reportSourceKeys().every((key) => links.has(key))) markHomeCurrent();
    else whenFollowed(() => isFollowing() && load(true));
  };
  const failed = () => {
    announceFailed();
    // No retry after a reconnect, which starts another load, or after the end of the login.
    const isWanted = () => !session.logoutReason && isFollowing();
    const pause = PAUSES[Math.min(failures++, PAUSES.length - 1)];
    if (isWanted()) repeat = setTimeout(() => isWanted() && load(true), pause);
  };
  const ask = (isFollowed: boolean) => {
    if (session.number !== login) return;
    InitDataAfterConnect(
      finish(() => loaded(isFollowed)),
      finish(failed),
    );
  };
  if (isConnected) whenFollowed(ask, PATIENCE);
  else ask(false);
}

/** Subscribes to the reports of the gateways known so far, then loads the home. */
function followAndLoad(done?: () => void): void {
  subscribeBusinessSync();
  load(true, done);
}

/** Loads the home. Announces the first success of a login, and failures before it. Calls `done` first in both cases. */
export const loadHome = (done?: () => void): void => (client?.connected ? followAndLoad(done) : load(false, done));

/**
 * Loads the home after each connection to the broker, and the first time also without one. Every failed attempt to
 * connect calls this, too, so it doesn't restart a load that is still waiting for a slow cloud.
 */
export function handleConnectionChange(connected: boolean): void {
  if (connected) {
    connections++;
    failures = 0;
    followAndLoad();
  } else if (!session.loaded && running?.login !== session.number) {
    load(false);
  }
}
