import { type ReactNode, useEffect, useState } from "react";
import { noop } from "#app/base/noop";
import { toastShow } from "#app/base/toast";
import { onKeyboardHide } from "#app/platform/keyboard";
import { appText } from "#app/translation/appText";
import { blurTextField } from "../inputs/blurTextField";
import { firstInputError } from "../inputs/firstInputError";
import { InputRow } from "../inputs/InputRow";
import type { KeyboardType } from "../inputs/Text_Input";
import { Box } from "./PopUpBox";

/** The arrays have one entry for each field. */
export interface AlertViewProps {
  visible?: boolean;
  title?: string;
  tipMessage?: string;
  /** Labels of the fields. A single field may have an empty label. */
  titleOfTextinputList?: string[];
  textValueArray?: string[];
  placeholderArray?: string[];
  keyboardTypeArray?: KeyboardType[];
  secureTextEntryArray?: boolean[];
  /** Maximum lengths in bytes: a Chinese character counts twice. */
  maxLengthArray?: number[];
  isNullable?: boolean;
  okButtonText?: string;
  cancleButtonText?: string;
  /** Called with the texts of all fields, if they are valid. */
  okButtonAction?(texts: string[]): void;
  cancleButtonAction?(): void;
  /** Called on a tap next to the dialog and by the back key. Defaults to canceling. */
  backGroundAction?(): void;

  // For dialogs that are based on this one:
  width?: "narrow" | "wide";
  /** Only checks and returns the fields up to the last one that was edited. */
  isUntouchedFine?: boolean;
  translate?: typeof appText;
  /** Rendered below the fields. */
  children?: ReactNode;
}

/**
 * A dialog for text input, or without fields for a confirmation. The caller hides it; typed texts stay until it
 * unmounts.
 */
export function AlertView({
  visible = false,
  title = appText("提示"),
  tipMessage,
  titleOfTextinputList = [],
  textValueArray = [],
  placeholderArray = [],
  keyboardTypeArray = [],
  secureTextEntryArray = [],
  maxLengthArray = [],
  isNullable = false,
  okButtonText = appText("确定"),
  cancleButtonText = appText("取消"),
  okButtonAction = noop,
  cancleButtonAction = noop,
  backGroundAction = cancleButtonAction,
  width = "narrow",
  isUntouchedFine = false,
  translate = appText,
  children,
}: AlertViewProps) {
  const [typed, setTyped] = useState<(string | undefined)[]>(textValueArray);
  useEffect(() => (visible ? onKeyboardHide(blurTextField) : undefined), [visible]);
  if (!visible) return null;

  const labels = titleOfTextinputList.map(translate);
  const type = (index: number) => (text: string) => {
    const updated = [...typed];
    updated[index] = text;
    setTyped(updated);
  };
  const confirm = () => {
    // Trailing blanks are only removed here, because another word may follow while the user is typing.
    const texts = Array.from(isUntouchedFine ? typed : labels, (_, index) => typed[index]?.replace(/ +$/, "") ?? "");
    const numeric = keyboardTypeArray.map((keyboard) => keyboard === "numeric");
    const error = firstInputError(texts, { labels, limits: maxLengthArray, numeric, isNullable, translate });
    if (error === undefined) return okButtonAction(texts);
    blurTextField();
    toastShow(error);
  };
  const buttons = [
    { text: cancleButtonText, action: cancleButtonAction },
    { text: okButtonText, action: confirm },
  ];
  return (
    <Box
      title={title}
      message={tipMessage}
      buttons={buttons}
      className={width}
      onBack={backGroundAction}
      onGround={() => blurTextField() || backGroundAction()}
    >
      {labels.length > 0 && (
        <div className="inputs">
          {labels.map((label, index) => (
            <InputRow
              key={index}
              label={label}
              title={title}
              message={typed[index] ?? ""}
              onValueChanged={type(index)}
              placeholder={placeholderArray[index]}
              keyboardType={keyboardTypeArray[index]}
              secureTextEntry={secureTextEntryArray[index]}
            />
          ))}
        </div>
      )}
      {children}
    </Box>
  );
}
