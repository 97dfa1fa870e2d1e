import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/Picture";
import { LoginButton } from "./LoginButton";
import { TitleLabel } from "./TitleLabel";

/** Tells that a registration or a password reset is done. */
export function RegisterSucess({ navigator, title = appText("登录") }: PageProps & { title?: string }) {
  return (
    <div className="login done">
      <TitleLabel title={title} />
      <Picture name="common_selected" />
      <LoginButton title={appText("返回登录")} onPress={navigator.pop} />
    </div>
  );
}
