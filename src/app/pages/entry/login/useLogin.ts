import { useCallback, useEffect, useRef, useState } from "react";
import { accountType } from "#app/base/accountType";
import { EmittertType } from "#app/base/EmittertType";
import { addListener, emit, type Subscription } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { connectHomeEarly, resetLogin } from "#app/communication/command/homeConnection";
import { verifycodeLogin } from "#app/communication/requests/FetchByAccount";
import { failureText, isRejection } from "#app/communication/rest/failureText";
import { getAppDataFromSQLite } from "#app/communication/sync/cachedHome";
import { AppData } from "#app/model/AppData";
import type { AccountWithSecret } from "#app/model/savedAccounts";
import { bindToLogin, session } from "#app/model/session";
import { isCacheOwner } from "#app/model/sqlCache";
import type { Navigator } from "#app/navigation/stack";
import { canResumeLogin, cloudLoginReasons, completeLogin } from "./loginSteps";
import { useLoginRejection } from "./useLoginRejection";

interface LoginInputs {
  /** The app has just started, and a saved account logs in automatically. */
  isStart?: boolean;
  /** Called with a phone number that has no account yet. */
  unactivated?(account: AccountWithSecret): void;
}

export interface LoginControl extends Omit<ReturnType<typeof useLoginRejection>, "setRejection"> {
  /** Whether to show the loading overlay. */
  busy: boolean;
  /** The screen stays blank, because an automatic login may finish before the user could read anything. */
  isBlank: boolean;
  logInToCloud(account: AccountWithSecret): void;
  /** Opens the home from the cache, or by a login to the cloud if that isn't possible. */
  openCachedHome(account: AccountWithSecret, quiet?: boolean): void;
  /** Cancels the pending login, if there is one, because the user wants another account. */
  cancel(): void;
}

/** Maximum time (ms) for an automatic login before the form is shown. */
const AUTO_LOGIN_TIMEOUT_MS = 500;

/**
 * Logs in and opens the home. There is only one login at a time: late replies to an earlier one, or to a closed screen,
 * are ignored.
 */
export function useLogin(navigator: Navigator, { isStart = false, unactivated }: LoginInputs = {}): LoginControl {
  const [busy, setBusy] = useState(false);
  const [isBlank, setBlank] = useState(isStart);
  const { setRejection, ...refused } = useLoginRejection(navigator);
  /** Cancels the pending login. `undefined` if there is none. */
  const cancelLogin = useRef<() => void>(undefined);

  const giveUp = useCallback(() => {
    const cancel = cancelLogin.current;
    cancelLogin.current = undefined;
    cancel?.();
  }, []);
  useEffect(() => giveUp, [giveUp]);

  useEffect(() => {
    const timer = setTimeout(() => setBlank(false), AUTO_LOGIN_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, []);

  const begin = (account: AccountWithSecret, quiet: boolean): Record<"cloud" | "cache" | "otherwise", () => void> => {
    const { userName, secret, loginType, known, userId } = account;
    /** Whether the app continues a saved login automatically. */
    const isResumed = userId !== undefined;
    let failureListener: Subscription | undefined;
    resetLogin();
    // Another screen may start another login, which this screen must not cancel.
    const cancel = bindToLogin(resetLogin);
    cancelLogin.current = cancel;
    flags.__login__ = true;
    setBusy(!quiet);

    const ifCurrent =
      <Values extends unknown[]>(step: (...values: Values) => void) =>
      (...values: Values) => {
        if (cancelLogin.current === cancel) step(...values);
      };
    const finish = () => {
      failureListener?.remove();
      cancelLogin.current = undefined;
      setBusy(false);
      setBlank(false);
    };
    const openHome = (isSaved: boolean) => {
      finish();
      completeLogin(navigator, account, isSaved);
    };
    const fail = (failure: string) => {
      finish();
      cloudLoginReasons.hasRefused ||= isRejection(failure);
      if (failure === "versionERROR") setRejection({ why: "version", account });
      else if (failure === "2534") setRejection({ why: "account", account });
      else if (failure === "2535" && loginType === "phoneNum" && unactivated) unactivated(account);
      else toastShow(failureText(failure));
    };
    const cloud = () => {
      flags.__loginWay__ = "internet";
      const type = loginType === "phoneNum" ? "code" : accountType(userName);
      verifycodeLogin(
        type,
        userName,
        secret,
        ifCurrent(() => openHome(false)),
        ifCurrent(fail),
      );
    };
    const otherwise = ifCurrent(() => {
      failureListener?.remove();
      // Disconnects from the home that is being loaded, so that none of its data gets into another login.
      if (session.hasBegunConnecting) begin({ ...account, known: undefined }, quiet).otherwise();
      // An SMS code is valid for one login only, so it isn't sent again.
      else if (loginType !== "userName" || !secret) finish();
      else if (!isResumed) cloud();
      // Another tab may have ended the saved login in the meantime, and started another one.
      else void canResumeLogin(userName).then(ifCurrent((isSaved) => (isSaved ? cloud() : finish())));
    });
    const onCacheFailed = ifCurrent(() => {
      if (!session.hasBegunConnecting || session.failed) otherwise();
      // Without a cached home, the cloud may still send the home.
      else failureListener = addListener("initDataFailed", otherwise);
    });
    const cache = () => {
      if (cloudLoginReasons.isChangeIPConfig || cloudLoginReasons.hasRefused) return otherwise();
      flags.__loginWay__ = "loacl";
      // A user who logs in again must get the same home. Another tab may have filled the cache for another user since
      // then.
      const isRepeated = userName === AppData.loginAccount;
      const isExpectedOwner = (owner: Id | undefined) =>
        isResumed ? sameId(owner, userId) : !isRepeated || isCacheOwner(owner);
      const opened = (fromCache: boolean) =>
        ifCurrent(() => {
          session.fromCache = fromCache;
          AppData.loginAccount = userName;
          AppData.password = loginType === "userName" ? secret : "";
          openHome(isResumed);
          if (fromCache) emit(EmittertType.DATABASE_LOGIN_SUCCESS);
        });
      // Loads the home from the cache and from the cloud at the same time, and shows the first one.
      if (known) connectHomeEarly(known, opened(false));
      getAppDataFromSQLite(opened(true), onCacheFailed, isExpectedOwner);
    };
    return { cloud, cache, otherwise };
  };

  return {
    busy,
    isBlank,
    ...refused,
    logInToCloud: (account) => begin(account, false).cloud(),
    openCachedHome: (account, quiet = false) => begin(account, quiet).cache(),
    cancel: giveUp,
  };
}
