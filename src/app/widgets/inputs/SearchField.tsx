import { Picture } from "../controls/Picture";
import { Text_Input } from "./Text_Input";
import "./SearchField.css";

interface SearchFieldProps {
  text: string;
  change(text: string): void;
  /** Says what is searched for, and names the field where there is no label. */
  placeholder: string;
  label?: string;
  maxLength?: number;
}

/** What is looked for. In a `.searching` it stands above the list that it narrows. */
export const SearchField = ({ text, change, placeholder, label = placeholder, maxLength }: SearchFieldProps) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control
  <label className="lookup">
    <Picture name="key_search" />
    <Text_Input message={text} onValueChanged={change} placeholder={placeholder} label={label} maxLength={maxLength} />
  </label>
);
