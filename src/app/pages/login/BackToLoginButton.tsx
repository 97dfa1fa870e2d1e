import { GlobalStyles } from "../../look/GlobalStyles";
import type { Navigator } from "../../navigation/stack";
import { appText } from "../../translation/appText";
import { LoginButton } from "../../widgets/controls/LoginButton";

/** Leaves a screen that the login page has opened. */
export const BackToLoginButton = ({ navigator }: { navigator: Navigator }) => (
  <LoginButton
    title={appText("返回登录")}
    onPress={navigator.pop}
    customStyle={{ background: GlobalStyles.backgroundColor_yellow }}
  />
);
