import { useRef } from "react";
import { hasValue } from "#app/base/hasValue";
import type { DeviceRecord, Fields } from "#app/base/records";
import { climateWord } from "#app/catalogue/climateWords";
import type { RecordOf } from "#app/catalogue/deviceTypes";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import type { Reading } from "#app/widgets/controls/Readout";
import { useReadOnMount } from "#app/widgets/hooks/useReadOnMount";
import { ClimatePanel } from "./ClimatePanel";
import { climateWordOptions, lockButton, modeButton, powerButton, speedButton } from "./roundButtons";

const SPEEDS = ["high", "middle", "low", "off"];

const roomReading = (value: unknown): Reading => ({ name: appText("室内温度"), value, unit: appText("℃") });

/** Control view of a fresh-air unit with one fan, and with buttons that can be locked. */
export function NatherNewWindController({ data }: ControlViewProps<RecordOf<"natherNewWindController">>) {
  const { power_on, fan_speed, model, lock_panel, temperature, temp_sensor_fault } = stateOf(data).function;
  const mode = climateWord(model || "manual_model");
  const speed = fan_speed || "low";
  const run = (changes: Fields): Fields => ({ power_on: true, fan_speed, model, lock_panel, ...changes });
  return (
    <ClimatePanel
      record={data}
      readings={{
        small: [
          { name: appText("模式"), value: mode },
          { name: appText("风速"), value: climateWord(speed) },
        ],
        large: [
          temp_sensor_fault === 1
            ? { name: appText("室内温度"), value: appText("故障"), isBad: true }
            : roomReading(temperature || 25),
        ],
      }}
      buttons={[
        [
          speedButton(SPEEDS, speed, (next) => run({ fan_speed: next })),
          lockButton(lock_panel, () => (power_on ? { lock_panel: !lock_panel } : undefined)),
        ],
        [
          modeButton({
            choices: climateWordOptions(["time_interval_model", "manual_model"]),
            current: mode,
            command: (next: string) => run({ model: next }),
          }),
          powerButton(() => ({ power_on: !power_on })),
        ],
      ]}
    />
  );
}

/** `temperature` and `filter_work_time` are in tenths. */
const L2E_START: Fields = {
  mode: "power_on_manual",
  supply_fan_speed: "off",
  exhaust_fan_speed: "off",
  temperature: 250,
  filter_work_time: 10,
};

const L2E_MODES = ["power_on_auto", "power_on_manual", "power_on_manual_antifreeze", "power_on_manual_ss_as"];

/**
 * Control view of a fresh-air unit with separate fans for supply and exhaust. Commands always contain all fields:
 * missing ones have the value that the device reported last.
 */
export function NatherNewWindControllerL2E({ data }: ControlViewProps<DeviceRecord>) {
  useReadOnMount(data, {
    temperature: 20,
    mode: "power_on_manual",
    exhaust_fan_speed: "off",
    supply_fan_speed: "off",
    filter_work_time: 20,
  });
  const { function: state } = stateOf(data);
  const lastReported = useRef(L2E_START);
  lastReported.current = Object.fromEntries(
    Object.entries(lastReported.current).map(([key, previous]) => [key, hasValue(state[key]) ? state[key] : previous]),
  );
  const { mode, supply_fan_speed, exhaust_fan_speed, temperature, filter_work_time } = lastReported.current;
  const commandWith = (changes: Fields): Fields => ({ ...lastReported.current, ...changes });
  return (
    <ClimatePanel
      record={data}
      readings={{
        small: [
          // Allows a line break between the two parts of a mode.
          { name: appText("模式"), value: climateWord(mode).replace("|", "|\u200b") },
          { name: appText("送风"), value: climateWord(supply_fan_speed) },
          { name: appText("排风"), value: climateWord(exhaust_fan_speed) },
        ],
        large: [
          roomReading(temperature / 10),
          { name: appText("滤网工作时间"), value: filter_work_time / 10, unit: appText("天") },
        ],
      }}
      buttons={[
        [
          {
            ...speedButton(SPEEDS, supply_fan_speed, (next) => commandWith({ supply_fan_speed: next })),
            label: appText("送风风速"),
            picture: "air_supply",
          },
          {
            ...speedButton(SPEEDS, exhaust_fan_speed, (next) => commandWith({ exhaust_fan_speed: next })),
            label: appText("排风风速"),
            picture: "air_exhaust",
          },
        ],
        [
          {
            ...modeButton({
              choices: climateWordOptions(L2E_MODES),
              current: climateWord(mode),
              command: (next: string) => commandWith({ mode: next }),
            }),
            id: "mode",
            // "Off" is a mode, too: selecting another one switches the device on.
            label: appText(state["mode"] === "power_off" ? "开机" : "模式"),
          },
          { label: appText("关机"), picture: "air_switch", command: () => commandWith({ mode: "power_off" }) },
        ],
      ]}
    />
  );
}
