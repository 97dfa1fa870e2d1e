import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText } from "#app/translation/appText";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import type { Setting } from "#app/widgets/lists/SettingRow";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { immediateReportRow } from "./immediateReportRow";
import { numberOrOff } from "./numberOrOff";
import { toNumbers, useSensorSettings } from "./useSensorSettings";

const SETTINGS = { report_people_frequency: 60, report_people_step: 0, power_on_wait_time: 180 };

/** Settings of a presence sensor that can follow another one of its kind. */
export function BodyInfraredMEXUDORConfig({ navigator, deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, gatewayDeviceKey = "", deviceType } = deviceData;
  const { configuration } = stateOf(deviceData);
  const { values, change } = useSensorSettings(
    { masterDevice: configuration["masterDevice"], ...toNumbers(configuration, SETTINGS) },
    (ok, fail) => {
      const requested = { masterDevice: "0000000A", ...SETTINGS };
      publishToConfigWithResult(gatewayDeviceKey, deviceKey, "read", requested, ok, fail);
    },
  );

  useDeviceConfigSave({
    title: appText("正在保存"),
    run: (ok, fail) => publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", values, ok, fail),
    okToast: appText("保存成功"),
    failToast: appText("保存失败"),
  });

  const chooseMaster = () => {
    const offered = () =>
      [...AppData.deviceMap.values()].filter(
        (other) => other.deviceType === deviceType && other.gatewayDeviceKey === gatewayDeviceKey,
      );
    openDeviceChoice(navigator, "SwitchSettingPage", {
      isSingle: true,
      isPlain: true,
      offered,
      selected: offered().filter((other) => other.deviceKey === values["masterDevice"]),
      done: ([master]) => change({ masterDevice: master!.deviceKey }),
    });
  };
  const rows: Setting[] = [
    {
      label: appText("有无人上报频率"),
      key: "report_people_frequency",
      unit: "s",
      input: {
        placeholder: appText("0 - 65535, 0为不开启"),
        read: numberOrOff(0, 65535),
        error: appText("请输入0 - 65535范围的整数"),
      },
    },
    immediateReportRow(appText("有无人上报步长")),
    {
      label: appText("传感器无效时间"),
      key: "power_on_wait_time",
      unit: "s",
      input: {
        placeholder: "60 - 65535",
        read: numberOrOff(60, 65535),
        error: appText("请输入60 - 65535范围的整数"),
      },
    },
    { label: appText("主设备DK"), key: "masterDevice", open: chooseMaster },
  ];
  return (
    <EditableWhenReady isReady={isCloudLogin()}>
      <SettingRows rows={rows} values={values} change={change} />
    </EditableWhenReady>
  );
}
