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
  unfit,
  check,
  closesAt,
  untouched,
  choice,
  values,
  close,
  onValues,
}: DialogForm & SettingDialogProps) {
  const [chosen, choose] = useState<Id>(choice && (values[choice.key] ?? choice.options[0]?.id));
  const keyboards = fields.map(({ keyboard = "numeric" }) => keyboard);
  const isUntouched = untouched !== undefined && Object.keys(values).length === 0;

  const confirm = (texts: string[]) => {
    if (untouched && texts.length < fields.length) return toastShow(untouched);
    const isUnfit = texts.some((text, place) => keyboards[place] === "numeric" && unfit?.signs.test(text));
    const read = fields.map((field, place) => field.read(texts[place]!));
    const asked = Object.fromEntries(fields.map(({ key }, place) => [key, read[place]]));
    const wrong = isUnfit ? unfit?.fault : fields[read.indexOf(undefined)]?.fault;
    const fault = wrong ?? check?.(asked);
    if (!fault || closesAt === "fault" || (closesAt === "unfit" && isUnfit)) close();
    if (fault) toastShow(fault);
    else onValues(choice ? { ...asked, [choice.key]: chosen } : asked);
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
      isUntouchedFine={untouched !== undefined}
      form={untouched || choice ? "wide" : "narrow"}
      okButtonAction={confirm}
      cancleButtonAction={close}
    >
      {choice && <RadioRow label={choice.label} options={choice.options} chosen={chosen} choose={choose} />}
    </AlertView>
  );
}
