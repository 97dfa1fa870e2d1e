import { useState } from "react";
import type { AlarmRule } from "#app/communication/cameras/LeChange";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { WeekdaySheet } from "#app/widgets/dialogs/WeekdaySheet";
import { WheelSheet } from "#app/widgets/dialogs/WheelSheet";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { timeWheels } from "#app/widgets/inputs/timeWheels";
import { Wheels } from "#app/widgets/inputs/Wheels";
import { WEEKDAYS } from "#app/widgets/inputs/weekdays";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { CUSTOM, daysOf, EVERY_DAY, periodOfDays, periodRepeatText, repeatChoices } from "./alarmRules";
import type { RuleInputs } from "./openPlans";

const NEW: AlarmRule = { beginTime: "00:00:00", endTime: "00:00:00", period: EVERY_DAY };
const TIMES = [
  { key: "beginTime", label: "开始时间" },
  { key: "endTime", label: "结束时间" },
] as const;

/** Page to edit or add a period of a camera's alarm plan. */
export function LCAlarmPlansEditAndAddPages({ navigator, alarm, isTF1, getAlarm }: PageProps & RuleInputs) {
  const [rule, setRule] = useState(alarm ?? NEW);
  /** The days that are selected when the sheet of weekdays opens. */
  const [days, setDays] = useState(() => (alarm ? daysOf(alarm.period) : []));
  const [sheet, setSheet] = useState<(typeof TIMES)[number] | "repeat" | "days">();
  const close = () => setSheet(undefined);
  const repeat = (period: string) => {
    setRule({ ...rule, period });
    setDays(daysOf(period));
  };

  const chooseDays = (selectedDays: number[]) => {
    // A rule without a day would never apply.
    if (selectedDays.length > 0) repeat(periodOfDays(selectedDays));
    setSheet("repeat");
  };
  const finish = () => {
    getAlarm({ ...rule, enable: true, timestamp: Date.now() });
    navigator.pop();
  };
  const rows = [
    ...TIMES.map((time) => ({
      label: appText(time.label),
      key: time.key,
      text: (value: unknown) => String(value).slice(0, 5),
      open: () => setSheet(time),
    })),
    {
      label: appText("重复周期"),
      text: () => (daysOf(rule.period).length === WEEKDAYS.length ? appText("每天") : periodRepeatText(rule.period)),
      open: () => setSheet("repeat"),
    },
  ];
  const { hour, minute } = timeWheels;
  return (
    <SettingsPage
      title={appText(alarm ? "编辑动检计划" : "添加动检计划")}
      navigator={navigator}
      onAction={finish}
      className="alarmplan"
    >
      <SettingRows rows={rows} values={{ ...rule }} change={() => {}} />
      <BottomSelectedModal
        isShow={sheet === "repeat"}
        title={appText("重复周期")}
        dataList={repeatChoices(rule.period, isTF1)}
        clickAction={({ title, period }) => (title === CUSTOM ? setSheet("days") : repeat(period))}
        cancelAction={close}
      />
      {sheet === "days" && (
        <WeekdaySheet selected={days} okAction={chooseDays} cancelAction={() => setSheet("repeat")} />
      )}
      {typeof sheet === "object" && (
        <WheelSheet title={appText(sheet.label)} cancelAction={close}>
          <Wheels
            columns={[hour, minute]}
            selected={rule[sheet.key].split(":").slice(0, 2)}
            onTurn={(time) => setRule({ ...rule, [sheet.key]: `${time.join(":")}:00` })}
          />
        </WheelSheet>
      )}
    </SettingsPage>
  );
}
