import { useState } from "react";
import { NO_KEY, NOT_THIS_KEY, ReportKeysFrame } from "#app/automation/panel/ReportKeysFrame";
import type { ReportKeysProps } from "#app/automation/panel/reportKeys";
import { TouchKey, TouchPlate } from "#app/automation/panel/TouchPlate";
import { Wall } from "#app/automation/panel/Wall";
import { flipped } from "#app/base/flipped";
import { isToldByCloud, touchForm } from "#app/catalogue/panels/touchForms";
import { appText } from "#app/translation/appText";
import { useConfiguration } from "#app/widgets/hooks/useConfiguration";
import { entryOf, modeOf, toldOf } from "./touchKeys";

/** The keys of a touch panel or switch, of which those that report can be chosen. */
export function TouchReportKeys({ device, chosen, change }: ReportKeysProps) {
  const { places, isSwitch } = touchForm(device.deviceType);
  const { phase, load } = useConfiguration(device.deviceKey, {
    failToast: appText("数据加载失败"),
    isKnown: !isToldByCloud(device),
  });
  const reports = (key: number) => key > 0 && modeOf(entryOf(device, key)) === "report";
  const [told, tell] = useState<string | undefined>(() => (places.some(reports) ? undefined : NO_KEY));

  const tap = (key: number) => {
    if (!reports(key)) return tell(NOT_THIS_KEY);
    change(flipped(chosen, key));
  };
  // One may have come in the meantime.
  const isOver = told === NO_KEY && places.some(reports);
  return (
    <ReportKeysFrame
      isLoading={isSwitch === true && phase === "loading"}
      retry={isSwitch && phase === "failed" ? load : undefined}
      told={isOver ? undefined : told}
      close={() => tell(undefined)}
    >
      <Wall>
        <TouchPlate places={places}>
          {(key) => (
            <TouchKey
              picture={reports(key) ? "power_on" : "report_no_use"}
              name={toldOf(device, entryOf(device, key)) ?? appText("未配置")}
              isChosen={chosen.includes(key)}
              tap={() => tap(key)}
            />
          )}
        </TouchPlate>
      </Wall>
    </ReportKeysFrame>
  );
}
