import type { CSSProperties } from "react";

interface RoundTextButtonProps {
  title?: string;
  onPress(): void;
  disabled?: boolean;
  customStyle?: CSSProperties;
  textCustomStyle?: CSSProperties;
}

/** The wide action button of a page. */
export function RoundTextButton({
  title = "登录",
  onPress,
  disabled = false,
  customStyle,
  textCustomStyle,
}: RoundTextButtonProps) {
  return (
    <button type="button" className="btn hit" style={customStyle} disabled={disabled} onClick={onPress}>
      <span style={textCustomStyle}>{title}</span>
    </button>
  );
}
