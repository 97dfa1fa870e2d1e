import { AppData, DataHandle, saveLogin } from "#app/model/AppData";
import { readSavedLogin } from "#app/model/savedAccounts";
import { session } from "#app/model/session";
import { forceLogout, reLogin } from "../rest/Fetch";

/** How long (ms) the broker may reject a login that only the user can renew. Before, it may be the broker's error. */
const PATIENCE = 60_000;
/** Maximum time (ms) counted between two attempts. They are a few seconds apart, unless the phone was asleep. */
const AWAKE = 10_000;
/** Delay (ms) before the cloud is asked again if it didn't reply or had an error itself. */
const PAUSE = 30_000;
/** The delay doubles while the broker rejects the renewed logins, too, up to this maximum (ms). */
const LONGEST_PAUSE = 3600_000;

/** State since the broker began to reject a login. */
interface Refusal {
  login: number;
  lastAt: number;
  lasted: number;
  /** The cloud isn't asked (again) before this time. */
  asksFrom: number;
  /** Delay (ms) after the next renewed login before another one is requested. */
  pause: number;
  /** Whether the login that another tab may have saved was tried, too. */
  hasLooked: boolean;
}

let refusal: Refusal | undefined;

/** Call this when the broker has accepted the login. */
export function clearLoginRejection(): void {
  refusal = undefined;
}

/** Whether a result code is about the account. All other errors may be temporary. */
const isAboutAccount = (code = ""): boolean => /^25\d\d$/.test(code);

/** Logs in to the cloud again, and calls `connect` when the new credentials are stored. */
function askCloud(own: Refusal, connect: () => void): void {
  own.asksFrom = Infinity;
  const later = (pause = PAUSE) => {
    own.asksFrom = Date.now() + pause;
  };
  reLogin(
    (reply) => {
      if (!reply.brokerName) return later();
      later(own.pause);
      own.pause = Math.min(2 * own.pause, LONGEST_PAUSE);
      DataHandle(reply);
      saveLogin();
      // The broker may have accepted the old login since then.
      if (own === refusal) connect();
    },
    (code) => {
      if (!isAboutAccount(code)) later();
      else if (own === refusal) forceLogout();
    },
    () => {},
  );
}

/**
 * Call this whenever the broker rejects the login. Renews the login, or logs out if the cloud rejects it, too, or if
 * only the user can renew it. Until then, the attempts to connect continue.
 */
export async function renewLogin(connect: () => void): Promise<void> {
  const [login, now] = [session.number, Date.now()];
  if (refusal?.login !== login)
    refusal = { login, lastAt: now, lasted: 0, asksFrom: 0, pause: PAUSE, hasLooked: false };
  const own = refusal;
  own.lasted += Math.min(now - own.lastAt, AWAKE);
  own.lastAt = now;

  const { newest, autoLogin } = await readSavedLogin();
  if (own !== refusal || session.number !== login || session.logoutReason || now < own.asksFrom) return;
  // Another tab may have ended this login: then it isn't renewed.
  if (!autoLogin || !newest || newest.userName !== AppData.loginAccount) return;
  const { known, loginType, secret } = newest;
  if (!own.hasLooked && known && known.brokerPassword !== AppData.brokerPassword) {
    own.hasLooked = true;
    DataHandle({ ...known, id: known.userId });
    connect();
  } else if (loginType === "userName" && secret) {
    AppData.password = secret;
    askCloud(own, connect);
  } else if (own.lasted >= PATIENCE) {
    forceLogout();
  }
}
