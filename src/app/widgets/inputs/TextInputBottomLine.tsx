import type { CSSProperties, KeyboardEvent, ReactNode } from "react";
import { Picture } from "../controls/Picture";
import { type CodePurpose, VerifyCodeButton } from "./VerifyCodeButton";

interface TextInputBottomLineProps {
  title?: string;
  /**
   * A picture in place of the title, which then only names the input for who can't see it: by the placeholder, unless it
   * is given.
   */
  leftImage?: string;
  message?: string;
  onChangeText?(text: string): void;
  keyboardType?: "ascii-capable" | "numeric" | "email";
  /** What the phone may offer to fill in. */
  autoComplete?: string;
  secureTextEntry?: boolean;
  placeholder?: string;
  maxLength?: number;
  editable?: boolean;
  onFocus?(): void;
  onBlur?(): void;
  onKeyDown?(event: KeyboardEvent): void;
  errorMsg?: string;
  /** False: white text over the picture. */
  isWhiteBG?: boolean;
  customStyle?: CSSProperties;
  customTextStyle?: CSSProperties;
  /** Ends the row with a code button, for the number `checkNumber` and the purpose `type`. */
  isShowButton?: boolean;
  checkNumber?: string;
  type?: CodePurpose;
  /** What else stands at the end of the row. */
  children?: ReactNode;
}

/** An input row with a line under it, and an error text under the line. */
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
