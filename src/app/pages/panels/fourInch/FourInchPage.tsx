import { useState } from "react";
import { FourInchFace } from "#app/automation/panel/FourInchFace";
import type { KeyTouch } from "#app/automation/panel/KeyTile";
import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import { useShownScreen } from "#app/automation/panel/useShownScreen";
import type { DeviceRecord } from "#app/base/records";
import { HOME_SCREEN } from "#app/catalogue/panels/fourInch";
import { REPORT_KEY, SCENE_KEY } from "#app/catalogue/panels/keyTypes";
import { type TerminalKey, terminalKeys } from "#app/catalogue/panels/terminalPanel";
import { type SettingsViewProps, settingsViews } from "#app/navigation/screenRegistries";
import { CollapsibleRow } from "#app/pages/panels/CollapsibleRow";
import { openDeviceKeyEditor } from "#app/pages/panels/key/openDeviceKeyEditor";
import { openReportKey, openSceneKey } from "#app/pages/panels/key/openKeyEditors";
import { MessageRow } from "#app/pages/panels/MessageRow";
import { openKeyOrder, openScreens } from "#app/pages/panels/screens/openScreens";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { TwoTabs } from "#app/widgets/frames/TwoTabs";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";
import { openKeyPurposes } from "./openFourInchPages";
import "./panelFourInch.css";

const TABS = ["虚拟设备", "屏幕配置"] as const;
const EDITORS: Record<number, typeof openSceneKey> = { [SCENE_KEY]: openSceneKey, [REPORT_KEY]: openReportKey };

/** Settings of a panel or gateway with a four-inch screen: its own lamps, its screens and their buttons. */
export function FourInchPage(props: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { navigator, deviceData } = props;
  const panel = useLiveDevice(deviceData);
  const { deviceKey } = panel;
  const [isOpen, setOpen] = useState(true);
  const [tab, setTab] = useState<(typeof TABS)[number]>("屏幕配置");
  const { screen, choose } = useShownScreen(panel, HOME_SCREEN);
  const { loadingOverlay } = usePanelConfiguration(deviceKey, { failToast: "" });

  const { limitOf, takesMessages } = panel.attachInfo!.fourInch!;
  const screenId = screen?.screen_id ?? HOME_SCREEN;
  const place = { panel, screenId };
  const isFull = screen !== undefined && terminalKeys(screen).length >= limitOf(screenId);
  const touch = ({ button_id: buttonId, button_type }: TerminalKey): KeyTouch => ({
    tap: () =>
      (EDITORS[Number(button_type)] ?? openDeviceKeyEditor)(navigator, {
        family: "fourInch",
        deviceKey,
        screenId,
        buttonId,
      }),
    longPress: () => openKeyOrder(navigator, place),
  });
  const Channels = settingsViews.get("VirtualConfigView");
  return (
    <div className="fourinch">
      <div className="rows">
        <CollapsibleRow title={appText("设备配置")} isOpen={isOpen} setOpen={setOpen} />
        {isOpen && <TwoTabs tabs={TABS} selected={tab} choose={setTab} />}
      </div>
      {/* Always mounted, because it saves the changes that were made in it. */}
      <div hidden={!isOpen || tab !== "虚拟设备"}>
        <Channels {...props} />
      </div>
      {isOpen && tab === "屏幕配置" && (
        <>
          <PanelCarousel note={isFull ? appText("按键已满") : undefined}>
            <FourInchFace panel={panel} screenId={screenId} choose={choose} touch={touch} />
          </PanelCarousel>
          <div className="duo">
            <button
              type="button"
              className="onemore"
              disabled={isFull}
              onClick={() => openKeyPurposes(navigator, place)}
            >
              <Picture name="common_add" />
              <span>{appText("添加按键")}</span>
            </button>
            <button type="button" className="onemore" onClick={() => openScreens(navigator, panel)}>
              <Picture name="common_edit" />
              <span>{appText("编辑屏幕")}</span>
            </button>
          </div>
        </>
      )}
      {takesMessages && <MessageRow navigator={navigator} panel={panel} />}
      {loadingOverlay}
    </div>
  );
}
