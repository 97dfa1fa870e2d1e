import { useState } from "react";
import { trackChanges } from "#app/automation/trackChanges";
import { type AlarmRule, getDeviceAlarmStatus, modifyDeviceAlarmPlan } from "#app/communication/cameras/LeChange";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { PeriodRow } from "#app/widgets/lists/PeriodRow";
import { comparableRules, periodRepeatText, toCameraPlan, withoutDates } from "./alarmRules";
import { openAlarmRule, type PlanInputs } from "./openPlans";
import "./cameraSettings.css";

const timesText = ({ beginTime, endTime }: AlarmRule): string =>
  [beginTime, endTime].map((time) => time.slice(0, 5)).join("  ~  ");

/** Page to edit the periods in which a camera raises motion alarms. They are sent to the camera all together. */
export function ModifyLCAlarmPlanPages({
  navigator,
  deviceId,
  alarmRules,
  isTF1,
  successAction,
}: PageProps & PlanInputs) {
  const [rules, setRules] = useState(() => alarmRules.map(withoutDates));
  const [changes] = useState(() => trackChanges({ rules }, { mergedLists: { rules: "byContent" } }));
  /** Index of the period for which the deletion must be confirmed. */
  const [indexToDelete, setIndexToDelete] = useState<number>();
  const { sendRequest, ...request } = useRequest();

  const save = () =>
    sendRequest({
      title: appText("正在保存"),
      send(ok, fail) {
        // The request replaces the whole plan: keep what another phone has changed since the page was opened.
        const saveInto = (newest: AlarmRule[]) => {
          const merged = changes.merge({ rules }, { rules: newest.map(withoutDates) }, comparableRules);
          changes.markSent({ rules });
          modifyDeviceAlarmPlan(deviceId, "0", toCameraPlan(merged.rules), ok, fail);
        };
        getDeviceAlarmStatus(deviceId, "0", saveInto, fail);
      },
      done() {
        successAction();
        navigator.pop();
      },
    });
  const { changed, page } = useEditorPage({
    navigator,
    text: appText("您将要退出此 (动检配置) 页面，是否保存对此页面的修改？"),
    save,
    request,
  });
  const change = (newRules: AlarmRule[]) => {
    setRules(newRules);
    changed();
  };
  const edit = (index: number) =>
    openAlarmRule(navigator, {
      alarm: rules[index],
      isTF1,
      getAlarm: (rule) => change(Object.assign([...rules], { [index]: rule })),
    });
  const cancelDelete = () => setIndexToDelete(undefined);
  const remove = () => {
    change(rules.filter((_, index) => index !== indexToDelete));
    cancelDelete();
  };

  return (
    <SettingsPage title={appText("动检提醒时间")} className="alarmplan" {...page}>
      {rules.length === 0 && <NoneInfoView imageSource="none_timing" info={appText("暂无数据")} />}
      <div className="rows">
        {rules.map((rule, index) => (
          <PeriodRow
            key={index}
            title={timesText(rule)}
            note={periodRepeatText(rule.period)}
            change={() => edit(index)}
            remove={() => setIndexToDelete(index)}
          />
        ))}
      </div>
      <RoundTextButton title={appText("添加")} onPress={() => edit(rules.length)} />
      <PopUpBoxModal
        visible={indexToDelete !== undefined}
        tipMessage={appText("是否删除该条配置信息")}
        cancleButtonAction={cancelDelete}
        okButtonAction={remove}
      />
    </SettingsPage>
  );
}
