import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { LoginButton } from "../../widgets/controls/LoginButton";
import { Picture } from "../../widgets/controls/Picture";
import { TitleLabel } from "../../widgets/frames/TitleLabel";
import type { SuccessInputs } from "./openSuccess";
import "../../widgets/frames/AccountFrame.css";
import "./login.css";

/** Tells that a registration or a password reset is done. */
export function RegisterSucess({ navigator, title = appText("登录") }: PageProps & SuccessInputs) {
  return (
    <div className="login accountdone">
      <TitleLabel title={title} />
      <Picture name="common_selected" />
      <LoginButton title={appText("返回登录")} onPress={navigator.pop} />
    </div>
  );
}
