import { useState } from "react";
import { toCronDays } from "#app/automation/cronDays";
import { clockText, REPEATS, repeatOn, repeatText, type TimingRow } from "#app/automation/timerText";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { WeekdaySheet } from "#app/widgets/dialogs/WeekdaySheet";
import { WheelSheet } from "#app/widgets/dialogs/WheelSheet";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { timeWheels } from "#app/widgets/inputs/timeWheels";
import { Wheels } from "#app/widgets/inputs/Wheels";
import type { TimerInputs } from "./openTimer";
import "./timing.css";

function newTimer(): TimingRow {
  const now = new Date();
  return {
    hour: String(now.getHours()),
    min: String(now.getMinutes()),
    model: "执行一次",
    custom: [],
    status: "start",
  };
}

/** The page on which the user sets the time of a timer, and how it repeats. */
export function SceneSetTiming({ navigator, timing, getTiming }: PageProps & TimerInputs) {
  const [row, setRow] = useState(() => timing ?? newTimer());
  const [sheet, setSheet] = useState<"time" | "repeat" | "days">();
  const close = () => setSheet(undefined);

  const choose = ({ title }: { title: TimingRow["model"] }) =>
    title === "自定义" ? setSheet("days") : setRow({ ...row, model: title, custom: [] });
  const chooseDays = (days: number[]) => {
    if (days.length > 0) setRow({ ...row, ...repeatOn(toCronDays(days)) });
    close();
  };
  const finish = () => {
    getTiming(row);
    navigator.pop();
  };
  const { hour, minute } = timeWheels;
  const cells = [
    { title: appText("重复"), value: repeatText(row), opens: "repeat" },
    { title: textInContext("timer", "开启"), value: clockText(row), opens: "time" },
  ] as const;
  return (
    <SettingsPage
      title={appText("设置定时")}
      navigator={navigator}
      actionText={appText("完成")}
      onAction={finish}
      className="timing"
    >
      <div className="rows">
        {cells.map(({ title, value, opens }) => (
          <button type="button" className="row" key={opens} onClick={() => setSheet(opens)}>
            <span className="one">{title}</span>
            <span className="val one">{value}</span>
            <Picture name="common_click_right" className="go" />
          </button>
        ))}
      </div>
      <BottomSelectedModal
        isShow={sheet === "repeat"}
        title={appText("重复")}
        dataList={REPEATS.map((title) => ({ title, isSelected: title === row.model }))}
        clickAction={choose}
        cancelAction={close}
      />
      {sheet === "days" && (
        <WeekdaySheet selected={row.custom} okAction={chooseDays} cancelAction={() => setSheet("repeat")} />
      )}
      {sheet === "time" && (
        <WheelSheet title={cells[1].title} cancelAction={close}>
          <Wheels
            columns={[hour, minute]}
            selected={[row.hour, row.min]}
            onTurn={([hour = "", min = ""]) => setRow({ ...row, hour, min })}
          />
        </WheelSheet>
      )}
    </SettingsPage>
  );
}
