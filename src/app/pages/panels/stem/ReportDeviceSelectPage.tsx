import { useState } from "react";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { SENSOR_TYPES } from "./stemKeys";

interface ReportChoiceInputs {
  /** 0 if none is selected yet. */
  value: number;
  selectValue(value: number): void;
}

/** Selects the sensor that is wired to a button. */
export function ReportDeviceSelectPage({ navigator, route, value, selectValue }: PageProps & ReportChoiceInputs) {
  const [selected, select] = useState(value);
  const save = () => {
    if (!selected) return toastShow(appText("请选择上报设备"));
    selectValue(selected);
    navigator.pop();
  };
  return (
    <SettingsPage title={route.name} navigator={navigator} onAction={save}>
      <div className="rows">
        {SENSOR_TYPES.map((report) => (
          <CommonCell_PTP
            key={report.value}
            leftImage={report.picture}
            title={appText(report.text)}
            isSelected={report.value === selected}
            clickAction={() => select(report.value)}
          />
        ))}
      </div>
    </SettingsPage>
  );
}
