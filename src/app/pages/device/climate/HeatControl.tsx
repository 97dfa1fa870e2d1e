import { hasValue } from "#app/base/hasValue";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { _getSwitchState, switchCommand } from "#app/catalogue/switchState";
import { isOffline } from "#app/model/isOffline";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { useProtectionSwitch } from "#app/widgets/hooks/useProtectionSwitch";
import { useReadOnMount } from "#app/widgets/hooks/useReadOnMount";
import type { Setting } from "#app/widgets/lists/SettingRow";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { ClimatePanel, type RoundButton } from "./ClimatePanel";
import { degreesDialog } from "./degreesDialog";

const TARGET_KEYS = [1, 2, 3, 4, 5, 6].map((zone) => `set_temp${zone}`);
const READ = Object.fromEntries(TARGET_KEYS.map((key) => [key, ""]));

/**
 * Returns the highest temperature for the protection. All zones share it, so it can't exceed the lowest target
 * temperature.
 */
function highestProtection(state: Fields, current: unknown): number {
  const coolest = Math.min(...TARGET_KEYS.map((key) => Number(state[key])));
  const isKnown = hasValue(state[TARGET_KEYS[0]!]) && !Number.isNaN(coolest);
  const limit = isKnown ? coolest : Number(current);
  return Math.trunc(limit) >= 5 && limit < 15 ? limit : 15;
}

/** Control view for one zone of a floor-heating controller. */
export function HeatControl({ data }: ControlViewProps<VdeviceRecord>) {
  useReadOnMount(data, READ);
  const { function: state } = stateOf(data);
  const frost = useProtectionSwitch(data, "low_temp_enable", appText("成功").trim());
  const lowest = useProtectionSwitch(data, "low_temp", appText("设置低温保护温度成功"));
  const { channel } = data;
  const current = state[`cur_temp${channel}`] ?? 20;
  const target = state[`set_temp${channel}`] || 20;
  const limit = highestProtection(state, current);
  const isOn = isOffline(data) ? undefined : _getSwitchState(data);

  const switchButton = (label: string, next: boolean): RoundButton => ({
    label,
    picture: next !== isOn ? "power_off" : isOn ? "power_on" : "power_idle",
    isLit: next === isOn,
    command: () => switchCommand(data, next),
  });
  const rows: Setting[] = [
    { label: appText("当前温度"), key: "current", unit: appText("℃") },
    {
      label: appText("设定温度"),
      key: "target",
      unit: appText("℃"),
      dialog: degreesDialog({
        key: "target",
        title: appText("请输入温度"),
        hint: `5 - 35${appText("℃")}`,
        initial: target,
        range: [5, 35],
        error: appText("请输入5-35范围内的整数"),
      }),
    },
    { label: appText("低温保护"), key: "low_temp_enable", toggleValues: [false, true] },
    {
      label: appText("保护温度"),
      key: "low_temp",
      text: (value) => (value ? `${value}${appText("℃")}` : ""),
      dialog: degreesDialog({
        key: "low_temp",
        title: appText("请输入温度"),
        hint: `5 - ${limit}${appText("℃")}`,
        initial: state["low_temp"],
        range: [5, 15],
        error: appText("请输入5-15范围内的整数"),
        limit: { highest: Math.trunc(limit), error: appText("输入的温度不得高于设定温度") },
      }),
    },
  ];
  const save = ({ target: next, low_temp_enable, low_temp }: Fields) => {
    if (low_temp_enable !== undefined) frost.set(low_temp_enable);
    else if (low_temp !== undefined) lowest.set(low_temp);
    else
      sendDeviceCommand(data, { [`set_temp${channel}`]: next }, (isOk) => isOk && toastShow(appText("设置温度成功")));
  };
  return (
    <ClimatePanel record={data} buttons={[[switchButton(appText("开机"), true), switchButton(appText("关机"), false)]]}>
      <SettingRows
        rows={rows}
        values={{ current, target, low_temp_enable: Boolean(frost.value), low_temp: lowest.value ?? 20 }}
        change={save}
      />
    </ClimatePanel>
  );
}
