import { useState } from "react";
import { appText } from "../../../translation/appText";
import { WheelSheet } from "../../../widgets/dialogs/WheelSheet";
import { existingDate } from "../../../widgets/inputs/existingDate";
import { timeWheels } from "../../../widgets/inputs/timeWheels";
import { Wheels } from "../../../widgets/inputs/Wheels";
import { beginOf, PERIODS, type PeriodCode, partsOf, type TimeRange } from "./timeRange";

const FIRST_YEAR = 1981;

interface TimeSheetProps {
  title: string;
  typeCode: PeriodCode;
  time: string;
  choose(time: string): void;
  close(): void;
}

function TimeSheet({ title, typeCode, time, choose, close }: TimeSheetProps) {
  const [chosen, setChosen] = useState(() => partsOf(time, PERIODS[typeCode]));
  const { year, month, day, hour } = timeWheels;
  const columns = [year(FIRST_YEAR, new Date().getFullYear()), month, day, hour].slice(0, chosen.length);
  return (
    <WheelSheet title={title} okAction={() => choose(beginOf(chosen))} cancelAction={close}>
      <Wheels columns={columns} chosen={chosen} onTurn={(next) => setChosen(existingDate(next))} />
    </WheelSheet>
  );
}

interface TimeRangePickerProps {
  typeCode: PeriodCode;
  /** The series that is shown. */
  data: { label: string };
  /** What the row shows at first; from then on it keeps what was chosen. */
  startTime: string;
  endTime: string;
  onConfirmClick(start: string, end: string): void;
}

/** The range of a curve. Changed here, it counts once it is confirmed. */
export function TimeRangePicker({ typeCode, data, startTime, endTime, onConfirmClick }: TimeRangePickerProps) {
  const [[start, end], setRange] = useState<TimeRange>([startTime, endTime]);
  const [edited, edit] = useState<"start" | "end">();
  const ends = {
    start: { title: appText("开始时间"), time: start, choose: (time: string) => setRange([time, end]) },
    end: { title: appText("结束时间"), time: end, choose: (time: string) => setRange([start, time]) },
  };
  const close = () => edit(undefined);
  const button = (name: keyof typeof ends) => (
    <button
      type="button"
      className="hit"
      aria-label={`${ends[name].title} ${ends[name].time}`}
      onClick={() => edit(name)}
    >
      {ends[name].time}
    </button>
  );
  return (
    <div className="between">
      <b>{data.label}</b>
      <button type="button" className="hit" onClick={() => onConfirmClick(start, end)}>
        {appText("确定")}
      </button>
      <span>
        {button("start")} ~ {button("end")}
      </span>
      {edited && (
        <TimeSheet
          {...ends[edited]}
          typeCode={typeCode}
          choose={(time) => {
            ends[edited].choose(time);
            close();
          }}
          close={close}
        />
      )}
    </div>
  );
}
