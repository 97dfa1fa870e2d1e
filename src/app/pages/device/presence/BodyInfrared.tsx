import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { isCloudLogin } from "#app/base/flags";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord } from "#app/base/records";
import { isMicrowaveMotionSensor } from "#app/catalogue/kindGroups";
import { lampsBehind, type SlaveDevice, slavesAmong, toSlaveEntry } from "#app/catalogue/slaveDevices";
import { stateOf } from "#app/model/stateInfo";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText } from "#app/translation/appText";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import type { Setting } from "#app/widgets/lists/SettingRow";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { bodySensorForm, type SensorRowName } from "./bodySensorForms";
import { brightnessLevelsRow } from "./brightnessLevelsRow";
import { immediateReportRow } from "./immediateReportRow";
import { timeRow } from "./timeRow";
import { toNumbers, useSensorSettings } from "./useSensorSettings";

const STANDARDS = {
  delay_time: 10,
  light_open_threshold: 80,
  light_close_threshold: 90,
  report_people_frequency: 120,
  report_people_step: 1,
};

/**
 * Settings for the reaction of a motion sensor: it reports to the home, switches lamps directly, or sounds an alarm.
 */
export function BodyInfrared({ navigator, deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, gatewayDeviceKey = "" } = deviceData;
  const { function: state, configuration } = stateOf(deviceData);
  const form = bodySensorForm(deviceData);
  const reported = form.settings(deviceData);
  const hasMicrowave = isMicrowaveMotionSensor(deviceData);
  const { values, change, isAnswered } = useSensorSettings(
    {
      ...toNumbers(reported, STANDARDS),
      [form.mode]: reported[form.mode],
      configlist: recordsIn(configuration["configlist"]),
      ...(hasMicrowave && { body_induction_sensitivity: state["body_induction_sensitivity"] }),
    },
    (ok, fail) => form.read([gatewayDeviceKey, deviceKey], ok, fail),
  );
  const lamps: SlaveDevice[] = values["configlist"];

  useDeviceConfigSave({
    title: appText("正在保存"),
    check() {
      // Deleted lamps are ignored.
      const hasLamps = slavesAmong(lampsBehind(gatewayDeviceKey), lamps).length > 0;
      return values[form.mode] === form.linked && !hasLamps ? appText("未配置联动设备") : undefined;
    },
    run(ok, fail) {
      // A sensor that has replied without a mode has none. Before the reply, an unknown mode isn't written.
      const mode = values[form.mode] || (isAnswered ? "noreport" : undefined);
      form.write([gatewayDeviceKey, deviceKey], { ...values, [form.mode]: mode }, ok, fail);
    },
  });

  const chooseLamps = () => {
    const offered = () => lampsBehind(gatewayDeviceKey);
    openDeviceChoice(navigator, "ChoiceDeviceView", {
      offered,
      selected: slavesAmong(offered(), lamps),
      done: (selected) => change({ configlist: selected.map(toSlaveEntry) }),
    });
  };
  const shortDelay = appText("时间范围：5秒至1000分钟");
  const rows: Record<SensorRowName, Setting> = {
    people: { label: appText("当前状态"), text: () => appText(state["people"] ? "有人" : "无人") },
    interval: timeRow(appText("上报间隔"), form.interval, 10, appText("时间范围：10秒至1000分钟")),
    changes: immediateReportRow(appText("变化上报")),
    hold: timeRow(appText("滑差时间"), "delay_time", 5, shortDelay),
    lamps: { label: appText("选择联动设备"), open: chooseLamps },
    levels: brightnessLevelsRow(form.brightness(state)),
    delay: timeRow(appText("关灯延迟"), "delay_time", 5, shortDelay),
  };
  const modes = form.modes().map(
    ({ value, label, rows: names }): Setting => ({
      label,
      key: form.mode,
      option: { value, rows: names.map((name) => rows[name]) },
    }),
  );
  const sensitivity: Setting = {
    label: appText("灵敏度设置"),
    key: "body_induction_sensitivity",
    choices: [
      { title: appText("低"), value: "low" },
      { title: appText("中"), value: "middle" },
      { title: appText("高"), value: "high" },
    ],
  };
  return (
    <EditableWhenReady isReady={isCloudLogin()}>
      {hasMicrowave && <SettingRows rows={[sensitivity]} values={values} change={change} />}
      <SettingRows rows={modes} values={values} change={change} />
    </EditableWhenReady>
  );
}
