import type { Fields } from "#app/base/records";
import { type Setting, SettingRow } from "./SettingRow";
import "./SettingRows.css";

interface SettingRowsProps {
  rows: readonly Setting[];
  values: Fields;
  /** Called with the changed values. */
  change(values: Fields): void;
}

/** Renders settings from an array of definitions. The parent stores the values and saves them. */
export const SettingRows = ({ rows, values, change }: SettingRowsProps) => (
  <div className="rows settingrows">
    {rows.flatMap((row, place) => {
      const { key = "", option } = row;
      const own = option && option.value === values[key] ? (option.rows ?? []) : [];
      return [row, ...own].map((setting, order) => (
        <SettingRow key={`${place} ${order}`} setting={setting} isSub={order > 0} values={values} change={change} />
      ));
    })}
  </div>
);
