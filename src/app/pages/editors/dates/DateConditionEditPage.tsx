import { useState } from "react";
import type { DateCondition } from "#app/automation/dateCondition";
import type { DateConditionInputs } from "#app/automation/openDateCondition";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { DateConditionTimeView } from "./DateConditionTimeView";
import { DateConditionWeekView } from "./DateConditionWeekView";
import "./dates.css";

export interface DateConditionPart {
  dateCondition: Required<DateCondition>;
  changeDateCondition(condition: Required<DateCondition>): void;
}

/** The page on which the user limits something to days and hours. The caller gets them when the user saves. */
export function DateConditionEditPage({ navigator, dateCondition, saveTimeAction }: PageProps & DateConditionInputs) {
  const [edited, edit] = useState({ cron: dateCondition?.cron ?? "", time: dateCondition?.time ?? [] });
  const save = () => {
    saveTimeAction(edited);
    navigator.pop();
  };
  return (
    <SettingsPage title={appText("设定时间")} navigator={navigator} onAction={save} className="dates">
      <DateConditionWeekView dateCondition={edited} changeDateCondition={edit} />
      <DateConditionTimeView dateCondition={edited} changeDateCondition={edit} />
    </SettingsPage>
  );
}
