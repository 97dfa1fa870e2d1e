import { AppData, DataHandle, saveLogin } from "#app/model/AppData";
import { readSavedLogin } from "#app/model/savedAccounts";
import { session } from "#app/model/session";
import { forceLogout, reLogin } from "../rest/Fetch";

/** A broker may refuse for so long what only the user can put right: it may be the one that errs (ms). */
const PATIENCE = 60_000;
/** The broker is tried every few seconds. Between two tries that lie further apart the phone slept (ms). */
const AWAKE = 10_000;
/** A cloud that gave no answer, or is in trouble itself, is asked again so much later (ms). */
const PAUSE = 30_000;
/** While the broker refuses what the cloud gives as well, each pause is twice as long as the last, up to this (ms). */
const LONGEST_PAUSE = 3600_000;

/** Since the broker began to refuse a login. */
interface Refusal {
  login: number;
  lastAt: number;
  lasted: number;
  /** Before that the cloud isn't asked (again). */
  asksFrom: number;
  /** How long the login that it gives next has to please the broker. */
  pause: number;
  /** What another tab has kept since was tried as well. */
  hasLooked: boolean;
}

let refusal: Refusal | undefined;

/** The broker has let the phone in. */
export function clearLoginRejection(): void {
  refusal = undefined;
}

/** Result codes that speak of the account; any other one may pass. */
const isAboutAccount = (code = ""): boolean => /^25\d\d$/.test(code);

/** Has the cloud log the account in again, and `connect` with what that brings. */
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
      // The broker may have changed its mind meanwhile.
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
 * To be called whenever the broker refuses the login. Renews it, or ends it when the cloud refuses it too or nobody but its
 * user can renew it; until then the phone goes on trying.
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
  // Another tab may have ended this login: then nothing renews it.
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
