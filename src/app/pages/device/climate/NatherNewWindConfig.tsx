import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { markPending } from "#app/model/pendingCommands";
import { stateOf } from "#app/model/stateInfo";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import type { Setting } from "#app/widgets/lists/SettingRow";
import { SettingRows } from "#app/widgets/lists/SettingRows";

const reader = (pattern: RegExp) => (text: string) => (pattern.test(text) ? Number(text) : undefined);
const isWithin = (value: number, lowest: number, highest: number) => value >= lowest && value <= highest;

/** Converts the fields to whole numbers, because the device may report them as strings. */
const toIntegers = (fields: Fields): Fields =>
  Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, Math.trunc(Number(value)) || 0]));

/** Settings of a fresh-air unit: the filter, and the calibration of its thermometer. */
export function NatherNewWindConfig({ deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, gatewayDeviceKey = "" } = deviceData;
  const { function: state, configuration: stored } = stateOf(deviceData);
  const { set_filter_work_time, calibrate_temperature } = stored;
  const reported = { filter_work_time: state["filter_work_time"], set_filter_work_time, calibrate_temperature };
  const [changes, setChanges] = useState<Fields>({});
  // A save sends all settings, so those that the user hasn't changed must be up to date.
  const values: Fields = { ...toIntegers(reported), ...changes };
  const { filter_work_time, ...settings } = values;
  const change = (next: Fields) => setChanges((others) => ({ ...others, ...next }));
  const write = (configuration: Fields, ok: () => void, fail: (text: string) => void) =>
    publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", configuration, ok, fail);

  const changed = useDeviceConfigSave({
    title: appText("正在保存"),
    check() {
      if (!isWithin(values["set_filter_work_time"], 30, 360)) return appText("请设置正确的滤网报警时间");
      return isWithin(values["calibrate_temperature"], -8, 8) ? undefined : appText("请设置正确的温度");
    },
    run: (ok, fail) => write({ slave_addr: 1, ...settings }, ok, fail),
    okToast: appText("保存成功"),
    failToast: appText("保存失败"),
  });

  const set = (changes: Fields) => {
    changed();
    change(changes);
  };
  const resetTitle = appText("清零");
  const reset = () => {
    if (filter_work_time === 0) return toastShow(appText("不需要清零"));
    const clearPending = markPending(deviceData, resetTitle);
    const done = () => {
      clearPending();
      change({ filter_work_time: 0 });
      toastShow(appText("清零成功"));
    };
    const failed = () => {
      clearPending();
      toastShow(appText("失败").trim());
    };
    write({ clear_filter_work_time: true }, done, failed);
  };

  const rows: Setting[] = [
    {
      label: appText("滤网累计工作时间"),
      key: "filter_work_time",
      unit: appText("天"),
      button: { title: resetTitle, press: reset, record: deviceData },
    },
    {
      label: appText("滤网报警时间"),
      key: "set_filter_work_time",
      unit: appText("天"),
      input: {
        placeholder: appText("30 - 360天"),
        read: reader(/^\+?[1-9]\d*$/),
        error: appText("请输入30 - 360的数字"),
      },
    },
    {
      label: appText("温度校准"),
      key: "calibrate_temperature",
      unit: appText("℃"),
      input: {
        placeholder: `-8 - 8${appText("℃")}`,
        read: reader(/^[+-]?[0-8]$/),
        error: appText("请输入-8 - 8的数字"),
        keyboard: "default",
      },
    },
  ];
  // The settings can only be saved with a cloud login.
  const shownRows = isCloudLogin() ? rows : rows.map(({ input: _ask, ...row }) => row);
  return <SettingRows rows={shownRows} values={values} change={set} />;
}
