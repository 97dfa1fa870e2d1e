import { useState } from "react";
import type { ReportKeysProps } from "../../automation/panel/reportKeys";
import { TouchKey, TouchPlate } from "../../automation/panel/TouchPlate";
import { Wall } from "../../automation/panel/Wall";
import { isToldByCloud, touchForm } from "../../catalogue/touchForms";
import { appText } from "../../translation/appText";
import { PopUpBoxSingleModelForReport } from "../../widgets/dialogs/PopUpBox";
import { useConfiguration } from "../../widgets/hooks/useConfiguration";
import { entryOf, modeOf, toldOf } from "./touchKeys";
import "./panelTouch.css";

const NONE = "当前设备无可用于上报的按键，请到设备管理中将设备模式改为上报平台之后到当前页面选择对应按键";
const NOT_THIS = "当前按键不可用于上报，请到设备管理中将设备模式改为上报平台之后到当前页面选择对应按键";

/** The keys of a touch panel or switch, of which those that report can be chosen. */
export function TouchReportKeys({ device, chosen, change }: ReportKeysProps) {
  const { places, isSwitch } = touchForm(device.deviceType);
  const { phase, load } = useConfiguration(device.deviceKey, {
    failToast: appText("数据加载失败"),
    isKnown: !isToldByCloud(device),
  });
  const reports = (key: number) => key > 0 && modeOf(entryOf(device, key)) === "report";
  const [told, tell] = useState<string | undefined>(() => (places.some(reports) ? undefined : NONE));

  const tap = (key: number) => {
    if (!reports(key)) return tell(NOT_THIS);
    change(chosen.includes(key) ? chosen.filter((other) => other !== key) : [...chosen, key]);
  };
  if (isSwitch && phase === "loading")
    return (
      <div className="reportkeys">
        <span className="turn" role="status" aria-label={appText("正在加载")} />
      </div>
    );
  return (
    <div className="reportkeys">
      {isSwitch && phase === "failed" && (
        <button type="button" onClick={load}>
          {appText("点击此处刷新")}
        </button>
      )}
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
      <PopUpBoxSingleModelForReport
        // One may have come in the meantime.
        visible={told === NOT_THIS || (told === NONE && !places.some(reports))}
        tipMessage={appText(told ?? NONE)}
        buttonAction={() => tell(undefined)}
      />
    </div>
  );
}
