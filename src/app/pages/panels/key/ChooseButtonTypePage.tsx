import { keyOperations } from "#app/automation/panel/keyOperations";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText, textInContext } from "#app/translation/appText";
import { PageNote } from "#app/widgets/controls/PageNote";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { type KeyKindsInputs, openReportKey, openSceneKey } from "./openKeyEditors";

/**
 * Selects what a button for scenes does: it triggers actions of devices, or reports and leaves the actions to linkages.
 */
export function ChooseButtonTypePage({
  navigator,
  family,
  deviceKey,
  screenId,
  buttonId,
  closesAfterSave,
}: PageProps & KeyKindsInputs) {
  useRecordRevision(`d:${deviceKey}`);
  const place = { family, deviceKey, screenId, buttonId, ...(closesAfterSave && { saved: () => navigator.pop() }) };
  const { reports = false } = keyOperations(place).read(place);
  return (
    <SettingsPage title={appText("编辑")} navigator={navigator}>
      <div className="rows">
        <CommonCell_PTP
          title={textInContext("editor", "情景模式")}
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
      <PageNote text={appText("注：选择上报平台后可在设备联动中配置点击该按键时触发的效果")} />
    </SettingsPage>
  );
}
