import type { ThermostatBlock, ThermostatState } from "#app/base/attachInfo";
import type { DeviceRecord, Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { climateWord } from "#app/catalogue/climateWords";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { openProgram } from "#app/pages/device/program/openProgram";
import { appText } from "#app/translation/appText";
import type { Reading } from "#app/widgets/controls/Readout";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";
import { useProtectionSwitch } from "#app/widgets/hooks/useProtectionSwitch";
import type { Setting } from "#app/widgets/lists/SettingRow";
import { SettingRows } from "#app/widgets/lists/SettingRows";
import { ClimatePanel, type RoundButton } from "./ClimatePanel";
import { degreesDialog } from "./degreesDialog";
import { cancelElectricHeating, scheduleElectricHeating } from "./electricHeating";
import { climateWordOptions, lockButton, modeButton, speedButton, stepButtons } from "./roundButtons";

/** Returns the target temperature to show: 25 if it is invalid or wasn't reported. */
function targetOf(temperature: unknown): number {
  const whole = Math.trunc(Number(temperature));
  return whole >= 5 && whole <= 35 ? Number(temperature) : 25;
}

const modeOf = ({ model }: ThermostatState) => model || "cold";
const speedOf = ({ rev_speed }: ThermostatState) => rev_speed || "middle";

function readingsOf({ hasHumidity, modes, speeds }: ThermostatBlock, state: ThermostatState): Reading[] {
  const { current_temp, humidness, model } = state;
  return [
    { name: appText("室温"), value: current_temp || 25, unit: appText("℃") },
    ...(hasHumidity ? [{ name: appText("湿度"), value: humidness || 30, unit: "%RH" }] : []),
    ...(modes.length > 0 ? [{ name: appText("模式"), value: climateWord(modeOf(state)) }] : []),
    ...(speeds(model).length > 0 ? [{ name: appText("风速"), value: climateWord(speedOf(state)) }] : []),
  ];
}

/** Returns the row below the buttons: the automatic protection against low or high temperatures. */
function protectionRow({ protection }: ThermostatBlock, state: ThermostatState, target: number): Setting {
  if (protection === "heat") {
    const dialog = degreesDialog({
      key: "high_temperature_protect_temp",
      title: appText("请输入高温保护温度"),
      hint: `20 - 80${appText("℃")}`,
      initial: state.high_temperature_protect_temp || 60,
      range: [20, 80],
      error: appText("请输入20-80范围内的整数"),
    });
    return { label: appText("高温保护"), dialog };
  }
  const row: Setting = { label: appText("低温保护"), key: "low_temp_enable", toggleValues: [false, true] };
  if (protection === "frost") return row;
  const highest = Math.trunc(target) - 1;
  const dialog = degreesDialog({
    key: "low_temp",
    title: appText("请输入低温保护温度"),
    hint: highest < 5 ? appText("设定温度为5,低温保护无意义") : `5 - ${Math.min(highest, 15)}${appText("℃")}`,
    initial: state.low_temp,
    range: [5, 15],
    error: appText("请输入5-15范围内的整数"),
    limit: { highest, error: appText("请输入低于设定温度的整数") },
  });
  return { ...row, dialog };
}

/**
 * Control view of thermostats of every kind, fan coils and floor-heating panels. The values change only when the device
 * reports them.
 */
export function ThermostatPanel({ data, navigator, cancelCallback }: ControlViewProps<DeviceRecord<ThermostatState>>) {
  const profile = data.attachInfo!.thermostat!;
  const { function: state } = stateOf(data);
  const { power_on, model, lock_panel } = state;
  const target = targetOf(state.temperature);
  const range = profile.range(model);
  const frost = useProtectionSwitch(data, "low_temp_enable", appText("成功").trim());

  const commandWith = (changes: Partial<ThermostatState>, keys = profile.commandFields): Fields => {
    const values = { ...state, ...changes };
    return Object.fromEntries(keys.map((key) => [key, values[key]]));
  };
  const setMode = (next: string) => {
    const command = commandWith({ power_on: true, model: next, ...profile.withMode?.(state, next) });
    if (next === "auxi") return scheduleElectricHeating(data, command);
    cancelElectricHeating(data);
    return command;
  };
  const powerCommand = () => {
    cancelElectricHeating(data);
    return commandWith({ power_on: !power_on, temperature: target });
  };
  const mode = modeButton({
    choices: climateWordOptions(profile.modes),
    current: climateWord(modeOf(state)),
    command: setMode,
  });
  const speed = speedButton(profile.speeds(model), speedOf(state), (next) =>
    commandWith({ power_on: true, rev_speed: next }),
  );
  const program: RoundButton = {
    label: appText("设置"),
    picture: "air_setting",
    press() {
      cancelCallback();
      openProgram(navigator, data, range);
    },
  };
  const save = ({ low_temp_enable: isOn, ...news }: Fields) => {
    if (isOn !== undefined) frost.set(isOn);
    else sendDeviceCommand(data, news, (isOk) => isOk && toastShow(appText("设定保护温度成功")));
  };
  return (
    <ClimatePanel
      record={data}
      readings={{
        small: readingsOf(profile, state),
        large: [{ name: appText("设定温度"), value: target, unit: appText("℃") }],
      }}
      buttons={[
        stepButtons({
          target,
          range,
          step: profile.step,
          set: (temperature) => commandWith({ power_on: true, temperature }, profile.temperatureFields),
          powerCommand,
        }),
        [
          profile.modes.length > 0 ? mode : program,
          // Without a fan this position stays empty.
          profile.speeds(model).length > 0 ? speed : undefined,
          ...(profile.hasProgram && profile.modes.length > 0 ? [program] : []),
          lockButton(lock_panel, () => commandWith({ temperature: target, lock_panel: !lock_panel })),
        ],
      ]}
    >
      <SettingRows
        rows={[protectionRow(profile, state, target)]}
        values={{ low_temp_enable: Boolean(frost.value) }}
        change={save}
      />
      <LoadingView isShow={frost.isMoving} title={appText("请稍后")} />
    </ClimatePanel>
  );
}
