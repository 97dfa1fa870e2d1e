import { GlobalStyles } from "#app/look/GlobalStyles";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";

/** Button to close a screen that was opened by the login page. */
export const BackToLoginButton = ({ navigator }: { navigator: Navigator }) => (
  <LoginButton
    title={appText("返回登录")}
    onPress={navigator.pop}
    customStyle={{ background: GlobalStyles.backgroundColor_yellow }}
  />
);
