import type { CSSProperties, KeyboardEvent, ReactNode } from "react";
import { Picture } from "../controls/Picture";
import { type CodePurpose, VerifyCodeButton } from "./VerifyCodeButton";

interface TextInputBottomLineProps {
  title?: string;
  /** Icon shown instead of the title, which is then only for screen readers and defaults to the placeholder. */
  leftImage?: string;
  message?: string;
  onChangeText?(text: string): void;
  keyboardType?: "ascii-capable" | "numeric" | "email";
  /** The `autocomplete` attribute: what the phone may fill in. */
  autoComplete?: string;
  secureTextEntry?: boolean;
  placeholder?: string;
  maxLength?: number;
  editable?: boolean;
  onFocus?(): void;
  onBlur?(): void;
  onKeyDown?(event: KeyboardEvent): void;
  errorMsg?: string;
  /** False for white text on a picture. */
  isWhiteBG?: boolean;
  customStyle?: CSSProperties;
  customTextStyle?: CSSProperties;
  /** Adds a `VerifyCodeButton` to the end of the row, for the phone number `checkNumber` and the purpose `type`. */
  isShowButton?: boolean;
  checkNumber?: string;
  type?: CodePurpose;
  /** Rendered at the end of the row. */
  children?: ReactNode;
}

/** A text field with an underline, and an error text below it. */
export function TextInputBottomLine({
  leftImage,
  message = "",
  onChangeText,
  keyboardType = "ascii-capable",
  autoComplete = "off",
  secureTextEntry = false,
  placeholder = "",
  title = leftImage ? placeholder : "title",
  maxLength = 1_000_000,
  editable = true,
  onFocus,
  onBlur,
  onKeyDown,
  errorMsg = "",
  isWhiteBG = true,
  customStyle,
  customTextStyle,
  isShowButton = false,
  checkNumber = "",
  type,
  children,
}: TextInputBottomLineProps) {
  return (
    <>
      <div className={isWhiteBG ? "field" : "field over"} style={customStyle}>
        <label>
          {leftImage && <Picture name={leftImage} />}
          {!leftImage && (
            <span className="lab" style={customTextStyle}>
              {title}
            </span>
          )}
          <input
            aria-label={title}
            type={secureTextEntry ? "password" : "text"}
            inputMode={keyboardType === "ascii-capable" ? "text" : keyboardType}
            autoComplete={autoComplete}
            autoCapitalize="none"
            autoCorrect="off"
            spellCheck={false}
            placeholder={placeholder}
            maxLength={maxLength}
            readOnly={!editable}
            value={message}
            onChange={(event) => onChangeText?.(event.target.value)}
            onFocus={onFocus}
            onBlur={onBlur}
            onKeyDown={onKeyDown}
          />
        </label>
        {isShowButton && <VerifyCodeButton checkNumber={checkNumber} type={type} isWhiteBG={isWhiteBG} />}
        {children}
      </div>
      {errorMsg && (
        <p className="err" role="alert">
          {errorMsg}
        </p>
      )}
    </>
  );
}
