import { appText } from "#app/translation/appText";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";
import type { NewPassword } from "./useNewPassword";

interface NewPasswordFieldsProps {
  newPassword: NewPassword;
  isWhiteBG?: boolean;
  /** Shows only the placeholders and no titles. */
  isWithoutTitles?: boolean;
}

/** The two fields for a new password. */
export function NewPasswordFields({ newPassword, isWhiteBG, isWithoutTitles = false }: NewPasswordFieldsProps) {
  const look = (title: string) => ({
    title: appText(title),
    placeholder: appText(isWithoutTitles ? title : "6-20位字符"),
    leftImage: isWithoutTitles ? "login_password" : undefined,
    secureTextEntry: true,
    autoComplete: "new-password",
    isWhiteBG,
  });
  return (
    <>
      <TextInputBottomLine {...look(isWithoutTitles ? "新密码" : "密码")} {...newPassword.passwordInput} />
      <TextInputBottomLine {...look("密码确认")} {...newPassword.confirmPsdInput} />
    </>
  );
}
