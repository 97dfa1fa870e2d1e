import { Text_Input, type TextInputProps } from "./Text_Input";

interface InputRowProps extends TextInputProps {
  label: string;
  /** The dialog's title names a field that has no label. */
  title: string;
}

/** A field of a dialog, its label beside it. */
export const InputRow = ({ label, title, ...field }: InputRowProps) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control
  <label>
    {label && <span>{label}</span>}
    <Text_Input {...field} label={label ? undefined : title} />
  </label>
);
