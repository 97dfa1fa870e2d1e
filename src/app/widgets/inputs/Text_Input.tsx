import type { CSSProperties, KeyboardEvent } from "react";

/** Numbers need a keyboard with more than digits, because values contain decimal points and ranges. */
const KEYBOARDS = { default: "text", "ascii-capable": "text", numeric: "decimal", "email-address": "email" } as const;

export type KeyboardType = keyof typeof KEYBOARDS;

export interface TextInputProps {
  /** The text in the field. If omitted, the field keeps its own text and only reports changes. */
  message?: string;
  onValueChanged?(text: string): void;
  placeholder?: string;
  maxLength?: number;
  keyboardType?: KeyboardType;
  editable?: boolean;
  secureTextEntry?: boolean;
  width?: number;
  height?: number;
  left?: number;
  customStyle?: CSSProperties;
  /** Label for screen readers, if there is no visible one. */
  label?: string;
}

const endOnReturn = ({ key, nativeEvent, currentTarget }: KeyboardEvent<HTMLInputElement>) => {
  // Enter doesn't end editing if it only accepts a suggestion of the keyboard.
  if (key === "Enter" && !nativeEvent.isComposing) currentTarget.blur();
};

/** A text field with centered text, without autocorrection. */
export function Text_Input({
  message,
  onValueChanged,
  placeholder,
  maxLength = 1000,
  keyboardType = "default",
  editable = true,
  secureTextEntry = false,
  width,
  height,
  left,
  customStyle,
  label,
}: TextInputProps) {
  return (
    <input
      className="typed"
      type={secureTextEntry ? "password" : "text"}
      inputMode={KEYBOARDS[keyboardType]}
      enterKeyHint="done"
      autoComplete="off"
      autoCapitalize="none"
      autoCorrect="off"
      spellCheck={false}
      aria-label={label}
      style={{ width, height, marginLeft: left, ...customStyle }}
      placeholder={placeholder}
      maxLength={maxLength}
      readOnly={!editable}
      value={message}
      onChange={(event) => onValueChanged?.(event.target.value)}
      onKeyDown={endOnReturn}
    />
  );
}
