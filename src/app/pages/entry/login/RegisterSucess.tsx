import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";
import { Picture } from "#app/widgets/controls/Picture";
import { AccountBackdrop } from "#app/widgets/frames/AccountBackdrop";
import { TitleLabel } from "#app/widgets/frames/TitleLabel";
import type { SuccessInputs } from "./openSuccess";
import "./login.css";

/** Confirms a registration or a password reset. */
export function RegisterSucess({ navigator, title = appText("登录") }: PageProps & SuccessInputs) {
  return (
    <AccountBackdrop className="accountdone">
      <TitleLabel title={title} />
      <Picture name="common_selected" />
      <LoginButton title={appText("返回登录")} onPress={navigator.pop} />
    </AccountBackdrop>
  );
}
