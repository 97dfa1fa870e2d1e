import type { CSSProperties, KeyboardEvent } from "react";

/** Values have points and ranges, so numbers get a keyboard with more than digits. */
const KEYBOARDS = { default: "text", "ascii-capable": "text", numeric: "decimal", "email-address": "email" } as const;

export type KeyboardType = keyof typeof KEYBOARDS;

export interface TextInputProps {
  /** The text shown; without it the field edits freely and only reports. */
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
  /** Names the field where no label stands beside it. */
  label?: string;
}

const endOnReturn = ({ key, nativeEvent, currentTarget }: KeyboardEvent<HTMLInputElement>) => {
  // The return key that takes a suggestion doesn't end the editing.
  if (key === "Enter" && !nativeEvent.isComposing) currentTarget.blur();
};

/** A centred text field that takes what is typed as it is. */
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
