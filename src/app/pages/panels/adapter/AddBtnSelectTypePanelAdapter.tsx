import { adapterKeys, keyActionType, LONG_PRESS } from "#app/catalogue/panels/panelAdapter";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openDeviceKeyEditor } from "#app/pages/panels/key/openDeviceKeyEditor";
import { openSceneKey } from "#app/pages/panels/key/openKeyEditors";
import { appText, textInContext } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { AdapterKeyPlace } from "./openAdapterKey";

/**
 * Selects what a button of an adapter does: it controls a device or runs a scene. A long press can only run a scene.
 */
export function AddBtnSelectTypePanelAdapter({
  navigator,
  deviceKey,
  screenId,
  buttonId,
}: PageProps & AdapterKeyPlace) {
  useRecordRevision(`d:${deviceKey}`);
  const isLong = screenId === LONG_PRESS;
  const adapter = AppData.deviceMap.get(deviceKey);
  const key = adapter && adapterKeys(adapter, screenId)[buttonId - 1];
  const actionType = key && keyActionType(key);
  const place = { family: "adapter", deviceKey, screenId, buttonId } as const;
  return (
    <SettingsPage title={appText(isLong ? "长按按钮类型" : "按钮类型")} navigator={navigator}>
      <div className="rows">
        {!isLong && (
          <CommonCell_PTP
            title={appText("设备")}
            isSelected={actionType === "device"}
            rightImage="common_click_right"
            clickAction={() => openDeviceKeyEditor(navigator, { ...place, name: key?.button_name ?? "" })}
          />
        )}
        <CommonCell_PTP
          title={textInContext("editor", "情景模式")}
          isSelected={actionType === "scene"}
          rightImage="common_click_right"
          clickAction={() => openSceneKey(navigator, place)}
        />
      </div>
    </SettingsPage>
  );
}
