import { useState } from "react";
import { appText } from "#app/translation/appText";
import { timeWheels } from "./timeWheels";
import { type WheelColumn, Wheels } from "./Wheels";

interface PeriodWheelsProps {
  /** Hour and minute of the start, then those of the end. */
  period: readonly string[];
  /** A value for the whole period, such as a temperature: its column and the selected text. */
  more?: { column: WheelColumn; selected: string };
  onTurn(period: string[], more?: string): void;
}

/** Start and end of a period, side by side. The wheels change the one that was tapped. */
export function PeriodWheels({ period, more, onTurn }: PeriodWheelsProps) {
  const [end, setEnd] = useState(0);
  const timeAt = (index: number) => period.slice(2 * index, 2 * index + 2);
  const updatePeriod = ([hour, minute, value]: string[]) =>
    onTurn(Object.assign([...period], { [2 * end]: hour, [2 * end + 1]: minute }), value);
  const { hour, minute } = timeWheels;
  return (
    <div className="period">
      <div className="ends">
        {["开始", "结束"].map((name, index) => (
          <button
            type="button"
            key={name}
            className={index === end ? "sel" : undefined}
            aria-pressed={index === end}
            onClick={() => setEnd(index)}
          >
            <small>{appText(name)}</small>
            {timeAt(index).join(":")}
          </button>
        ))}
        {more && <div>{more.selected + appText(more.column.unit ?? "")}</div>}
      </div>
      <Wheels
        columns={more ? [hour, minute, more.column] : [hour, minute]}
        selected={more ? [...timeAt(end), more.selected] : timeAt(end)}
        onTurn={updatePeriod}
      />
    </div>
  );
}
