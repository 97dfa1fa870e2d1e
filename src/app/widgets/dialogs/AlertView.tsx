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

/** The lists go by the fields' places. */
export interface AlertViewProps {
  visible?: boolean;
  title?: string;
  tipMessage?: string;
  /** One field for each label; a single field may go without (""). */
  titleOfTextinputList?: string[];
  textValueArray?: string[];
  placeholderArray?: string[];
  keyboardTypeArray?: KeyboardType[];
  secureTextEntryArray?: boolean[];
  /** In bytes, by which a Chinese character counts twice. */
  maxLengthArray?: number[];
  isNullable?: boolean;
  okButtonText?: string;
  cancleButtonText?: string;
  /** Gets one text for each field, once all of them pass. */
  okButtonAction?(texts: string[]): void;
  cancleButtonAction?(): void;
  /** A tap beside the dialog, or the back key; both cancel when this isn't given. */
  backGroundAction?(): void;

  // For the dialogs that are made of this one:
  form?: "narrow" | "wide";
  /** Only fields up to the last one that was typed into are checked and handed over. */
  isUntouchedFine?: boolean;
  say?: typeof appText;
  /** What stands under the fields. */
  children?: ReactNode;
}

/**
 * Asks for texts, or without fields just for a yes. Its caller hides it; what was typed stays for as long as the caller
 * keeps the dialog.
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
  form = "narrow",
  isUntouchedFine = false,
  say = appText,
  children,
}: AlertViewProps) {
  const [typed, setTyped] = useState<(string | undefined)[]>(textValueArray);
  useEffect(() => (visible ? onKeyboardHide(blurTextField) : undefined), [visible]);
  if (!visible) return null;

  const labels = titleOfTextinputList.map(say);
  const type = (place: number) => (text: string) => {
    const next = [...typed];
    next[place] = text;
    setTyped(next);
  };
  const confirm = () => {
    // Not while typing: after a blank comes the next word.
    const texts = Array.from(isUntouchedFine ? typed : labels, (_, place) => typed[place]?.replace(/ +$/, "") ?? "");
    const numeric = keyboardTypeArray.map((keyboard) => keyboard === "numeric");
    const fault = firstInputError(texts, { labels, limits: maxLengthArray, numeric, isNullable, say });
    if (fault === undefined) return okButtonAction(texts);
    blurTextField();
    toastShow(fault);
  };
  const buttons = [
    { text: cancleButtonText, action: cancleButtonAction },
    { text: okButtonText, action: confirm },
  ];
  return (
    <Box
      title={title}
      buttons={buttons}
      form={form}
      leave={backGroundAction}
      onGround={() => blurTextField() || backGroundAction()}
    >
      {tipMessage && <p>{tipMessage}</p>}
      {labels.length > 0 && (
        <div className="inputs">
          {labels.map((label, place) => (
            <InputRow
              key={place}
              label={label}
              title={title}
              message={typed[place] ?? ""}
              onValueChanged={type(place)}
              placeholder={placeholderArray[place]}
              keyboardType={keyboardTypeArray[place]}
              secureTextEntry={secureTextEntryArray[place]}
            />
          ))}
        </div>
      )}
      {children}
    </Box>
  );
}
