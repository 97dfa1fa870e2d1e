import type { CSSProperties } from "react";
import { appText } from "../../translation/appText";

interface LoginButtonProps {
  title?: string;
  /** Without it the button submits its form, as the Enter key does. */
  onPress?(): void;
  customStyle?: CSSProperties;
  textCustomStyle?: CSSProperties;
}

/** The wide button of an account screen. */
export function LoginButton({ title = appText("登录"), onPress, customStyle, textCustomStyle }: LoginButtonProps) {
  return (
    <button type={onPress ? "button" : "submit"} className="btn hit" style={customStyle} onClick={onPress}>
      <span style={textCustomStyle}>{title}</span>
    </button>
  );
}
