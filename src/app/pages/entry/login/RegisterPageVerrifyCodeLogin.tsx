import { useRef, useState } from "react";
import { verifycodeLoginChangeUserInfo } from "#app/communication/requests/FetchByAccount";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";
import { useSubmit } from "#app/widgets/hooks/useSubmit";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";
import { BackToLoginButton } from "./BackToLoginButton";
import { FirstPasswordBox } from "./FirstPasswordBox";
import { LoginFrame } from "./LoginFrame";
import type { PhoneRegistrationInputs } from "./openPhoneRegistration";
import { useLogin } from "./useLogin";
import { useUnconfirmedAccounts } from "./useUnconfirmedAccounts";
import "./login.css";

/** Creates an account for a phone number without one, then logs in with the same SMS code. */
export function RegisterPageVerrifyCodeLogin({ navigator, phoneNum, verifyCode }: PageProps & PhoneRegistrationInputs) {
  const [showPassword, setShowPassword] = useState(false);
  const { saving, save } = useSubmit(0);
  const login = useLogin(navigator);
  /** Whether the account was created. After a later error only the login is repeated. */
  const hasAccount = useRef(false);
  const { failUnlessCreated } = useUnconfirmedAccounts(appText("此手机号码已被绑定，请重新输入"));

  const verifycodeLogin = () => login.logInToCloud({ userName: phoneNum, secret: verifyCode, loginType: "phoneNum" });
  const nextStep = () => (hasAccount.current ? verifycodeLogin() : setShowPassword(true));
  const changeUserInfo = (password: string) => {
    setShowPassword(false);
    const account = { wechat: phoneNum, password, passwdModification: password, code: verifyCode };
    const body = { modifyType: 4, type: "wechat", ...account };
    const activated = () => {
      hasAccount.current = true;
      verifycodeLogin();
    };
    save(
      (ok, fail) => verifycodeLoginChangeUserInfo(body, ok, failUnlessCreated({ name: phoneNum, password }, ok, fail)),
      activated,
    );
  };
  return (
    <>
      <LoginFrame title={appText("注册")} isWhiteBG login={login} onSubmit={nextStep}>
        <p className="unregistered">{appText("检测到该手机号未注册")}</p>
        <TextInputBottomLine title={appText("手机号")} message={phoneNum} editable={false} />
        <LoginButton title={appText("下一步")} disabled={saving || login.busy} />
        <BackToLoginButton navigator={navigator} />
      </LoginFrame>
      {showPassword && <FirstPasswordBox choose={changeUserInfo} />}
    </>
  );
}
