import { appText } from "#app/translation/appText";
import { RoundTextButton, type RoundTextButtonProps } from "./RoundTextButton";

/** The wide button of an account screen. */
export const LoginButton = ({ title = appText("登录"), ...others }: RoundTextButtonProps) => (
  <RoundTextButton title={title} {...others} />
);
