import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { isCloudLogin } from "#app/base/flags";
import { integerParser } from "#app/base/integerParser";
import type { DeviceRecord } from "#app/base/records";
import { publishToFunctionAndConfigWithResult } from "#app/communication/command/Mqtt";
import { stateOf } from "#app/model/stateInfo";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import type { Setting } from "#app/widgets/lists/SettingRow";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { numberOrOff } from "./numberOrOff";
import { toNumbers, useSensorSettings } from "./useSensorSettings";

/** Fields that are written, with their defaults: from the sensor's configuration, and from its state. */
const SETTINGS = { infrared_gain: 0, microwave_gain: 0, report_people_frequency: 60, power_on_wait_time: 50 };
const STATE = { delay_time: 30 };

/** From 0.1 to 9.9, with one decimal at most. */
const GAIN = /^([1-9]|0\.[1-9]|[1-9]\.\d)$/;

const gainRow = (label: string, key: keyof typeof SETTINGS): Setting => ({
  label,
  key,
  hint: appText("数值越大灵敏度越低"),
  input: {
    placeholder: "0.1 - 9.9",
    read: (text) => (GAIN.test(text) ? text : undefined),
    error: appText("请输入0.1 - 9.9的数字"),
  },
});

/** Settings of a presence sensor: sensitivity of infrared and microwave, and how often it reports. */
export function BodyInfraredSensorConfig({ deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, gatewayDeviceKey = "" } = deviceData;
  const { function: state, configuration } = stateOf(deviceData);
  const { values, change } = useSensorSettings({ ...toNumbers(configuration, SETTINGS), ...toNumbers(state, STATE) });

  useDeviceConfigSave({
    title: appText("正在保存"),
    run(ok, fail) {
      const written = [toNumbers(values, STATE), toNumbers(values, SETTINGS)] as const;
      publishToFunctionAndConfigWithResult(gatewayDeviceKey, deviceKey, "write", ...written, ok, fail);
    },
    okToast: appText("保存成功"),
    failToast: appText("保存失败"),
  });

  const rows: Setting[] = [
    gainRow(appText("红外传感器灵敏度"), "infrared_gain"),
    gainRow(appText("微波传感器灵敏度"), "microwave_gain"),
    {
      label: appText("上报间隔"),
      key: "report_people_frequency",
      unit: "s",
      input: {
        placeholder: appText("10 - 65535, 0为不开启"),
        read: numberOrOff(10, 65535),
        error: appText("请输入10 - 65535范围的整数"),
      },
    },
    {
      label: appText("传感器滑差时间"),
      key: "delay_time",
      unit: "s",
      input: { placeholder: "5 - 65535", read: integerParser(5, 65535), error: appText("请输入5 - 65535范围的整数") },
    },
  ];
  return (
    <EditableWhenReady isReady={isCloudLogin()}>
      <SettingRows rows={rows} values={values} change={change} />
    </EditableWhenReady>
  );
}
