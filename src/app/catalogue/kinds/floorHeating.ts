import type { ItemTarget } from "#app/base/attachInfo";
import type { Fields, Id } from "#app/base/records";
import { onOffAction, onOffText } from "../actions";
import { degreesText } from "../climateWords";
import { createSpeechBlock } from "../createSpeechBlock";
import { describe, describeVirtual } from "../describe";
import { controlTypes } from "../panels/controlTypes";
import { channelLabel, switchField } from "./channels";
import { describeChannelMaster } from "./switches";
import { classicThermostat, describeClimateDevice, levelLabel } from "./thermostats";

/** Panel for electric floor heating. A temperature of 0 means that none is set, because 0 ℃ isn't possible. */
export const elecfloorHeatingTemControlPanelObj = describeClimateDevice(controlTypes.networkingThermostat, {
  picture: "d_online_elecFloorHeatingTemControlPanel",
  component: "ElecFloorHeatingTemControlPanel",
  configComponent: "ElecFloorHeatingTemControlPanelConfig",
  isShowSaveBtn: true,
  thermostat: {
    ...classicThermostat,
    hasHumidity: true,
    modes: [],
    speeds: () => [],
    temperatureFields: ["power_on", "temperature", "lock_panel"],
    protection: "heat",
    hasProgram: true,
  },
  functions: {
    power_on: true,
    temperature: 25,
    current_temp: 25,
    high_temperature_protect_temp: 60,
    lock_panel: true,
    humidness: 30,
  },
  switchStateString: ({ temperature }) => degreesText(temperature || undefined),
  scene: {
    ...onOffAction(controlTypes.networkingThermostat, "power_on"),
    showAlert: true,
    actionComponent: "SceneNetworkingThermostat",
    jsonDefault: () => ({ type: controlTypes.networkingThermostat, power_on: true, temperature: 30 }),
    actionObject: ({ power_on, temperature }) => levelLabel(power_on, temperature && degreesText(temperature)),
  },
});

const CHANNELS = [1, 2, 3, 4, 5, 6];

/** Returns a field with the same value for every channel. */
const onEach = (field: string, value: unknown): Fields =>
  Object.fromEntries(CHANNELS.map((channel) => [`${field}${channel}`, value]));

/** Up to six heating zones, each a virtual device. */
export const heatingCentralizedControllerObj = describeChannelMaster(CHANNELS.length, {
  group: "heating",
  picture: "d_heating_centralized_controller",
  functions: {
    ...onEach("cur_temp", 12),
    ...onEach("set_temp", 20),
    ...onEach("switch_ch", true),
    switch_ch4: false,
    switch_ch6: false,
    low_temp_enable: true,
    low_temp: 25,
    channel: "1,2,3",
    ...onEach("name", "12"),
  },
  multifunctionPanel: undefined,
});

/** A wall panel for the heating zones of such a controller. */
export const floorHeatingTemControlPanelObj = describe({
  group: "panel",
  picture: "d_online_thermostat_prevent_dewing_a",
  configComponent: "HeatPanel",
  isShowSaveBtn: true,
});

const zoneAction = ({ channel }: ItemTarget): Fields => ({
  type: controlTypes.switch,
  ch: channel,
  [switchField(channel)]: true,
});

/** A heating zone of a controller. */
export const vheatingCentralizedControllerObj = describeVirtual({
  group: "heating",
  picture: "d_on_floor_heating_centralized_controller_vr",
  component: "HeatControl",
  isShowHomePage: true,
  isCountDevice: true,
  onOffState: (master, channel) => Boolean(master[switchField(channel)]),
  switchStateString: (master, channel?: Id) =>
    `${onOffText(master[switchField(channel)])}|${degreesText(master[`set_temp${channel}`], 20)}`,
  scene: {
    supportCommon: true,
    showSwitch: true,
    jsonDefault: zoneAction,
    jsonAccordState(state, current, item = {}) {
      const stored = current ?? zoneAction(item);
      const isOn = state === "on";
      // The cloud returns actions without `ch`.
      return Object.assign(stored, { switch_ch: isOn, [switchField(stored["ch"] ?? item.channel)]: isOn });
    },
    actionObject: (stored) => channelLabel(CHANNELS.some((channel) => stored[switchField(channel)])),
  },
  speech: createSpeechBlock((isOn, channel) => ({ [switchField(channel)]: isOn, ch: channel, channel })),
});

export const floorHeatingKinds = {
  elecfloorHeatingTemControlPanel: elecfloorHeatingTemControlPanelObj,
  floorHeatingCentralizedController: heatingCentralizedControllerObj,
  floorHeatingTemControlPanel: floorHeatingTemControlPanelObj,
};
