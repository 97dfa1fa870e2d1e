import { useState } from "react";
import { appText } from "#app/translation/appText";
import { isPassword } from "#app/widgets/inputs/accountForm";
import { useFieldError } from "./useFieldError";

function checkPassword(password: string): string {
  if (!password) return appText("密码不能为空");
  return isPassword(password) ? "" : appText("必须长度6-20位字符");
}

function checkConfirmPassword(password: string, confirmPsd: string): string {
  if (!confirmPsd) return appText("确认密码不能为空");
  return confirmPsd === password ? "" : appText("密码不一致");
}

/** State of a new password, which the user enters twice. */
export function useNewPassword() {
  const [password, setPassword] = useState("");
  const [confirmPsd, setConfirmPsd] = useState("");
  const passwordError = checkPassword(password);
  const confirmPsdError = checkConfirmPassword(password, confirmPsd);
  const passwordField = useFieldError(passwordError);
  const confirmPsdField = useFieldError(confirmPsdError);

  const findError = (): string => {
    if (!password) return appText("请输入密码");
    if (!confirmPsd) return appText("请输入密码确认");
    return confirmPsdError || passwordError;
  };
  return {
    password,
    /** Whether an error is shown below one of the fields. */
    showsError: Boolean(passwordField.errorMsg || confirmPsdField.errorMsg),
    /** Returns why the password can't be sent, "" if it is valid. */
    findError,
    passwordInput: { ...passwordField, message: password, onChangeText: setPassword },
    confirmPsdInput: { ...confirmPsdField, message: confirmPsd, onChangeText: setConfirmPsd },
  };
}

export type NewPassword = ReturnType<typeof useNewPassword>;
