import type { Option } from "#app/base/dialogForm";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { SelectionMark } from "../controls/SelectionMark";
import "./RadioRow.css";

interface RadioRowProps<T extends Id> {
  label: string;
  options: readonly Option<T>[];
  selected: T;
  choose(id: T): void;
}

/** Radio buttons below the fields of a dialog. Their titles must be translated already. */
export const RadioRow = <T extends Id>({ label, options, selected, choose }: RadioRowProps<T>) => (
  <div className="radios" role="radiogroup" aria-label={label}>
    {label}
    <div>
      {options.map(({ id, title }) => (
        <label key={id}>
          <input type="radio" name={label} checked={sameId(selected, id)} onChange={() => choose(id)} />
          <SelectionMark isSelected={sameId(selected, id)} />
          {title}
        </label>
      ))}
    </div>
  </div>
);
