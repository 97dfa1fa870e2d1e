import { useState } from "react";
import { appText } from "#app/translation/appText";
import { WheelSheet } from "#app/widgets/dialogs/WheelSheet";
import { clampDayToMonth } from "#app/widgets/inputs/clampDayToMonth";
import { timeWheels } from "#app/widgets/inputs/timeWheels";
import { Wheels } from "#app/widgets/inputs/Wheels";
import { PERIODS, type PeriodCode, periodStart, type TimeRange, wheelValuesOf } from "./timeRange";

const FIRST_YEAR = 1981;

interface TimeSheetProps {
  title: string;
  typeCode: PeriodCode;
  time: string;
  choose(time: string): void;
  close(): void;
}

function TimeSheet({ title, typeCode, time, choose, close }: TimeSheetProps) {
  const [chosen, setChosen] = useState(() => wheelValuesOf(time, PERIODS[typeCode]));
  const { year, month, day, hour } = timeWheels;
  const columns = [year(FIRST_YEAR, new Date().getFullYear()), month, day, hour].slice(0, chosen.length);
  return (
    <WheelSheet title={title} okAction={() => choose(periodStart(chosen))} cancelAction={close}>
      <Wheels columns={columns} selected={chosen} onTurn={(next) => setChosen(clampDayToMonth(next))} />
    </WheelSheet>
  );
}

interface TimeRangePickerProps {
  typeCode: PeriodCode;
  /** The displayed series. */
  data: { label: string };
  /** Initial values of the row, which then keeps the selected ones. */
  startTime: string;
  endTime: string;
  onConfirmClick(start: string, end: string): void;
}

/** Selects the range of a curve. A changed range is used after the user has confirmed it. */
export function TimeRangePicker({ typeCode, data, startTime, endTime, onConfirmClick }: TimeRangePickerProps) {
  const [range, setRange] = useState<TimeRange>([startTime, endTime]);
  const [start, end] = range;
  const [edited, edit] = useState<0 | 1>();
  const titles = [appText("开始时间"), appText("结束时间")] as const;
  const close = () => edit(undefined);
  const choose = (time: string) => {
    setRange(edited === 0 ? [time, end] : [start, time]);
    close();
  };
  const button = (index: 0 | 1) => (
    <button type="button" className="hit" aria-label={`${titles[index]} ${range[index]}`} onClick={() => edit(index)}>
      {range[index]}
    </button>
  );
  return (
    <>
      <div className="query">
        <h3>{data.label}</h3>
        <button type="button" className="ask hit" onClick={() => onConfirmClick(start, end)}>
          {appText("确定")}
        </button>
      </div>
      <div className="query">
        <span className="date">
          {button(0)} ~ {button(1)}
        </span>
      </div>
      {edited !== undefined && (
        <TimeSheet title={titles[edited]} time={range[edited]} {...{ typeCode, choose, close }} />
      )}
    </>
  );
}
