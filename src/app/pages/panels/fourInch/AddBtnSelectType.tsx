import { Fragment } from "react";
import type { KeyPurpose } from "#app/base/attachInfo";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { Navigator } from "#app/navigation/stack";
import { openDeviceKeyEditor } from "#app/pages/panels/key/openDeviceKeyEditor";
import { openReportKey, openSceneKey } from "#app/pages/panels/key/openKeyEditors";
import { appText, textInContext } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { openMeterKey, openPresetKey, type ScreenPlace } from "./openFourInchPages";
import "./panelFourInch.css";

interface Purpose {
  title: string;
  open(navigator: Navigator, place: ScreenPlace): void;
  note?: string;
}

type Editor = (
  navigator: Navigator,
  place: { form: "fourInch"; deviceKey: string; screenId: ScreenPlace["screenId"] },
) => void;
const edited =
  (open: Editor): Purpose["open"] =>
  (navigator, { panel, screenId }) =>
    open(navigator, { form: "fourInch", deviceKey: panel.deviceKey, screenId });

const purposes: Record<KeyPurpose, Purpose> = {
  scene: { title: "情景模式", open: edited(openSceneKey) },
  device: { title: "单个设备", open: edited(openDeviceKeyEditor) },
  electricityMeter: { title: "电表", open: openMeterKey },
  message: { title: "消息", open: openPresetKey("message") },
  service: { title: "增值服务", open: openPresetKey("service") },
  metering: { title: "分项计量", open: openPresetKey("metering") },
  report: {
    title: "上报平台",
    open: edited(openReportKey),
    note: "注：选择上报平台后可在设备联动中配置点击该按键时触发的效果",
  },
};

/**
 * Selects the purpose of a new button. The page stays open below the editor, so that the user can add several buttons.
 */
export const AddBtnSelectType = ({ navigator, ...place }: PageProps & ScreenPlace) => (
  <SettingsPage title={appText("按钮类型")} navigator={navigator} className="keypurposes">
    <div className="rows">
      {place.panel.attachInfo!.fourInch!.purposes.map((purpose) => {
        const { title, open, note } = purposes[purpose];
        return (
          <Fragment key={purpose}>
            <CommonCell_PTP
              title={purpose === "scene" ? textInContext("editor", title) : appText(title)}
              rightImage="common_click_right"
              clickAction={() => open(navigator, place)}
            />
            {note && <p>{appText(note)}</p>}
          </Fragment>
        );
      })}
    </div>
  </SettingsPage>
);
