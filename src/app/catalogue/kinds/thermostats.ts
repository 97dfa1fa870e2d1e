import type { ActionLabel, AttachInfo } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { onOffAction, onOffLabel, onOffText } from "../actions";
import { degrees, returnString, returnStringSpeed } from "../climateWords";
import { createSpeechBlock } from "../createSpeechBlock";
import { type Description, describe } from "../describe";
import { panelKeyBinding } from "../panels/panelKeyBinding";
import { CLIMATE_REPORTS } from "./environment";

/** A device that heats, cools or ventilates a room, with a card, an action and voice control. */
export const climateDevice = (actionType: number, own: Description): AttachInfo =>
  describe({
    group: "air",
    isShowHomePage: true,
    isCountDevice: true,
    isSupportReplace: true,
    onOffState: (state) => state["power_on"] === true,
    scene: onOffAction(actionType, "power_on"),
    speech: createSpeechBlock((isOn) => ({ power_on: isOn })),
    ...own,
  });

/** Returns the label of an action that also sets a level: "开    3档". */
export function levelLabel(isOn: unknown, level: string | undefined): ActionLabel {
  const label = onOffLabel(isOn);
  return level ? { ...label, message: `${label.message}    ${level}` } : label;
}

interface Thermostat extends Description {
  picture: string;
  functions: Fields;
  /** Type of a panel's button for it, if it also controls a fan. If omitted, panels can't control it. */
  fanKey?: number;
}

function thermostat({ functions, fanKey, ...own }: Thermostat): AttachInfo {
  const fan: Description | undefined = fanKey && {
    isSupportTouchControlSwitch: true,
    touchControl: panelKeyBinding(fanKey),
    LCD: { screenType: () => 2 },
    multifunctionPanel: { screenType: "空调", buttonType: fanKey },
  };
  return climateDevice(7, {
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
      const speed = fan ? [returnStringSpeed(state["rev_speed"])] : [];
      return [returnString(state["model"]), ...speed, degrees(state["temperature"])].join("|");
    },
    ...fan,
    ...own,
  });
}

export const networkingThermostatObj = thermostat({
  picture: "d_online_thermostat_new",
  functions: { temperature: 35 },
  fanKey: 7,
});

export const networkingThermostatNewObj = thermostat({
  picture: "d_online_thermostat_new",
  functions: { temperature: 30, humidness: 0 },
  fanKey: 9,
});

export const networkingThermostatBObj = thermostat({
  picture: "d_online_thermostat_prevent_dewing_a",
  component: "NetworkingThermostatB",
  functions: { temperature: 30, humidness: 0 },
  fanKey: 13,
});

export const fanCoilObj = thermostat({
  picture: "d_online_fan_coil",
  functions: { temperature: 35 },
  configuration: CLIMATE_REPORTS,
  fanKey: 8,
  sceneActionArray: [onOffText(true), onOffText(false)],
});

const antiSweat = (picture: string): AttachInfo =>
  thermostat({
    picture,
    component: "NetworkingThermostat_AntiSweat",
    functions: { temperature: 25, humidness: 0 },
  });

export const networkingThermostatAntiSweat_A_Obj = antiSweat("d_online_thermostat_prevent_dewing_a");
export const networkingThermostatAntiSweat_C_Obj = antiSweat("d_online_thermostat_prevent_dewing_c");
