import { addListener } from "#app/base/events";
import { AppData, DataHandle, saveLogin } from "#app/model/AppData";
import { readSavedLogin } from "#app/model/savedAccounts";
import { session } from "#app/model/session";
import { forceLogout, reLogin } from "../rest/Fetch";

/** How long (ms) the broker may reject a login that only the user can renew. Until then, the broker may be wrong. */
const USER_RENEWAL_TIMEOUT_MS = 60_000;
/** Maximum time (ms) counted between two attempts. They are a few seconds apart, unless the phone was asleep. */
const MAX_ATTEMPT_GAP_MS = 10_000;
/** Delay (ms) before the next request to the cloud if it didn't reply or had an internal error. */
const RETRY_DELAY_MS = 30_000;
/** The delay doubles while the broker rejects the renewed logins, too, up to this maximum (ms). */
const MAX_RETRY_DELAY_MS = 3600_000;

/** State since the broker began to reject a login. */
interface Rejection {
  lastAt: number;
  duration: number;
  /** No request is sent to the cloud before this time. */
  nextRequestAt: number;
  /** Delay (ms) after the next renewed login before another one is requested. */
  pause: number;
  /** Whether the login that another tab may have saved was tried, too. */
  hasTriedSavedLogin: boolean;
}

let rejection: Rejection | undefined;

/** Call this when the broker has accepted the login. */
export function clearLoginRejection(): void {
  rejection = undefined;
}
addListener("loginEnded", clearLoginRejection);

/** Whether a result code is about the account. All other errors may be temporary. */
const isAboutAccount = (code = ""): boolean => /^25\d\d$/.test(code);

/** Logs in to the cloud again, and calls `connect` when the new credentials are stored. */
function logInAgain(thisRejection: Rejection, connect: () => void): void {
  thisRejection.nextRequestAt = Infinity;
  const delayNextRequest = (pause = RETRY_DELAY_MS) => {
    thisRejection.nextRequestAt = Date.now() + pause;
  };
  reLogin(
    (reply) => {
      if (!reply.brokerName) return delayNextRequest();
      delayNextRequest(thisRejection.pause);
      thisRejection.pause = Math.min(2 * thisRejection.pause, MAX_RETRY_DELAY_MS);
      DataHandle(reply);
      saveLogin();
      // The broker may have accepted the old login in the meantime.
      if (thisRejection === rejection) connect();
    },
    (code) => {
      if (!isAboutAccount(code)) delayNextRequest();
      else if (thisRejection === rejection) forceLogout();
    },
    () => {},
  );
}

/**
 * Call this whenever the broker rejects the login. Renews the login, or logs out if the cloud rejects it, too, or if
 * only the user can renew it. Until then, the attempts to connect continue.
 */
export async function renewLogin(connect: () => void): Promise<void> {
  const now = Date.now();
  rejection ??= { lastAt: now, duration: 0, nextRequestAt: 0, pause: RETRY_DELAY_MS, hasTriedSavedLogin: false };
  const thisRejection = rejection;
  thisRejection.duration += Math.min(now - thisRejection.lastAt, MAX_ATTEMPT_GAP_MS);
  thisRejection.lastAt = now;

  const { newest, autoLogin } = await readSavedLogin();
  if (thisRejection !== rejection || session.logoutReason || now < thisRejection.nextRequestAt) return;
  // Another tab may have ended this login: then it isn't renewed.
  if (!autoLogin || !newest || newest.userName !== AppData.loginAccount) return;
  const { known, loginType, secret } = newest;
  if (!thisRejection.hasTriedSavedLogin && known && known.brokerPassword !== AppData.brokerPassword) {
    thisRejection.hasTriedSavedLogin = true;
    DataHandle({ ...known, id: known.userId });
    connect();
  } else if (loginType === "userName" && secret) {
    AppData.password = secret;
    logInAgain(thisRejection, connect);
  } else if (thisRejection.duration >= USER_RENEWAL_TIMEOUT_MS) {
    forceLogout();
  }
}
