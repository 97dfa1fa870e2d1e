import { useState } from "react";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Toggle } from "#app/widgets/controls/Toggle";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { numberTexts } from "#app/widgets/inputs/numberTexts";
import { PeriodWheels } from "#app/widgets/inputs/PeriodWheels";
import type { PeriodInputs } from "./openPeriod";
import { isPeriodValid, type TimePeriod } from "./timeControlSet";
import "./program.css";

const MIDNIGHT = { startHour: "00", startMin: "00", endHour: "00", endMin: "00" };
const NEW: TimePeriod = { ...MIDNIGHT, temperature: "20", switch: "1" };

/** Edits a new or existing period of a program. */
export function ElecFloorHeatingTemControlPanelAddTimePage({
  navigator,
  data = NEW,
  range: [lowest, highest],
  callBack,
}: PageProps & PeriodInputs) {
  const [period, setPeriod] = useState(() => {
    // A temperature that the device doesn't support is replaced by the nearest valid one, also when saving.
    const temperature = Math.min(highest, Math.max(lowest, Math.round(Number(data.temperature)) || 0));
    return { ...data, temperature: String(temperature), switch: data.switch === "0" ? "0" : "1" };
  });
  const { startHour, startMin, endHour, endMin, temperature } = period;
  const isOn = period.switch === "1";
  const label = appText("开关").trim();

  const updatePeriod = ([startHour = "", startMin = "", endHour = "", endMin = ""]: string[], temperature = "") =>
    setPeriod({ ...period, startHour, startMin, endHour, endMin, temperature });
  const finish = () => {
    if (!isPeriodValid(period)) return toastShow(appText("结束时间必须大于开始时间"));
    callBack(period);
    navigator.pop();
  };
  return (
    <SettingsPage
      title={appText("添加时段")}
      navigator={navigator}
      actionText={appText("完成")}
      onAction={finish}
      className="program"
    >
      <PeriodWheels
        period={[startHour, startMin, endHour, endMin]}
        more={{ column: { label: "温度", unit: "℃", items: numberTexts(lowest, highest) }, selected: temperature }}
        onTurn={updatePeriod}
      />
      <div className="rows">
        <div className="row">
          <span className="one">{label}</span>
          <span className="val">{appText(isOn ? "开" : "关")}</span>
          <Toggle label={label} isOn={isOn} onFlip={() => setPeriod({ ...period, switch: isOn ? "0" : "1" })} />
        </div>
      </div>
    </SettingsPage>
  );
}
