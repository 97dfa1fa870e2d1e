import { mqttReconnect } from "../../communication/Mqtt";
import { AppData } from "../../model/AppData";
import type { Navigator } from "../../navigation/stack";
import { _saveAccount, _saveAutoLogin, type AccountWithSecret } from "./savedAccounts";

/** Since the last login the user has chosen other servers, so the home in the phone's cache may be another one. */
export const servers = { isChangeIPConfig: false };

/** Connects to the broker with what the login brought. */
export function _systemAutoConnect(): void {
  mqttReconnect(AppData.brokerName ?? "", AppData.brokerPassword ?? "");
}

export function loginToHomeView(navigator?: Navigator): void {
  servers.isChangeIPConfig = false;
  navigator?.resetTo({ name: "MainPage", component: "MainPage" });
}

/** What every accepted login ends with. `account` becomes the newest saved one, unless another page has saved it. */
export function completeLogin(navigator: Navigator, account?: AccountWithSecret): void {
  if (account) {
    _saveAccount(account.userName, account.secret, account.loginType);
    _saveAutoLogin(true);
  }
  _systemAutoConnect();
  loginToHomeView(navigator);
}
