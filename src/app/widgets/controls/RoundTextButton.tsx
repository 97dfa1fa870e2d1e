import type { CSSProperties, ReactNode } from "react";

export interface RoundTextButtonProps {
  title?: string;
  /** Without it the button submits its form, as the Enter key does. */
  onPress?(): void;
  disabled?: boolean;
  customStyle?: CSSProperties;
  textCustomStyle?: CSSProperties;
  /** Lies round the button. */
  children?: ReactNode;
}

/** The wide action button of a page. */
export function RoundTextButton({
  title = "登录",
  onPress,
  disabled = false,
  customStyle,
  textCustomStyle,
  children,
}: RoundTextButtonProps) {
  return (
    <button
      type={onPress ? "button" : "submit"}
      className="btn hit"
      style={customStyle}
      disabled={disabled}
      onClick={onPress}
    >
      <span style={textCustomStyle}>{title}</span>
      {children}
    </button>
  );
}
