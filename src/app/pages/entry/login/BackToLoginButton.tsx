import { GlobalStyles } from "#app/look/GlobalStyles";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";

/** Leaves a screen that the login page has opened. */
export const BackToLoginButton = ({ navigator }: { navigator: Navigator }) => (
  <LoginButton
    title={appText("返回登录")}
    onPress={navigator.pop}
    customStyle={{ background: GlobalStyles.backgroundColor_yellow }}
  />
);
