import { useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { checkIsUserNameRegistered, userRegister } from "#app/communication/requests/FetchByAccount";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";
import { AccountFrame } from "#app/widgets/frames/AccountFrame";
import { useSubmit } from "#app/widgets/hooks/useSubmit";
import { isUserName } from "#app/widgets/inputs/accountForm";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";
import { BackToLoginButton } from "./BackToLoginButton";
import { NewPasswordFields } from "./NewPasswordFields";
import type { RegisterInputs } from "./openRegister";
import { openSuccess } from "./openSuccess";
import { useFieldError } from "./useFieldError";
import { useNewPassword } from "./useNewPassword";
import { useUnconfirmedAccounts } from "./useUnconfirmedAccounts";

function checkForm(userName: string): string {
  if (!userName) return appText("用户名不能为空");
  return isUserName(userName) ? "" : appText("6-14位字母和数字组合");
}

/** Page to create an account with a user name and a password. */
export function RegisterPage({ navigator, phoneNum, VerifyCode, registered }: PageProps & RegisterInputs) {
  const usernameRegister = phoneNum === undefined;
  const [userName, setUserName] = useState("");
  const [takenName, setTakenName] = useState("");
  const userNameError = checkForm(userName) || (userName === takenName ? appText("用户名已存在") : "");
  const userNameField = useFieldError(userNameError);
  const newPassword = useNewPassword();
  /** The last name that was free. */
  const freeName = useRef<string>(undefined);
  const takenText = appText("此用户名已被占用");
  const { mayExist, failUnlessCreated } = useUnconfirmedAccounts(takenText);
  const { save: sendRequest } = useSubmit(0);
  const { saving, save } = useSubmit(0);

  const checkUserName = () => {
    userNameField.onBlur();
    if (checkForm(userName) || mayExist(userName)) return;
    const body = { type: "username", username: userName };
    const onFree = () => {
      freeName.current = userName;
    };
    sendRequest((ok, fail) => {
      checkIsUserNameRegistered(body, ok, (text) => {
        if (text === takenText) setTakenName(userName);
        fail(text);
      });
    }, onFree);
  };
  const findError = (): string => {
    if (userNameField.errorMsg || newPassword.showsError) return appText("注册信息有误");
    if (phoneNum === "") return appText("请输入手机号");
    if (!userName) return appText("请输入用户名");
    return newPassword.findError() || userNameError;
  };
  const registerAction = () => {
    const error = findError();
    if (error) {
      toastShow(error);
      return;
    }
    const { password } = newPassword;
    const body = {
      modifyType: 4,
      type: usernameRegister ? "username" : "wechat",
      userName,
      password,
      passwdModification: password,
      ...(!usernameRegister && { wechat: phoneNum, code: VerifyCode }),
    };
    const saved = () => {
      registered?.(userName);
      openSuccess(replacingNavigator(navigator), { title: appText("注册成功！") });
    };
    save((ok, fail) => {
      // Only a name that was free before can have been taken by this page.
      const wasFree = freeName.current === userName || mayExist(userName);
      userRegister(body, ok, wasFree ? failUnlessCreated({ name: userName, password }, ok, fail) : fail);
    }, saved);
  };
  return (
    <AccountFrame title={appText("注册")} busyText={saving ? appText("注册中") : undefined} onSubmit={registerAction}>
      {!usernameRegister && (
        <TextInputBottomLine title={appText("手机号")} message={phoneNum} editable={false} isWhiteBG={false} />
      )}
      <TextInputBottomLine
        title={appText("用户名")}
        placeholder={appText("6-14位字母和数字组合")}
        message={userName}
        onChangeText={setUserName}
        {...userNameField}
        onBlur={checkUserName}
        autoComplete="username"
        isWhiteBG={false}
      />
      <NewPasswordFields newPassword={newPassword} isWhiteBG={false} />
      <LoginButton title={appText("注册")} />
      <BackToLoginButton navigator={navigator} />
    </AccountFrame>
  );
}
