import { mqttReconnect } from "../../communication/command/Mqtt";
import { AppData, userInfo } from "../../model/AppData";
import { _saveAccount, _saveAutoLogin, type AccountWithSecret } from "../../model/savedAccounts";
import { session } from "../../model/session";
import { forgetOtherUsers, saveUserInfo } from "../../model/sqlCache";
import type { Navigator } from "../../navigation/stack";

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
 * What every accepted login ends with. `account` becomes the newest saved one, unless another page has saved it. Before
 * that nobody else's home may be left in the cache: a saved account opens what is there. Should that fail, the next start
 * asks for the login again.
 */
export function completeLogin(navigator: Navigator, account?: AccountWithSecret): void {
  const login = session.number;
  const save = (autoLogin: boolean) => {
    // The user may have logged out again.
    if (session.number !== login) return;
    if (account) _saveAccount(account.userName, account.secret, account.loginType);
    if (account || !autoLogin) _saveAutoLogin(autoLogin);
  };
  forgetOtherUsers(
    AppData.userId,
    !servers.isChangeIPConfig,
    () => save(true),
    () => save(false),
  );
  // The next start may come before the load: it needs this login's tokens, and other tabs are told whose the cache is.
  if (!session.fromCache) saveUserInfo(userInfo());
  if (!session.isReached) _systemAutoConnect();
  loginToHomeView(navigator);
}
