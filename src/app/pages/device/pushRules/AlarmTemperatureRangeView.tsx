import { type Ref, useImperativeHandle, useState } from "react";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { Text_Input } from "#app/widgets/inputs/Text_Input";
import type { Bounds } from "./alarmConfig";
import { type RangeField, rangeOf, readBounds, updateRangeField } from "./TemperatureRange";

interface AlarmTemperatureRangeViewProps {
  ref: Ref<{ clickSave(): void }>;
  /** Initial bounds. */
  func: Bounds;
  unit: string;
  saveAction(bounds: Bounds): void;
}

/** Form for a temperature with three conditions, of which one is selected. */
export function AlarmTemperatureRangeView({ ref, func, unit, saveAction }: AlarmTemperatureRangeViewProps) {
  const [range, setRange] = useState(() => rangeOf(func));
  const clickSave = () => {
    const bounds = readBounds(range);
    if (typeof bounds === "string") toastShow(bounds);
    else saveAction(bounds);
  };
  useImperativeHandle(ref, () => ({ clickSave }));

  const field = (name: RangeField, label: string) => (
    <>
      <Text_Input
        label={label}
        message={range[name]}
        maxLength={4}
        keyboardType="numeric"
        onValueChanged={(text) => setRange(updateRangeField(range, name, text))}
      />
      {unit}
    </>
  );
  const conditions = [
    <>
      <i>≥</i>
      {field("textFir", "≥")}
    </>,
    <>
      <i />
      {field("textSec", "≥")}
      <span>-</span>
      {field("textThi", "≤")}
    </>,
    <>
      <i>≤</i>
      {field("textFou", "≤")}
    </>,
  ];
  // The key of this text in the translations contains "\b", which would be shown as an empty box.
  const note = appText("\b注：系统将在温度符合您设置的范围时给您推送消息").replace("\b", "");
  return (
    <div className="temperaturerange">
      <div className="rows">
        {conditions.map((condition, index) => (
          <label className="row" key={index}>
            <input
              type="radio"
              name="condition"
              checked={range.selecteIndex === index}
              onChange={() => setRange({ ...range, selecteIndex: index })}
            />
            <Picture name="u332" size={35} />
            <span className="one">{condition}</span>
            <SelectionMark isSelected={range.selecteIndex === index} />
          </label>
        ))}
      </div>
      <p>{note}</p>
    </div>
  );
}
