import { mqttReconnect } from "#app/communication/command/Mqtt";
import { AppData, userInfo } from "#app/model/AppData";
import { lastLogin } from "#app/model/lastLogin";
import { _saveAccount, _saveAutoLogin, type AccountWithSecret, readSavedLogin } from "#app/model/savedAccounts";
import { bindToLogin, session } from "#app/model/session";
import { claimCache, saveUserInfo, setCacheOwner } from "#app/model/sqlCache";
import type { Navigator } from "#app/navigation/stack";

/** Reasons why the next login must use the cloud, and not the cached home. Reset after each login. */
export const cloudLoginReasons = {
  /** The user has selected other servers, so the cached home may be a different one. */
  isChangeIPConfig: false,
  /** The cloud has rejected a login. */
  hasRefused: false,
};

/** Connects to the broker with the credentials from the login. */
export function _systemAutoConnect(): void {
  mqttReconnect(AppData.brokerName ?? "", AppData.brokerPassword ?? "");
}

export function loginToHomeView(navigator?: Navigator): void {
  Object.assign(cloudLoginReasons, { isChangeIPConfig: false, hasRefused: false });
  navigator?.resetTo({ name: "MainPage", component: "MainPage" });
}

/** Saves `account` as the newest one after a successful login. First deletes other users' homes from the cache. */
function saveNewLogin({ userName, secret, loginType }: AccountWithSecret): void {
  const { userId } = AppData;
  const keepsCache = !cloudLoginReasons.isChangeIPConfig;
  lastLogin.begin({ account: userName, userId });
  const save = bindToLogin((autoLogin: boolean) => {
    _saveAccount(userName, secret, loginType, userId);
    _saveAutoLogin(autoLogin);
  });
  claimCache(
    userId,
    keepsCache,
    () => save(true),
    // The cache couldn't be emptied. If the servers were changed, it may contain this user's home on another server:
    // then there is no automatic login.
    () => save(keepsCache),
  );
}

/** Continues a saved login. Reloads the app if another tab has ended this login. */
function resumeLogin({ userName }: AccountWithSecret): void {
  const { userId } = AppData;
  setCacheOwner(userId);
  const resume = bindToLogin((isSaved: boolean) => {
    if (isSaved) claimCache(userId, true);
    else location.reload();
  });
  void canResumeLogin(userName).then(resume);
}

/** Returns whether this account is still the newest one, with the automatic login on. Another tab may have changed that. */
export async function canResumeLogin(userName: string): Promise<boolean> {
  const { newest, autoLogin } = await readSavedLogin();
  return autoLogin && newest?.userName === userName;
}

/** Opens the home after a successful login. `isSaved` means that it continues a saved login. */
export function completeLogin(navigator: Navigator, account: AccountWithSecret, isSaved: boolean): void {
  if (isSaved) resumeLogin(account);
  else saveNewLogin(account);
  // The app may be restarted before the home has loaded, and then needs these tokens. This also tells other tabs who
  // owns the cache.
  if (!session.fromCache) saveUserInfo(userInfo());
  if (!session.hasBegunConnecting) _systemAutoConnect();
  loginToHomeView(navigator);
}
