import { adapterKeys, deedOf, LONG_PRESS } from "../../catalogue/panelAdapter";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { appText, textAbout } from "../../translation/appText";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useDevice } from "../../widgets/hooks/useModel";
import { CommonCell_PTP } from "../../widgets/lists/CommonCell_PTP";
import { openDeviceKeyEditor } from "../panelKey/openDeviceKeyEditor";
import { openSceneKey } from "../panelKey/openKeyEditors";
import type { AdapterPlace } from "./openAdapterKey";

/** A key of an adapter controls a device or runs a scene; a long press can only run one. */
export function AddBtnSelectTypePanelAdapter({ navigator, deviceKey, screenId, buttonId }: PageProps & AdapterPlace) {
  useDevice(`d:${deviceKey}`);
  const isLong = screenId === LONG_PRESS;
  const adapter = AppData.deviceMap.get(deviceKey);
  const key = adapter && adapterKeys(adapter, screenId)[buttonId - 1];
  const deed = key && deedOf(key);
  const place = { form: "adapter", deviceKey, screenId, buttonId } as const;
  return (
    <SettingsPage title={appText(isLong ? "长按按钮类型" : "按钮类型")} navigator={navigator}>
      <div className="rows">
        {!isLong && (
          <CommonCell_PTP
            title={appText("设备")}
            isSelected={deed === "device"}
            rightImage="common_click_right"
            clickAction={() => openDeviceKeyEditor(navigator, { ...place, name: key?.button_name ?? "" })}
          />
        )}
        <CommonCell_PTP
          title={textAbout("editor", "情景模式")}
          isSelected={deed === "scene"}
          rightImage="common_click_right"
          clickAction={() => openSceneKey(navigator, place)}
        />
      </div>
    </SettingsPage>
  );
}
