import { useState } from "react";
import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import {
  KEY_NOT_REPORTABLE_TEXT,
  NO_REPORTABLE_KEY_TEXT,
  ReportKeysFrame,
} from "#app/automation/panel/ReportKeysFrame";
import type { ReportKeysProps } from "#app/automation/panel/reportKeys";
import { TouchFace, TouchKey } from "#app/automation/panel/TouchFace";
import { toggleItem } from "#app/base/toggleItem";
import { needsCloudConfig } from "#app/catalogue/panels/needsCloudConfig";
import { appText } from "#app/translation/appText";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";
import { keyActionText, keyModeOf, touchKeyEntry } from "./touchKeys";

/** Shows the buttons of a touch panel or switch. Those that report can be selected. */
export function TouchReportKeys({ device, selected, change }: ReportKeysProps) {
  const { keyLayout, isSwitch } = device.attachInfo!.touch!;
  const { phase, load } = usePanelConfiguration(device.deviceKey, {
    failToast: appText("数据加载失败"),
    isKnown: !needsCloudConfig(device),
  });
  const reports = (key: number) => key > 0 && keyModeOf(touchKeyEntry(device, key)) === "report";
  const [message, setMessage] = useState<string | undefined>(() =>
    keyLayout.some(reports) ? undefined : NO_REPORTABLE_KEY_TEXT,
  );

  const tap = (key: number) => {
    if (!reports(key)) return setMessage(KEY_NOT_REPORTABLE_TEXT);
    change(toggleItem(selected, key));
  };
  // A button that reports may have been added in the meantime.
  const isObsolete = message === NO_REPORTABLE_KEY_TEXT && keyLayout.some(reports);
  return (
    <ReportKeysFrame
      isLoading={isSwitch === true && phase === "loading"}
      retry={isSwitch && phase === "failed" ? load : undefined}
      message={isObsolete ? undefined : message}
      close={() => setMessage(undefined)}
    >
      <PanelCarousel>
        <TouchFace places={keyLayout}>
          {(key) => (
            <TouchKey
              picture={reports(key) ? "power_on" : "report_no_use"}
              name={keyActionText(device, touchKeyEntry(device, key)) ?? appText("未配置")}
              isSelected={selected.includes(key)}
              tap={() => tap(key)}
            />
          )}
        </TouchFace>
      </PanelCarousel>
    </ReportKeysFrame>
  );
}
