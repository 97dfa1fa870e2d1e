import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { LoginButton } from "../../widgets/controls/LoginButton";
import { Picture } from "../../widgets/controls/Picture";
import { AccountGround } from "../../widgets/frames/AccountGround";
import { TitleLabel } from "../../widgets/frames/TitleLabel";
import type { SuccessInputs } from "./openSuccess";
import "./login.css";

/** Tells that a registration or a password reset is done. */
export function RegisterSucess({ navigator, title = appText("登录") }: PageProps & SuccessInputs) {
  return (
    <AccountGround className="accountdone">
      <TitleLabel title={title} />
      <Picture name="common_selected" />
      <LoginButton title={appText("返回登录")} onPress={navigator.pop} />
    </AccountGround>
  );
}
