import { useState } from "react";
import { isCloudLogin } from "../../../base/flags";
import type { DeviceRecord, VdeviceRecord } from "../../../base/records";
import { keptAmong, type SlaveDevice, slaveOf } from "../../../catalogue/slaveDevices";
import { publishToConfigWithResult } from "../../../communication/command/Mqtt";
import type { SettingsViewProps } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { useDeviceConfigSave } from "../../../widgets/hooks/useDeviceConfigSave";
import { CommonCell_PTP } from "../../../widgets/lists/CommonCell_PTP";
import { openDeviceChoice } from "../../deviceChoice/openDeviceChoice";
import { channelsOn, readSlaveChannels, writeSlaveChannels } from "./slaveChannels";

/** Says which channels of an actuator a floor-heating panel switches. */
export function ElecFloorHeatingTemControlPanelConfig({
  navigator,
  deviceData,
}: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, gatewayDeviceKey = "" } = deviceData;
  const [chosen, setChosen] = useState<SlaveDevice[]>();
  // Until something is chosen, saving must not undo what another phone has saved meanwhile.
  const configList = chosen ?? readSlaveChannels(deviceData);

  useDeviceConfigSave({
    title: appText("正在保存"),
    run(ok, fail) {
      const configuration = writeSlaveChannels(configList);
      publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", configuration, () => ok({}), fail);
    },
    okToast: appText("保存成功"),
    failToast: appText("超时"),
  });
  const open = () => {
    if (!isCloudLogin()) return;
    const offered = () => channelsOn(gatewayDeviceKey);
    openDeviceChoice<VdeviceRecord>(navigator, "ElecFloorHeatingTemControlPanelChoicePage", {
      offered,
      chosen: keptAmong(offered(), configList),
      // It can switch those of one actuator.
      refusal: (next, others) =>
        others.every(({ masterDeviceKey }) => masterDeviceKey === next.masterDeviceKey)
          ? undefined
          : appText("请选择相同四路开关执行器所属通道"),
      done: (channels) => setChosen(channels.map(slaveOf)),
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
