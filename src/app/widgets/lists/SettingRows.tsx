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
    {rows.flatMap((row, index) => {
      const { key = "", option } = row;
      const subRows = option && option.value === values[key] ? (option.rows ?? []) : [];
      return [row, ...subRows].map((setting, subIndex) => (
        <SettingRow
          key={`${index} ${subIndex}`}
          setting={setting}
          isSub={subIndex > 0}
          values={values}
          change={change}
        />
      ));
    })}
  </div>
);
