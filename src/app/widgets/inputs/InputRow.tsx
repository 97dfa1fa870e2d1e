import { Text_Input, type TextInputProps } from "./Text_Input";

interface InputRowProps extends TextInputProps {
  label: string;
  /** The title of the dialog. Names the field for screen readers if it has no label. */
  title: string;
}

/** A text field of a dialog, with its label next to it. */
export const InputRow = ({ label, title, ...field }: InputRowProps) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control
  <label>
    {label && <span>{label}</span>}
    <Text_Input {...field} label={label ? undefined : title} />
  </label>
);
