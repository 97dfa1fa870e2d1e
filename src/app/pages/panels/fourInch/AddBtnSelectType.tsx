import { Fragment } from "react";
import type { KeyPurpose } from "#app/base/attachInfo";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { Navigator } from "#app/navigation/stack";
import { openDeviceKeyEditor } from "#app/pages/panels/key/openDeviceKeyEditor";
import { openReportKey, openSceneKey } from "#app/pages/panels/key/openKeyEditors";
import { appText, textInContext } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { openMeterKey, presetKeyOpener, type ScreenPlace } from "./openFourInchPages";
import "./panelFourInch.css";

interface Purpose {
  title: string;
  open(navigator: Navigator, place: ScreenPlace): void;
  note?: string;
}

type Editor = (
  navigator: Navigator,
  place: { family: "fourInch"; deviceKey: string; screenId: ScreenPlace["screenId"] },
) => void;
const forFourInch =
  (open: Editor): Purpose["open"] =>
  (navigator, { panel, screenId }) =>
    open(navigator, { family: "fourInch", deviceKey: panel.deviceKey, screenId });

const purposes: Record<KeyPurpose, Purpose> = {
  scene: { title: "情景模式", open: forFourInch(openSceneKey) },
  device: { title: "单个设备", open: forFourInch(openDeviceKeyEditor) },
  electricityMeter: { title: "电表", open: openMeterKey },
  message: { title: "消息", open: presetKeyOpener("message") },
  service: { title: "增值服务", open: presetKeyOpener("service") },
  metering: { title: "分项计量", open: presetKeyOpener("metering") },
  report: {
    title: "上报平台",
    open: forFourInch(openReportKey),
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
