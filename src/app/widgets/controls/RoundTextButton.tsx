import type { CSSProperties, ReactNode } from "react";

export interface RoundTextButtonProps {
  title?: string;
  /** If omitted, the button submits its form, like the Enter key. */
  onPress?(): void;
  disabled?: boolean;
  customStyle?: CSSProperties;
  textCustomStyle?: CSSProperties;
  /** Rendered in the button, after its title, such as a `PendingSpinner`. */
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
