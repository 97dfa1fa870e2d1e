import { useSelections } from "#app/automation/panel/useSelections";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord, VdeviceRecord } from "#app/base/records";
import { slavesAmong, toSlaveEntry } from "#app/catalogue/slaveDevices";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText } from "#app/translation/appText";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import {
  type Binding,
  HEATING_MAT_BINDING,
  HEATING_ZONE_BINDING,
  readSlaveChannels,
  toSlaveFields,
} from "./slaveChannels";

type Inputs = SettingsViewProps & { deviceData: DeviceRecord };

/** Settings of a floor-heating panel: the channels that it switches. */
function HeatingPanelConfig({ navigator, deviceData, binding }: Inputs & { binding: Binding }) {
  const { deviceKey, gatewayDeviceKey = "" } = deviceData;
  // The panel only has one list of channels.
  const { read, begin, findConflict } = useSelections(() => readSlaveChannels(deviceData, binding));
  const configList = read(0);

  const changed = useDeviceConfigSave({
    title: appText("正在保存"),
    check: () => (configList.length === 0 ? binding.missing : findConflict()),
    run(ok, fail) {
      const configuration = toSlaveFields(configList, binding);
      publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", configuration, ok, fail);
    },
    okToast: appText("保存成功"),
    failToast: appText("超时"),
  });
  const open = () => {
    if (!isCloudLogin()) return;
    const offered = () => binding.offered(gatewayDeviceKey);
    const select = begin(0);
    openDeviceChoice<VdeviceRecord>(navigator, binding.page, {
      ...binding,
      offered,
      selected: slavesAmong(offered(), configList),
      // The panel can only switch channels of the same master.
      findError: (next, others) =>
        others.every(({ masterDeviceKey }) => masterDeviceKey === next.masterDeviceKey)
          ? undefined
          : binding.otherMasterError,
      done(channels) {
        changed();
        select(channels.map(toSlaveEntry));
      },
    });
  };
  return (
    <div className="rows">
      <CommonCell_PTP
        title={appText("配置通道")}
        isOffLine={!isCloudLogin()}
        rightImage="common_click_right"
        clickAction={open}
      />
    </div>
  );
}

export const ElecFloorHeatingTemControlPanelConfig = (props: Inputs) => (
  <HeatingPanelConfig {...props} binding={HEATING_MAT_BINDING} />
);
export const HeatPanel = (props: Inputs) => <HeatingPanelConfig {...props} binding={HEATING_ZONE_BINDING} />;
