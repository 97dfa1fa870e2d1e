import { mqttReconnect } from "#app/communication/command/Mqtt";
import { AppData, userInfo } from "#app/model/AppData";
import { lastLogin } from "#app/model/lastLogin";
import { _saveAccount, _saveAutoLogin, type AccountWithSecret, readSavedLogin } from "#app/model/savedAccounts";
import { session } from "#app/model/session";
import { claimCache, saveUserInfo, setCacheOwner } from "#app/model/sqlCache";
import type { Navigator } from "#app/navigation/stack";

/** Since the last login: either sends the next one to the cloud, whatever the phone's cache holds. */
export const servers = {
  /** The user has chosen other servers, so the home in the cache may be another one. */
  isChangeIPConfig: false,
  /** The cloud has refused a login. */
  hasRefused: false,
};

/** Connects to the broker with what the login brought. */
export function _systemAutoConnect(): void {
  mqttReconnect(AppData.brokerName ?? "", AppData.brokerPassword ?? "");
}

export function loginToHomeView(navigator?: Navigator): void {
  Object.assign(servers, { isChangeIPConfig: false, hasRefused: false });
  navigator?.resetTo({ name: "MainPage", component: "MainPage" });
}

/**
 * What every accepted login ends with: `account` becomes the newest saved one. Before that nobody else's home may be left in
 * the cache.
 */
function beginLogin({ userName, secret, loginType }: AccountWithSecret): void {
  const [login, { userId }] = [session.number, AppData];
  const isKept = !servers.isChangeIPConfig;
  lastLogin.begin({ account: userName, userId });
  const save = (autoLogin: boolean) => {
    // The user may have logged out again.
    if (session.number !== login) return;
    _saveAccount(userName, secret, loginType, userId);
    _saveAutoLogin(autoLogin);
  };
  claimCache(
    userId,
    isKept,
    () => save(true),
    // What is left there may be this user's home on another server.
    () => save(isKept),
  );
}

/** Goes on with a login that the phone has saved. If another tab has ended it since, the app begins anew. */
async function resumeLogin({ userName }: AccountWithSecret): Promise<void> {
  const [login, { userId }] = [session.number, AppData];
  setCacheOwner(userId);
  const isSaved = await isStillSaved(userName);
  if (session.number !== login) return;
  if (isSaved) claimCache(userId, true);
  else location.reload();
}

export async function isStillSaved(userName: string): Promise<boolean> {
  const { newest, autoLogin } = await readSavedLogin();
  return autoLogin && newest?.userName === userName;
}

/** Opens the home of an accepted login; `isSaved`: the app goes on with the one that it has saved. */
export function completeLogin(navigator: Navigator, account: AccountWithSecret, isSaved: boolean): void {
  if (isSaved) void resumeLogin(account);
  else beginLogin(account);
  // The next start may come before the load: it needs this login's tokens, and other tabs are told whose the cache is.
  if (!session.fromCache) saveUserInfo(userInfo());
  if (!session.isReached) _systemAutoConnect();
  loginToHomeView(navigator);
}
