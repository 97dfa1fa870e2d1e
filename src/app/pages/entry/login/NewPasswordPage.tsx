import { toastShow } from "#app/base/toast";
import { type Fail, forgetPassword } from "#app/communication/requests/FetchByAccount";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { afterPasswordChange } from "#app/pages/entry/afterPasswordChange";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";
import { AccountFrame } from "#app/widgets/frames/AccountFrame";
import { useSubmit } from "#app/widgets/hooks/useSubmit";
import { BackToLoginButton } from "./BackToLoginButton";
import { NewPasswordFields } from "./NewPasswordFields";
import type { VerifiedPhone } from "./openNewPassword";
import { openSuccess } from "./openSuccess";
import { useNewPassword } from "./useNewPassword";

/** Page to reset the password of an account, which an SMS code verifies. */
export function NewPasswordPage({ navigator, phoneNum, VerifyCode }: PageProps & VerifiedPhone) {
  const newPassword = useNewPassword();
  const { saving, save } = useSubmit(0);
  const passwordReSetAction = () => {
    // The error is already shown below the fields.
    if (newPassword.showsError) return;
    const error = newPassword.findError();
    if (error) {
      toastShow(error);
      return;
    }
    const body = { modifyType: 5, wechat: phoneNum, password: newPassword.password, code: VerifyCode };
    const saved = () => openSuccess(replacingNavigator(navigator), { title: appText("密码重置成功") });
    const send = (ok: () => void, fail: Fail) => forgetPassword(body, afterPasswordChange(ok), fail);
    save(send, saved);
  };
  return (
    <AccountFrame
      title={appText("重置密码")}
      isWhiteBG
      busyText={saving ? appText("请稍候") : undefined}
      onSubmit={passwordReSetAction}
    >
      <NewPasswordFields newPassword={newPassword} isWithoutTitles />
      <LoginButton title={appText("提交")} />
      <BackToLoginButton navigator={navigator} />
    </AccountFrame>
  );
}
