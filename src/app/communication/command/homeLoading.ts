import { emit } from "#app/base/events";
import { reportSourceKeys, saveLastLogin } from "#app/model/AppData";
import { markHomeCurrent } from "#app/model/homeFreshness";
import { session } from "#app/model/session";
import { mobileInfoUpload } from "../requests/FetchByAccount";
import { client } from "../sync/broker";
import { InitDataAfterConnect } from "../sync/InitDataAfterConnect";
import { subscribeBusinessSync } from "./Mqtt";

/** How long a failed load rests before it is tried again (ms); the last pause stays. */
const PAUSES = [3000, 6000, 15_000, 30_000, 60_000];

/** So long a load waits for the broker to confirm that it follows the home (ms). */
const PATIENCE = 1000;

let failures = 0;
let repeat: ReturnType<typeof setTimeout> | undefined;
/** Grows with each connection to the broker. */
let connections = 0;
/** The newest load, until it ends. */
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

/** Calls back once the broker has confirmed that it follows all it was asked to, or after `limit` ms without its word. */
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
 * What comes during a load would be lost, so the home is followed first. Of what the broker confirms too late, and of what
 * only the load itself brings, reports may have been missed: then the next load tells for sure. `done` comes first,
 * whatever the end.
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
    // Every connection brings a load of its own, and a login that has ended needs none.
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

/** The broker follows the home from now on, as far as it is known. */
function followAndLoad(done?: () => void): void {
  subscribeBusinessSync();
  load(true, done);
}

/** Loads the home; the first success in a login, and a failure before it, are announced. `done` comes first, either way. */
export const loadHome = (done?: () => void): void => (client?.connected ? followAndLoad(done) : load(false, done));

/**
 * Follows the broker's reports: every connection brings a fresh home, and without one the first home comes all the same.
 * Each attempt that fails is told of here: a slow cloud is left to answer.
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
