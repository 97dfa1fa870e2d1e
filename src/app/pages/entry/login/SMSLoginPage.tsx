import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { _saveAccount, type SavedLogins } from "#app/model/savedAccounts";
import type { PageToOpen } from "#app/navigation/PageInputs";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";
import { isPhoneNumber } from "#app/widgets/inputs/accountForm";
import { prefillField } from "#app/widgets/inputs/remembered";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";
import { BackToLoginButton } from "./BackToLoginButton";
import { LoginFrame } from "./LoginFrame";
import { openNewPassword } from "./openNewPassword";
import type { PhoneCheckInputs } from "./openPhoneCheck";
import { openPhoneRegistration } from "./openPhoneRegistration";
import { openRegister } from "./openRegister";
import { useLogin } from "./useLogin";
import { useSavedLogin } from "./useSavedLogin";

interface Mode {
  title: string;
  button: string;
  next?: typeof openNewPassword;
  link?: string;
  linkTo?: PageToOpen;
}

const MODES: Record<"isVerifyCodeLogin" | "isForgetPassword" | "isAccountRegister", Mode> = {
  isVerifyCodeLogin: {
    title: "登录",
    button: "登录/注册",
    link: "账号登录/注册",
    linkTo: { name: "LoginPage", component: "LoginPage" },
  },
  isForgetPassword: { title: "忘记密码", button: "下一步", next: openNewPassword },
  isAccountRegister: {
    title: "注册",
    button: "下一步",
    next: openRegister,
    link: "用户名注册",
    linkTo: { name: "RegisterPage", component: "RegisterPage" },
  },
};

/** Login by phone number and SMS code; also the first step of the password reset and of a registration. */
export function SMSLoginPage({
  navigator,
  route,
  isForgetPassword,
  isAccountRegister,
  saved,
}: PageProps & PhoneCheckInputs & { saved?: SavedLogins }) {
  const purpose = isForgetPassword ? "isForgetPassword" : isAccountRegister ? "isAccountRegister" : "isVerifyCodeLogin";
  const mode = MODES[purpose];
  const isLogin = purpose === "isVerifyCodeLogin";
  const [phoneNum, setPhoneNum] = useState("");
  const [inputCode, setInputCode] = useState("");
  const [phoneNumErrorMsg, setPhoneNumErrorMsg] = useState("");
  const login = useLogin(navigator, {
    isStart: saved?.newest && saved.autoLogin,
    unactivated({ userName, secret }) {
      _saveAccount(userName, secret, "phoneNum");
      setInputCode("");
      openPhoneRegistration(navigator, { phoneNum: userName, verifyCode: secret });
    },
  });

  useSavedLogin(saved, ({ newest, autoLogin }) => {
    if (!isLogin || !newest) return;
    if (isPhoneNumber(newest.userName)) prefillField(setPhoneNum, newest.userName);
    if (autoLogin && !route.data) login.openCachedHome(newest, true);
  });

  const checkNumberIsRegister = (): string => {
    const error = isPhoneNumber(phoneNum) ? "" : appText("手机号码有误，请重填");
    setPhoneNumErrorMsg(error);
    return error;
  };
  const submit = () => {
    const error = phoneNum ? checkNumberIsRegister() : appText("请输入手机号");
    if (error || !inputCode) {
      toastShow(error || appText("请输入验证码"));
    } else if (mode.next) {
      mode.next(replacingNavigator(navigator), appText(mode.title), { phoneNum, VerifyCode: inputCode });
    } else {
      login.logInToCloud({ userName: phoneNum, secret: inputCode, loginType: "phoneNum" });
    }
  };
  return (
    <LoginFrame
      title={appText(mode.title)}
      isWhiteBG={!isLogin}
      login={login}
      busyText={appText("请稍候")}
      onSubmit={submit}
    >
      <TextInputBottomLine
        title={appText("手机号")}
        message={phoneNum}
        onChangeText={(text) => {
          login.cancel();
          setPhoneNum(text.replace(".", ""));
        }}
        onBlur={checkNumberIsRegister}
        // The error disappears with the last digit, not only when the field is left.
        errorMsg={isPhoneNumber(phoneNum) ? "" : phoneNumErrorMsg}
        maxLength={11}
        keyboardType="numeric"
        autoComplete="tel"
        isWhiteBG={!isLogin}
      />
      <TextInputBottomLine
        title={appText("验证码")}
        message={inputCode}
        onChangeText={setInputCode}
        maxLength={6}
        keyboardType="numeric"
        autoComplete="one-time-code"
        isWhiteBG={!isLogin}
        isShowButton
        checkNumber={phoneNum}
        type={purpose}
      />
      <p className="links end">
        {mode.link && (
          <button type="button" className="hit" onClick={() => navigator.replace(mode.linkTo!)}>
            {appText(mode.link)}
          </button>
        )}
      </p>
      <LoginButton title={appText(mode.button)} />
      {!isLogin && <BackToLoginButton navigator={navigator} />}
    </LoginFrame>
  );
}
