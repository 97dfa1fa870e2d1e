import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import type { AccountWithSecret } from "#app/model/savedAccounts";
import type { Navigator } from "#app/navigation/stack";
import { openPasswordChange } from "#app/pages/entry/account/openPasswordChange";
import { openPhoneBinding } from "#app/pages/entry/account/openPhoneBinding";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";

/** A login that only a dialog can answer. */
interface Refusal {
  why: "version" | "account";
  account: AccountWithSecret;
}

/** Keeps a refused login, and leads to the page on which the user puts an account right that is no longer valid. */
export function useLoginRejection(navigator: Navigator) {
  const [refusal, setRefusal] = useState<Refusal>();

  // While the user puts an account right, no home is open that would tell why that login has ended.
  useAppEvent("localControlTCPClose", (reason) => {
    if (!navigator.getCurrentRoutes().at(-1)?.params?.["accountFailture"]) return;
    toastShow(reason);
    navigator.popToTop();
  });

  return {
    refusal,
    refuse: setRefusal,
    closeRefusal: () => setRefusal(undefined),
    mendAccount() {
      setRefusal(undefined);
      AppData.password = "";
      if (AppData.wechat) openPasswordChange(navigator, appText("修改密码"), { accountFailture: true });
      else openPhoneBinding(navigator, appText("绑定手机号"), { accountFailture: true });
    },
  };
}
