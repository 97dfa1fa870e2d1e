import { openKeyScene } from "#app/automation/openKeyScene";
import { SceneDeviceLinkDecode, toKeyActions } from "#app/automation/SceneFormatUtil";
import { isCloudLogin } from "#app/base/flags";
import { lampsBehind, type SlaveDevice, slaveName, slavesAmong, toSlaveEntry } from "#app/catalogue/slaveDevices";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText, textInContext } from "#app/translation/appText";
import { PageNote } from "#app/widgets/controls/PageNote";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { TouchKeyInputs } from "./openTouchKey";
import { type KeyMode, keyModeOf, reportEntry, type TouchKeyEntry } from "./touchKeys";

/** Selects what a button of a touch panel does. */
export function TouchPanelEditPage({ navigator, panel, channel, entry, done }: PageProps & TouchKeyInputs) {
  const { gatewayDeviceKey, deviceType } = panel;
  const finish = (next: TouchKeyEntry) => {
    done(next);
    navigator.pop();
  };
  const chooseScene = () =>
    openKeyScene(navigator, {
      read: () => SceneDeviceLinkDecode(entry.scene_mode_ctrl_collection),
      gatewayDeviceKey,
      deviceType,
      save(items, ok) {
        finish({ channel, scene_mode_ctrl_collection: toKeyActions(items) });
        ok();
      },
    });
  const chooseDevice = () => {
    const offered = () => lampsBehind(gatewayDeviceKey);
    openDeviceChoice(navigator, "ChoiceDeviceView", {
      offered,
      selected: slavesAmong(offered(), [entry as SlaveDevice]),
      isSingle: true,
      done: ([device]) => finish({ ...toSlaveEntry(device!), channel }),
    });
  };
  const device = slaveName(gatewayDeviceKey, entry);
  const rows: [KeyMode, title: string, tap: () => void][] = [
    ["scene", "情景模式", chooseScene],
    ["device", "单个设备", chooseDevice],
    ["report", "上报平台", () => isCloudLogin() && finish(reportEntry(channel))],
  ];
  return (
    <SettingsPage title={appText("编辑")} navigator={navigator}>
      <div className="rows">
        {rows.map(([mode, title, tap]) => (
          <CommonCell_PTP
            key={mode}
            title={textInContext("editor", title)}
            value={mode === "device" && device}
            isSelected={keyModeOf(entry) === mode}
            rightImage="common_click_right"
            clickAction={tap}
          />
        ))}
      </div>
      <PageNote text={appText("注：选择上报平台后可在设备联动中配置点击该按键时触发的效果")} />
    </SettingsPage>
  );
}
