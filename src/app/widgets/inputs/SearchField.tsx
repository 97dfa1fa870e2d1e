import { Picture } from "../controls/Picture";
import { Text_Input } from "./Text_Input";
import "./SearchField.css";

interface SearchFieldProps {
  text: string;
  change(text: string): void;
  /** Describes what the user can search for. Also names the field for screen readers, unless there is a `label`. */
  placeholder: string;
  label?: string;
  maxLength?: number;
}

/** A search field. Inside a `.searching`, it is above the list that it filters. */
export const SearchField = ({ text, change, placeholder, label = placeholder, maxLength }: SearchFieldProps) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control
  <label className="lookup">
    <Picture name="key_search" />
    <Text_Input message={text} onValueChanged={change} placeholder={placeholder} label={label} maxLength={maxLength} />
  </label>
);
