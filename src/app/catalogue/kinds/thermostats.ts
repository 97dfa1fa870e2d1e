import type { ActionLabel, AttachInfo, ThermostatBlock, ThermostatState } from "#app/base/attachInfo";
import { onOffAction, onOffLabel, onOffText } from "../actions";
import { degreesText, returnString, returnStringSpeed } from "../climateWords";
import { createSpeechBlock } from "../createSpeechBlock";
import { type DeviceKindDescription, describe } from "../describe";
import { type ControlType, controlTypes } from "../panels/controlTypes";
import { panelKeyBinding } from "../panels/panelKeyBinding";
import { CLIMATE_REPORT_DEFAULTS } from "./environment";

/** A device that heats, cools or ventilates a room, with a card, an action and voice control. */
export const describeClimateDevice = <State extends { power_on: unknown }>(
  actionType: ControlType,
  own: DeviceKindDescription<State>,
): AttachInfo<State> =>
  describe({
    group: "air",
    isShowHomePage: true,
    isCountDevice: true,
    isSupportReplace: true,
    onOffState: (state) => state.power_on === true,
    scene: onOffAction(actionType, "power_on"),
    speech: createSpeechBlock((isOn) => ({ power_on: isOn })),
    ...own,
  });

/** Returns the label of an action that also sets a level: "开    3档". */
export function levelLabel(isOn: unknown, level: string | undefined): ActionLabel {
  const label = onOffLabel(isOn);
  return level ? { ...label, message: `${label.message}    ${level}` } : label;
}

type Thermostat = Omit<DeviceKindDescription<ThermostatState>, "functions"> & {
  picture: string;
  thermostat: ThermostatBlock;
  functions: Pick<ThermostatState, "temperature" | "humidness">;
  /** Type of a panel's button for it, if it also controls a fan. If omitted, panels can't control it. */
  fanKey?: number;
};

function thermostat({ functions, fanKey, ...own }: Thermostat): AttachInfo<ThermostatState> {
  const fan = fanKey && {
    isSupportTouchControlSwitch: true,
    touchControl: panelKeyBinding(fanKey),
    LCD: { screenType: () => 2 },
    multifunctionPanel: { screenType: "空调", buttonType: fanKey },
  };
  return describeClimateDevice<ThermostatState>(controlTypes.networkingThermostat, {
    component: "NetworkingThermostat",
    functions: {
      power_on: true,
      current_temp: 25,
      low_temp_enable: true,
      low_temp: 25,
      model: "cold",
      lock_panel: true,
      ...(fan && { rev_speed: "auto" }),
      ...functions,
    },
    switchStateString(state) {
      const speed = fan ? [returnStringSpeed(state.rev_speed)] : [];
      return [returnString(state.model), ...speed, degreesText(state.temperature)].join("|");
    },
    ...fan,
    ...own,
  });
}

const COMMAND: ThermostatBlock["commandFields"] = ["power_on", "temperature", "rev_speed", "model", "lock_panel"];
const SPEEDS = ["high", "middle", "low", "auto"];

export const classicThermostat: ThermostatBlock = {
  range: () => [5, 35],
  step: 1,
  modes: ["cold", "heat", "fan"],
  speeds: () => SPEEDS,
  commandFields: COMMAND,
  protection: "frostBelow",
};

/** For thermostats that prevent condensation on cold walls: cooling has a higher minimum. */
const antiSweat: ThermostatBlock = {
  ...classicThermostat,
  range: (model) => (model === "heat" ? [18, 24] : [23, 28]),
  hasHumidity: true,
  modes: ["cold", "heat"],
  speeds: () => [],
  commandFields: COMMAND.filter((key) => key !== "rev_speed"),
  // 23 °C is valid in both modes.
  withMode: (state, model) => (model === state.model ? {} : { temperature: 23 }),
  protection: "frost",
};

export const networkingThermostatObj = thermostat({
  thermostat: classicThermostat,
  picture: "d_online_thermostat_new",
  functions: { temperature: 35 },
  fanKey: 7,
});

export const networkingThermostatNewObj = thermostat({
  thermostat: {
    ...classicThermostat,
    range: () => [5, 30],
    step: 0.5,
    hasHumidity: true,
    // In the mode "fan" it has no automatic speed.
    speeds: (model) => (model === "fan" ? SPEEDS.slice(0, 3) : SPEEDS),
    withMode: (state, model) => (model === "fan" && state.rev_speed === "auto" ? { rev_speed: "low" } : {}),
    protection: "frost",
  },
  picture: "d_online_thermostat_new",
  functions: { temperature: 30, humidness: 0 },
  fanKey: 9,
});

export const networkingThermostatBObj = thermostat({
  thermostat: { ...classicThermostat, range: () => [16, 30], hasHumidity: true, protection: "frost", hasProgram: true },
  picture: "d_online_thermostat_prevent_dewing_a",
  component: "NetworkingThermostatB",
  functions: { temperature: 30, humidness: 0 },
  fanKey: 13,
});

export const fanCoilObj = thermostat({
  thermostat: { ...classicThermostat, modes: [...classicThermostat.modes, "auxi"] },
  picture: "d_online_fan_coil",
  functions: { temperature: 35 },
  configuration: CLIMATE_REPORT_DEFAULTS,
  fanKey: 8,
  sceneActionArray: [onOffText(true), onOffText(false)],
});

const antiSweatThermostat = (picture: string): AttachInfo<ThermostatState> =>
  thermostat({
    thermostat: antiSweat,
    picture,
    component: "NetworkingThermostat_AntiSweat",
    functions: { temperature: 25, humidness: 0 },
  });

export const networkingThermostatAntiSweat_A_Obj = antiSweatThermostat("d_online_thermostat_prevent_dewing_a");
export const networkingThermostatAntiSweat_C_Obj = antiSweatThermostat("d_online_thermostat_prevent_dewing_c");

export const thermostatKinds = {
  networkingThermostat: networkingThermostatObj,
  networkingThermostatNew: networkingThermostatNewObj,
  networkingThermostatB: networkingThermostatBObj,
  networkingThermostatAntiSweat_A: networkingThermostatAntiSweat_A_Obj,
  networkingThermostatAntiSweat_C: networkingThermostatAntiSweat_C_Obj,
  fanCoil: fanCoilObj,
};
