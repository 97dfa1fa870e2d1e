import type { AskedValue, ValueForm } from "../../base/askedValue";
import type { Fields } from "../../base/records";
import { toastShow } from "../../base/toast";
import { AlertView } from "./AlertView";

/** What every dialog that changes settings is given. */
export interface SettingDialogProps {
  /** What it starts with. */
  values: Fields;
  close(): void;
  /** Gets what was confirmed by its keys, once the dialog has closed. */
  onValues(values: Fields): void;
}

const textOf = ({ key, standard }: AskedValue, values: Fields): string =>
  String(values[key] || (standard ?? values[key] ?? ""));

/** Asks for values, each with a check of its own. */
export function ValueDialog({
  title,
  fields,
  pointFault,
  closesAt,
  values,
  close,
  onValues,
}: ValueForm & SettingDialogProps) {
  const confirm = (texts: string[]) => {
    const read = fields.map((field, place) => field.read(texts[place]!));
    const hasPoint = pointFault !== undefined && texts.some((text) => text.includes("."));
    const fault = hasPoint ? pointFault : fields[read.indexOf(undefined)]?.fault;
    if (!fault || closesAt === "fault" || (closesAt === "point" && hasPoint)) close();
    if (fault) toastShow(fault);
    else onValues(Object.fromEntries(fields.map(({ key }, place) => [key, read[place]])));
  };
  return (
    <AlertView
      visible
      title={title}
      titleOfTextinputList={fields.map(({ label = "" }) => label)}
      textValueArray={fields.map((field) => textOf(field, values))}
      placeholderArray={fields.map(({ placeholder = "" }) => placeholder)}
      keyboardTypeArray={fields.map(({ keyboard = "numeric" }) => keyboard)}
      maxLengthArray={fields.map(({ maxLength = 8 }) => maxLength)}
      okButtonAction={confirm}
      cancleButtonAction={close}
    />
  );
}
