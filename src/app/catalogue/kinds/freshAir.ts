import { appText } from "#app/translation/appText";
import { onOffLabel } from "../actions";
import { degreesText, returnStringAir, returnStringSpeedAir } from "../climateWords";
import { createSpeechBlock } from "../createSpeechBlock";
import { controlTypes } from "../panels/controlTypes";
import { describeClimateDevice, levelLabel } from "./thermostats";

export const natherNewWindControllerObj = describeClimateDevice(controlTypes.natherNewWindController, {
  picture: "v_on_air",
  component: "NatherNewWindController",
  configComponent: "NatherNewWindConfig",
  isShowSaveBtn: true,
  functions: {
    power_on: true,
    temperature: 20,
    model: "manual_model",
    lock_panel: true,
    fan_speed: "off",
    temp_sensor_fault: 0,
  },
  configuration: {
    filter_work_time: 30,
    slave_addr: 1,
    clear_filter_work_time: false,
    set_filter_work_time: "180",
    calibrate_temperature: 0,
  },
  switchStateString: ({ model, fan_speed, temperature }) =>
    [returnStringAir(model || "manual_model"), returnStringSpeedAir(fan_speed), degreesText(temperature)].join("|"),
});

const l2eCommand = (isOn: boolean) => ({
  mode: isOn ? "power_on_manual" : "power_off",
  supply_fan_speed: "middle",
  exhaust_fan_speed: "middle",
});

/** A fresh air unit without a switch: off is one of its modes. Temperature and working time are in tenths. */
export const natherNewWindControllerL2EObj = describeClimateDevice(controlTypes.natherNewWindController, {
  picture: "d_online_natherNewWindControllerL2E",
  component: "NatherNewWindControllerL2E",
  functions: {
    power_on: true,
    temperature: 200,
    mode: "power_on_manual",
    exhaust_fan_speed: "off",
    supply_fan_speed: "off",
    filter_work_time: 10,
  },
  onOffState: ({ mode }) => mode !== "power_off",
  switchStateString: ({ mode, temperature }) =>
    `${returnStringAir(mode || "power_on_manual")}|${degreesText(temperature && temperature / 10)}`,
  scene: {
    supportCommon: true,
    showSwitch: true,
    jsonDefault: () => ({ type: controlTypes.natherNewWindController, ...l2eCommand(true) }),
    jsonAccordState: (state, current = { type: controlTypes.natherNewWindController }) =>
      Object.assign(current, l2eCommand(state === "on")),
    actionObject: ({ mode }) => onOffLabel(mode !== "power_off"),
  },
  speech: createSpeechBlock(l2eCommand),
});

const levelText = (level: unknown): string => `${level}${appText("档")}`;

/** Its reports and its commands have different fields. It sends some numbers as strings. */
export const sinoclanNewWindControllerObj = describeClimateDevice(controlTypes.soniccleanNewWindController, {
  picture: "d_online_sinoclanNewWindController",
  component: "SonicleanNewWindController",
  functions: {
    power_on: true,
    wind_size_state: 0,
    run_mode_state: 1,
    heat_state: 0,
    machine_state: 4,
    auto_clean_state: 4,
  },
  onOffState: ({ machine_state }) => Number(machine_state) !== 4,
  switchStateString({ run_mode_state, wind_size_state }) {
    const mode = appText(Number(run_mode_state) === 0 ? "手动" : "自动");
    return wind_size_state === undefined ? mode : `${mode}|${levelText(wind_size_state)}`;
  },
  scene: {
    supportCommon: true,
    showSwitch: true,
    showAlert: true,
    actionComponent: "SceneSonicleanNewWindController",
    jsonDefault: () => ({ type: controlTypes.soniccleanNewWindController, power_on: true, wind_size: 0 }),
    jsonAccordState: (state, current = { type: controlTypes.soniccleanNewWindController }) =>
      Object.assign(current, state === "on" ? { power_on: true } : { power_on: false, wind_size: 0 }),
    actionObject: ({ power_on, wind_size }) =>
      levelLabel(power_on, wind_size === undefined ? undefined : levelText(wind_size)),
  },
});

export const freshAirKinds = {
  natherNewWindController: natherNewWindControllerObj,
  natherNewWindControllerL2E: natherNewWindControllerL2EObj,
  sinocleanNewWindController: sinoclanNewWindControllerObj,
};
