import { daysIn } from "#app/automation/cronDays";
import { withDay } from "#app/automation/dateCondition";
import { appText } from "#app/translation/appText";
import { WEEKDAYS } from "#app/widgets/inputs/weekdays";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { DateConditionPart } from "./DateConditionEditPage";

export function DateConditionWeekView({ dateCondition, changeDateCondition }: DateConditionPart) {
  const { cron, time } = dateCondition;
  const chosen = daysIn(cron);
  return (
    <div className="rows">
      {WEEKDAYS.map((name, day) => (
        <CommonCell_PTP
          key={name}
          title={appText(name)}
          isSelected={chosen.includes(day)}
          clickAction={() => changeDateCondition({ cron: withDay(cron, day), time })}
        />
      ))}
    </div>
  );
}
