import type { FormEvent } from "react";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { Box } from "#app/widgets/dialogs/PopUpBox";
import { NewPasswordFields } from "./NewPasswordFields";
import { useNewPassword } from "./useNewPassword";
import "./login.css";

/** Dialog for the first password of an account. `choose` gets an empty string if the user skips it. */
export function FirstPasswordBox({ choose }: { choose(password: string): void }) {
  const newPassword = useNewPassword();
  const confirm = () => {
    const error = newPassword.findError();
    if (error) toastShow(error);
    else choose(newPassword.password);
  };
  const submit = (event: FormEvent) => {
    event.preventDefault();
    confirm();
  };
  const buttons = [
    { text: appText("跳过"), action: () => choose("") },
    { text: appText("确定"), action: confirm },
  ];
  return (
    <Box title={appText("新密码")} buttons={buttons}>
      <form className="firstpassword" noValidate onSubmit={submit}>
        <NewPasswordFields newPassword={newPassword} />
        {/* Without a submit button the Enter key does nothing. */}
        <button type="submit" hidden />
      </form>
    </Box>
  );
}
