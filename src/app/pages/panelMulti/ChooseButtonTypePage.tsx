import { keyAt, REPORT_KEY, screenOf, typeOf } from "../../catalogue/multifunctionPanel";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { appText, textAbout } from "../../translation/appText";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useDevice } from "../../widgets/hooks/useModel";
import { CommonCell_PTP } from "../../widgets/lists/CommonCell_PTP";
import { openReportKey, openSceneKey } from "../panelKey/openKeyEditors";
import type { Slot } from "./openPanelKey";
import "./panelMulti.css";

/** A key of a scene screen either has devices act, or reports and leaves that to linkages. */
export function ChooseButtonTypePage({ navigator, deviceKey, screenId, buttonId }: PageProps & Slot) {
  useDevice(`d:${deviceKey}`);
  const panel = AppData.deviceMap.get(deviceKey);
  const reports = typeOf(keyAt(panel && screenOf(panel, screenId), buttonId)) === REPORT_KEY;
  const place = { form: "multifunction", deviceKey, screenId, buttonId } as const;
  return (
    <SettingsPage className="keykinds" title={appText("编辑")} navigator={navigator}>
      <div className="rows">
        <CommonCell_PTP
          title={textAbout("editor", "情景模式")}
          isSelected={!reports}
          rightImage="common_click_right"
          clickAction={() => openSceneKey(navigator, place)}
        />
        <CommonCell_PTP
          title={appText("上报平台")}
          isSelected={reports}
          rightImage="common_click_right"
          clickAction={() => openReportKey(navigator, place)}
        />
      </div>
      <p>{appText("注：选择上报平台后可在设备联动中配置点击该按键时触发的效果")}</p>
    </SettingsPage>
  );
}
