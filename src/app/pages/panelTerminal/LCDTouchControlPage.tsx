import { Terminal } from "../../automation/panel/Terminal";
import { useShownScreen } from "../../automation/panel/useShownScreen";
import { Wall } from "../../automation/panel/Wall";
import type { DeviceRecord } from "../../base/records";
import { runsOrReports } from "../../catalogue/terminalPanel";
import type { SettingsViewProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { useConfiguration } from "../../widgets/hooks/useConfiguration";
import { useLiveDevice } from "../../widgets/hooks/useLiveDevice";
import { openDeviceKeyEditor } from "../panelKey/openDeviceKeyEditor";
import { openKeyKinds } from "../panelKey/openKeyEditors";
import { openKeyOrder, openScreenEditor, openScreens } from "../panelScreens/openScreens";

/** The settings of a seven-inch terminal: its screens and their keys. */
export function LCDTouchControlPage({ navigator, deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const panel = useLiveDevice(deviceData);
  const { deviceKey } = panel;
  const shown = useShownScreen(panel);
  const { phase, cover } = useConfiguration(deviceKey, { failToast: "" });

  const edit = (isForScenes: boolean, screenId: string | number, buttonId?: string | number) => {
    const place = { form: "sevenInch", deviceKey, screenId, buttonId } as const;
    if (isForScenes) openKeyKinds(navigator, { ...place, isPassing: true });
    else openDeviceKeyEditor(navigator, place);
  };
  return (
    <>
      <Wall>
        <Terminal
          panel={panel}
          {...shown}
          touch={(key, { screen_id }) => ({
            tap: () => edit(runsOrReports(key), screen_id, key.button_id),
            hold: () => openKeyOrder(navigator, { panel, screenId: screen_id }),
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
      </Wall>
      {cover}
    </>
  );
}
