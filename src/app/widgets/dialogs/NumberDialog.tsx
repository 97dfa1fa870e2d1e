import type { Fields } from "../../base/records";
import { toastShow } from "../../base/toast";
import { AlertView } from "./AlertView";

export interface NumberField {
  label: string;
  /** The field's name in `values` and in what the dialog gives. */
  key: string;
  range: [lowest: number, highest: number];
  /** Stands in for a value that is missing or 0. */
  standard?: number;
  placeholder: string;
  /** What is told of anything but a whole number in the range. */
  fault: string;
}

export interface NumberDialogProps {
  title: string;
  fields: readonly NumberField[];
  /** What the fields start with. */
  values: Fields;
  /** What is told of a decimal point, in place of the field's fault. */
  pointFault?: string;
  /** Which refusals close the dialog; after the others the entry can be mended. */
  closesAt?: "point" | "fault";
  visible: boolean;
  close(): void;
  /** Gets the numbers by their keys, once the dialog has closed. */
  onNumbers(numbers: Record<string, number>): void;
}

const readWhole = (text: string): number => (/^-?\d+$/.test(text) ? Number(text) : Number.NaN);

const textOf = ({ key, standard }: NumberField, values: Fields): string =>
  String(values[key] || (standard ?? values[key] ?? ""));

/** Asks for whole numbers, each in a range. */
export function NumberDialog({ title, fields, values, visible, close, onNumbers, ...refusal }: NumberDialogProps) {
  const { pointFault, closesAt } = refusal;
  // Each opening starts from the values as they are then.
  if (!visible) return null;

  const confirm = (texts: string[]) => {
    const numbers = texts.map(readWhole);
    const hasPoint = pointFault !== undefined && texts.some((text) => text.includes("."));
    const wrong = fields.find(({ range: [lowest, highest] }, place) => {
      const number = numbers[place]!;
      return !(number >= lowest && number <= highest);
    });
    const fault = hasPoint ? pointFault : wrong?.fault;
    if (!fault || closesAt === "fault" || (closesAt === "point" && hasPoint)) close();
    if (fault) toastShow(fault);
    else onNumbers(Object.fromEntries(fields.map(({ key }, place) => [key, numbers[place]!])));
  };
  return (
    <AlertView
      visible
      title={title}
      titleOfTextinputList={fields.map(({ label }) => label)}
      textValueArray={fields.map((field) => textOf(field, values))}
      placeholderArray={fields.map(({ placeholder }) => placeholder)}
      keyboardTypeArray={fields.map(() => "numeric")}
      maxLengthArray={fields.map(({ range }) => Math.max(...range.map((end) => String(end).length)))}
      okButtonAction={confirm}
      cancleButtonAction={close}
    />
  );
}
