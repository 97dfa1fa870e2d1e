import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import { Terminal } from "#app/automation/panel/Terminal";
import { useShownScreen } from "#app/automation/panel/useShownScreen";
import type { DeviceRecord } from "#app/base/records";
import { isSceneOrReportKey } from "#app/catalogue/panels/terminalPanel";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { openDeviceKeyEditor } from "#app/pages/panels/key/openDeviceKeyEditor";
import { openKeyKinds } from "#app/pages/panels/key/openKeyEditors";
import { openKeyOrder, openScreenEditor, openScreens } from "#app/pages/panels/screens/openScreens";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { usePanelConfiguration } from "#app/widgets/hooks/usePanelConfiguration";

/** Settings of a seven-inch terminal: its screens and their buttons. */
export function LCDTouchControlPage({ navigator, deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const panel = useLiveDevice(deviceData);
  const { deviceKey } = panel;
  const shown = useShownScreen(panel);
  const { phase, loadingOverlay } = usePanelConfiguration(deviceKey, { failToast: "" });

  const edit = (isForScenes: boolean, screenId: string | number, buttonId?: string | number) => {
    const place = { family: "sevenInch", deviceKey, screenId, buttonId } as const;
    if (isForScenes) openKeyKinds(navigator, { ...place, closesAfterSave: true });
    else openDeviceKeyEditor(navigator, place);
  };
  return (
    <>
      <PanelCarousel>
        <Terminal
          panel={panel}
          {...shown}
          touch={(key, { screen_id }) => ({
            tap: () => edit(isSceneOrReportKey(key), screen_id, key.button_id),
            longPress: () => openKeyOrder(navigator, { panel, screenId: screen_id }),
          })}
          add={(section, { screen_id }) => edit(section === "scene", screen_id)}
          more={
            <button type="button" onClick={() => openScreens(navigator, panel)}>
              <Picture name="screen_setting_no_select" />
              <span>{appText("更多")}</span>
            </button>
          }
          none={
            phase !== "loading" && (
              <button type="button" className="plus only" onClick={() => openScreenEditor(navigator, { panel })}>
                <Picture name="common_add" />
                <span>{appText("点击添加屏幕")}</span>
              </button>
            )
          }
        />
      </PanelCarousel>
      {loadingOverlay}
    </>
  );
}
