import { useEffect, useRef, useState } from "react";
import { EmittertType } from "../../base/EmittertType";
import { emit } from "../../base/events";
import { flags } from "../../base/flags";
import { toastShow } from "../../base/toast";
import { verifycodeLogin } from "../../communication/requests/FetchByAccount";
import { failureText, isRefusal } from "../../communication/rest/failureText";
import { getAppDataFromSQLite } from "../../communication/sync/cachedHome";
import { AppData } from "../../model/AppData";
import type { AccountWithSecret } from "../../model/savedAccounts";
import { endSession, session } from "../../model/session";
import type { Navigator } from "../../navigation/stack";
import { appText } from "../../translation/appText";
import { useAppEvent } from "../../widgets/hooks/useAppEvent";
import { accountType } from "../../widgets/inputs/accountForm";
import { openPasswordChange } from "../account/openPasswordChange";
import { openPhoneBinding } from "../account/openPhoneBinding";
import { completeLogin, servers } from "./loginSteps";

/** A login that only a dialog can answer. */
interface Refusal {
  why: "version" | "account";
  account: AccountWithSecret;
}

export interface Login {
  /** Covers the screen. */
  busy: boolean;
  refusal?: Refusal;
  closeRefusal(): void;
  /** Leads to the page on which the user puts an account right that is no longer valid. */
  mendAccount(): void;
  byCloud(account: AccountWithSecret): void;
  /** Opens the home from the phone's own cache, else through the cloud. */
  byCache(account: AccountWithSecret, quiet?: boolean): void;
}

/**
 * The roads from a login screen to the home. One login at a time: what comes late for an earlier one, or for a closed
 * screen, changes nothing. `unactivated` gets a phone number that has no account yet.
 */
export function useLogin(navigator: Navigator, unactivated?: (account: AccountWithSecret) => void): Login {
  const [busy, setBusy] = useState(false);
  const [refusal, setRefusal] = useState<Refusal>();
  const running = useRef<number>(undefined);

  useEffect(
    () => () => {
      if (running.current === undefined) return;
      running.current = undefined;
      endSession();
    },
    [],
  );

  // While the user puts an account right, no home is open that would tell why that login has ended.
  useAppEvent("localControlTCPClose", (reason) => {
    if (!navigator.getCurrentRoutes().at(-1)?.params?.["accountFailture"]) return;
    toastShow(reason);
    navigator.popToTop();
  });

  const begin = (account: AccountWithSecret, quiet: boolean) => {
    const { userName, secret, loginType } = account;
    endSession();
    const own = session.number;
    running.current = own;
    flags.__login__ = true;
    setBusy(!quiet);

    const inTime =
      <Values extends unknown[]>(step: (...values: Values) => void) =>
      (...values: Values) => {
        if (running.current === own) step(...values);
      };
    const end = () => {
      running.current = undefined;
      setBusy(false);
    };
    const enter = () => {
      end();
      completeLogin(navigator, account);
    };
    const fail = (failure: string) => {
      end();
      servers.hasRefused ||= isRefusal(failure);
      if (failure === "versionERROR") setRefusal({ why: "version", account });
      else if (failure === "2534") setRefusal({ why: "account", account });
      else if (failure === "2535" && loginType === "phoneNum" && unactivated) unactivated(account);
      else toastShow(failureText(failure));
    };
    const cloud = () => {
      flags.__loginWay__ = "internet";
      const type = loginType === "phoneNum" ? "code" : accountType(userName);
      verifycodeLogin(type, userName, secret, inTime(enter), inTime(fail));
    };
    // A code is good for one login, so it isn't sent again.
    const otherwise = inTime(loginType === "userName" && secret ? cloud : end);
    const cache = () => {
      if (servers.isChangeIPConfig || servers.hasRefused) return otherwise();
      flags.__loginWay__ = "loacl";
      const loaded = () => {
        session.fromCache = true;
        AppData.loginAccount = userName;
        AppData.password = loginType === "userName" ? secret : "";
        enter();
        emit(EmittertType.DATABASE_LOGIN_SUCCESS);
      };
      // Who logs in again wants the home of that login. Another tab may have brought somebody else's since.
      getAppDataFromSQLite(inTime(loaded), otherwise, userName === AppData.loginAccount);
    };
    return { cloud, cache };
  };

  return {
    busy,
    refusal,
    closeRefusal: () => setRefusal(undefined),
    mendAccount() {
      setRefusal(undefined);
      AppData.password = "";
      if (AppData.wechat) openPasswordChange(navigator, appText("修改密码"), { accountFailture: true });
      else openPhoneBinding(navigator, appText("绑定手机号"), { accountFailture: true });
    },
    byCloud: (account) => begin(account, false).cloud(),
    byCache: (account, quiet = false) => begin(account, quiet).cache(),
  };
}
