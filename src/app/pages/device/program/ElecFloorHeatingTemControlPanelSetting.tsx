import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { trackChanges } from "#app/automation/trackChanges";
import { useReplaceConfirmation } from "#app/automation/useReplaceConfirmation";
import { isCloudLogin } from "#app/base/flags";
import { toastShow } from "#app/base/toast";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { isHomeFresh } from "#app/model/homeFreshness";
import { stateOf } from "#app/model/stateInfo";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { WeekdaySheet } from "#app/widgets/dialogs/WeekdaySheet";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { homeNotLoadedText } from "#app/widgets/hooks/useIsCloudHomeLoaded";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { WEEKDAYS } from "#app/widgets/inputs/weekdays";
import { PeriodRow } from "#app/widgets/lists/PeriodRow";
import { openPeriod } from "./openPeriod";
import type { ProgramInputs } from "./openProgram";
import { type Program, programError, readProgram, type TimePeriod, toStoredProgram } from "./timeControlSet";
import "./program.css";

const MAX_PERIODS = 6;

function daysText(days: readonly number[]): string {
  if (days.length === WEEKDAYS.length) return appText("每天");
  return days.map((day) => appText(WEEKDAYS[day])).join(" ") || appText("从不");
}

const timesText = ({ startHour, startMin, endHour, endMin }: TimePeriod): string =>
  `${startHour}:${startMin} -- ${endHour}:${endMin}`;

const isOn = (period: TimePeriod): boolean => period.switch !== "0";

/**
 * Edits a weekly program: the periods of a day, and the weekdays on which they apply. The device gets both together
 * when the user taps 完成.
 */
export function ElecFloorHeatingTemControlPanelSetting({ navigator, data, range }: PageProps & ProgramInputs) {
  const stored = readProgram(stateOf(useLiveDevice(data)).configuration["time_control_set"]);
  const [program, setProgram] = useState(stored);
  const [changes] = useState(() => trackChanges(stored, { mergedLists: { periods: "byContent" } }));
  const [isChoosing, setChoosing] = useState(false);
  /** Index of the period to delete, until the user confirms. */
  const [toDelete, setToDelete] = useState<number>();
  const [confirmReplacing, replaceDialog] = useReplaceConfirmation(() => save(true));
  const { sendRequest, ...request } = useRequest();
  const { days, periods } = program;
  const change = (next: Program) => {
    setProgram(next);
    changed();
  };

  const open = (index: number) => {
    if (days.length === 0) return toastShow(appText("请先选择日期"));
    const callBack = (period: TimePeriod) =>
      change({ days, periods: Object.assign([...periods], { [index]: period }) });
    openPeriod(navigator, { data: periods[index], range, callBack });
  };
  const choose = (selected: number[]) => {
    change({ days: selected, periods });
    setChoosing(false);
  };
  const remove = () => {
    change({ days, periods: periods.filter((_, index) => index !== toDelete) });
    setToDelete(undefined);
  };
  const save = (isConfirmed = false) => {
    const error = programError(program);
    if (error) return toastShow(appText(error));
    // After a lost connection, another phone's changes may not have been loaded yet.
    if (!isHomeFresh()) return toastShow(homeNotLoadedText());
    const { gatewayDeviceKey = "", deviceKey } = data;
    // Without days, the device stores no periods.
    const edited = days.length > 0 ? program : { days, periods: [] };
    let hasConflict = false;
    // The device only takes complete programs: keep what another phone has changed since the page was opened.
    const merged = changes.merge(edited, stored, undefined, () => {
      hasConflict = true;
    });
    // The periods of both phones may overlap or be too many, or one phone has cleared the program.
    const isPossible =
      !programError(merged) &&
      merged.periods.length <= Math.max(MAX_PERIODS, periods.length) &&
      (merged.days.length > 0 || merged.periods.length + days.length === 0);
    if (!isConfirmed && (hasConflict || !isPossible)) return confirmReplacing();
    changes.markSent(edited);
    const configuration = { time_control_set: toStoredProgram(isPossible ? merged : edited) };
    sendRequest({
      title: appText("加载中"),
      send: (ok, fail) => publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", configuration, ok, fail),
      okToast: appText("保存成功"),
      failToast: appText("超时"),
      done: () => navigator.pop(),
    });
  };
  const { changed, page } = useEditorPage({ navigator, save: () => save(), request });

  return (
    <SettingsPage title={appText("时段控制")} actionText={appText("完成")} className="program" {...page}>
      <EditableWhenReady isReady={isCloudLogin()}>
        <div className="rows">
          <div className="row">
            <span className="one">{appText("重复")}</span>
            <span className="val one days">{daysText(days)}</span>
            <button type="button" className="word hit" onClick={() => setChoosing(true)}>
              {appText("选择")}
            </button>
          </div>
        </div>
        <div className="rows">
          {periods.map((period, index) => (
            <PeriodRow
              key={index}
              title={timesText(period)}
              note={`${period.temperature}${appText("℃")}  |  ${appText(isOn(period) ? "开" : "关")}`}
              isLive={isOn(period)}
              change={() => open(index)}
              remove={() => setToDelete(index)}
            />
          ))}
          {periods.length < MAX_PERIODS && (
            <button type="button" className="row another" onClick={() => open(periods.length)}>
              <Picture name="common_addvdevice" size={24} />
              <span className="one">{appText("添加时段")}</span>
            </button>
          )}
        </div>
      </EditableWhenReady>
      {isChoosing && <WeekdaySheet selected={days} okAction={choose} cancelAction={() => setChoosing(false)} />}
      <PopUpBoxModal
        visible={toDelete !== undefined}
        tipMessage={appText("确认删除此时段")}
        cancleButtonAction={() => setToDelete(undefined)}
        okButtonAction={remove}
      />
      {replaceDialog}
    </SettingsPage>
  );
}
