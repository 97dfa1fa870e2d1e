import { useState } from "react";
import type { DialogField, DialogForm } from "#app/base/dialogForm";
import type { Fields, Id } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { RadioRow } from "../inputs/RadioRow";
import { AlertView } from "./AlertView";

/** Props of all dialogs that change settings. */
export interface SettingDialogProps {
  /** Initial values. */
  values: Fields;
  close(): void;
  /** Called with the confirmed values by key, after the dialog has closed. */
  onValues(values: Fields): void;
}

const textOf = ({ key, standard }: DialogField, values: Fields): string =>
  String(values[key] || (standard ?? values[key] ?? ""));

/** A dialog for values that are validated individually. */
export function ValueDialog({
  title,
  fields,
  forbidden,
  check,
  closesAt,
  untouchedError,
  choice,
  values,
  close,
  onValues,
}: DialogForm & SettingDialogProps) {
  const [selected, choose] = useState<Id>(choice && (values[choice.key] ?? choice.options[0]?.id));
  const keyboards = fields.map(({ keyboard = "numeric" }) => keyboard);
  const isUntouched = untouchedError !== undefined && Object.keys(values).length === 0;

  const confirm = (texts: string[]) => {
    if (untouchedError && texts.length < fields.length) return toastShow(untouchedError);
    const isUnfit = texts.some((text, index) => keyboards[index] === "numeric" && forbidden?.pattern.test(text));
    const read = fields.map((field, index) => field.read(texts[index]!));
    const entered = Object.fromEntries(fields.map(({ key }, index) => [key, read[index]]));
    const fieldError = isUnfit ? forbidden?.error : fields[read.indexOf(undefined)]?.error;
    const error = fieldError ?? check?.(entered);
    if (!error || closesAt === "error" || (closesAt === "forbidden" && isUnfit)) close();
    if (error) toastShow(error);
    else onValues(choice ? { ...entered, [choice.key]: selected } : entered);
  };
  return (
    <AlertView
      visible
      title={title}
      titleOfTextinputList={fields.map(({ label = "" }) => label)}
      textValueArray={isUntouched ? [] : fields.map((field) => textOf(field, values))}
      placeholderArray={fields.map(({ placeholder = "" }) => placeholder)}
      keyboardTypeArray={keyboards}
      maxLengthArray={fields.map(({ maxLength = 8 }) => maxLength)}
      isUntouchedFine={untouchedError !== undefined}
      width={untouchedError || choice ? "wide" : "narrow"}
      okButtonAction={confirm}
      cancleButtonAction={close}
    >
      {choice && <RadioRow label={choice.label} options={choice.options} selected={selected} choose={choose} />}
    </AlertView>
  );
}
