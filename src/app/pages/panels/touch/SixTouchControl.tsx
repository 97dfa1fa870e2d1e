import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import { TouchFace, TouchKey } from "#app/automation/panel/TouchFace";
import { useSelections } from "#app/automation/panel/useSelections";
import type { DeviceRecord } from "#app/base/records";
import { type SlaveDevice, sixKeyLoadsBehind, slaveName, slavesAmong, toSlaveEntry } from "#app/catalogue/slaveDevices";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText } from "#app/translation/appText";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import { touchKeyEntry } from "./touchKeys";

const KEYS = [1, 2];

/** Settings for the two configurable buttons of a six-button panel. */
export function SixTouchControl({ navigator, deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, gatewayDeviceKey = "", attachInfo } = deviceData;
  const { load, bound, free } = attachInfo!.sixKeys!;
  const { read: entry, begin, findConflict } = useSelections((key) => touchKeyEntry(deviceData, key));
  const configlist = KEYS.map(entry).filter(({ slave_deviceKey }) => slave_deviceKey);

  const changed = useDeviceConfigSave({
    title: appText("正在保存"),
    check: () => (configlist.length === 0 ? appText("请配置设备") : findConflict()),
    run: (ok, fail) => publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", { configlist }, ok, fail),
    okToast: appText("保存成功"),
    failToast: appText("超时"),
  });
  const open = (channel: number) => {
    const offered = () => sixKeyLoadsBehind(gatewayDeviceKey, load);
    const select = begin(channel);
    openDeviceChoice(navigator, "SixTouchChoiceDeviceView", {
      offered,
      selected: slavesAmong(offered(), [entry(channel) as SlaveDevice]),
      isSingle: true,
      done([device]) {
        changed();
        select({ ...toSlaveEntry(device!), channel });
      },
    });
  };
  return (
    <PanelCarousel>
      <TouchFace places={KEYS}>
        {(key) => {
          const name = slaveName(gatewayDeviceKey, entry(key));
          return (
            <TouchKey
              picture={name === undefined ? free : bound}
              name={name ?? appText("未配置")}
              tap={() => open(key)}
            />
          );
        }}
      </TouchFace>
    </PanelCarousel>
  );
}
