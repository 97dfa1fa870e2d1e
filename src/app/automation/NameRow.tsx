import { Text_Input } from "#app/widgets/inputs/Text_Input";
import "./NameRow.css";

interface NameRowProps {
  hint: string;
  name: string;
  change(name: string): void;
}

/** The first row of an editor: a text field for the name. */
export const NameRow = ({ hint, name, change }: NameRowProps) => (
  <div className="row namerow">
    <Text_Input message={name} placeholder={hint} label={hint} onValueChanged={change} />
  </div>
);
