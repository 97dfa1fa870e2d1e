import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import type { AccountWithSecret } from "#app/model/savedAccounts";
import type { Navigator } from "#app/navigation/stack";
import { openPasswordChange } from "#app/pages/entry/account/openPasswordChange";
import { openPhoneBinding } from "#app/pages/entry/account/openPhoneBinding";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";

/** A rejected login that needs a dialog. */
interface LoginRejection {
  why: "version" | "account";
  account: AccountWithSecret;
}

/** State of a rejected login. `renewAccount` opens the page to renew an account that has expired. */
export function useLoginRejection(navigator: Navigator) {
  const [rejection, setRejection] = useState<LoginRejection>();

  // While the user renews the account, no home is open that would show why the login has ended.
  useAppEvent("localControlTCPClose", (reason) => {
    if (!navigator.getCurrentRoutes().at(-1)?.params?.["accountFailture"]) return;
    toastShow(reason);
    navigator.popToTop();
  });

  return {
    rejection,
    setRejection,
    closeRejection: () => setRejection(undefined),
    renewAccount() {
      setRejection(undefined);
      AppData.password = "";
      if (AppData.wechat) openPasswordChange(navigator, appText("修改密码"), { accountFailture: true });
      else openPhoneBinding(navigator, appText("绑定手机号"), { accountFailture: true });
    },
  };
}
