import { useState } from "react";
import { hoursIn, MAX_TIME_RANGES, WHOLE_DAY, withTime } from "#app/automation/dateCondition";
import { SentenceHeading } from "#app/automation/SentenceHeading";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { WheelSheet } from "#app/widgets/dialogs/WheelSheet";
import { timeWheels } from "#app/widgets/inputs/timeWheels";
import { Wheels } from "#app/widgets/inputs/Wheels";
import type { DateConditionPart } from "./DateConditionEditPage";

const ENDS = ["开始时间", "结束时间"] as const;

export function DateConditionTimeView({ dateCondition, changeDateCondition }: DateConditionPart) {
  const { cron, time } = dateCondition;
  const change = (ranges: string[]) => changeDateCondition({ cron, time: ranges });
  const [edited, setEdited] = useState<{ index: number; end: 0 | 1 }>();

  const wheels = ({ index, end }: { index: number; end: 0 | 1 }) => {
    const set = (chosen: string[]) => {
      const range = withTime(time[index]!, end, chosen.join(":"));
      if (range) change(time.with(index, range));
      else toastShow(appText("结束时间必须大于开始时间"));
    };
    return (
      <WheelSheet title={appText(ENDS[end])} cancelAction={() => setEdited(undefined)}>
        <Wheels
          columns={[timeWheels.hour, timeWheels.minute]}
          selected={hoursIn(time[index]!)[end].split(":")}
          onTurn={set}
        />
      </WheelSheet>
    );
  };
  const button = (index: number, end: 0 | 1) => {
    const at = hoursIn(time[index]!)[end];
    return (
      <button
        type="button"
        className="when hit"
        aria-label={`${appText(ENDS[end])} ${at}`}
        onClick={() => setEdited({ index, end })}
      >
        {at}
      </button>
    );
  };

  return (
    <>
      <SentenceHeading
        title={appText("设置执行时间段")}
        add={time.length < MAX_TIME_RANGES ? () => change([...time, WHOLE_DAY]) : undefined}
      />
      <div className="rows">
        {time.map((range, index) => (
          <div key={index} className="row times">
            <button
              type="button"
              className="del hit"
              aria-label={`${appText("删除")} ${hoursIn(range).join("-")}`}
              onClick={() => change(time.toSpliced(index, 1))}
            >
              <Picture name="common_remove" size={22} />
            </button>
            {button(index, 0)}
            <span>-</span>
            {button(index, 1)}
          </div>
        ))}
      </div>
      {edited && wheels(edited)}
    </>
  );
}
