import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { selectAction } from "../actions";
import { zoneSensor } from "../defence";
import { type DeviceKindDescription, describe } from "../describe";
import { controlTypes } from "../panels/controlTypes";
import { boundsTrigger, choiceTrigger, triggerBlock } from "../triggers";

const people = choiceTrigger([
  ["有人", { people: true }],
  ["无人", { people: false }],
]);
const light = boundsTrigger("illumination", "Lux");
const twoButtons = { triggerShowSwitch: true };
const byPeople = triggerBlock("OtherDeviceLinkPage", { people }, twoButtons);
const byPeopleOrLight = triggerBlock("OtherDeviceLinkPage", { people, light }, twoButtons);

/** State of the sensors. Each kind has some of these fields. */
interface PresenceState {
  people?: boolean;
  illumination?: number;
  light?: number;
  temperature?: number;
  model?: string;
  delay_time?: number;
  light_open_threshold?: number;
  light_close_threshold?: number;
  body_induction_sensitivity?: string;
  alias?: string;
  controller_addr?: number | string;
}

const peopleText = (state: PresenceState): string => appText(state.people ? "有人" : "无人");

/** "有人|35Lux", or without the illuminance if it is unknown. */
function peopleAndLightText(state: PresenceState): string {
  const lux = String(state.illumination ?? "");
  return lux ? `${peopleText(state)}|${lux}Lux` : peopleText(state);
}

const presenceSensor = (own: DeviceKindDescription<PresenceState>): AttachInfo =>
  describe({
    group: "sensor",
    isShowHomePage: true,
    isSupportReplace: true,
    onOffState: (state) => state.people,
    switchStateString: peopleText,
    deviceLink: byPeople,
    defence: zoneSensor({ people: true }, "检测到有人"),
    ...own,
  });

/** A sensor without a control view: its card opens its settings. */
const withSettings = (view: string, own: DeviceKindDescription<PresenceState>): AttachInfo =>
  presenceSensor({ component: view, tap: "edit", configComponent: view, isShowSaveBtn: true, ...own });

/** Only in the mode "platform" the sensor reports whether someone is there. */
function modeText(state: PresenceState): string {
  if (state.model === "platform") return peopleText(state);
  return appText(state.model === "control" ? "设备联动" : "不启用设备");
}

const modeFunctions = {
  light: 0,
  people: true,
  delay_time: 10,
  light_open_threshold: 70,
  light_close_threshold: 80,
  model: "noreport",
  alias: "",
};

/** Editors don't offer the mode as an action, but it may be stored for buttons of wall panels. */
const modeAction = {
  ...selectAction(
    [
      ["上报平台", { model: "platform" }],
      ["设备联动", { model: "control" }],
      ["不启用设备", { model: "noreport" }],
    ],
    { type: controlTypes.bodyinfrared },
    2,
  ),
  supportCommon: false,
  showSwitch: false,
  showAlert: false,
};

const modeSensor = (own: DeviceKindDescription<PresenceState>): AttachInfo =>
  withSettings("BodyInfrared", {
    picture: "d_online_body_infrared",
    reportRule: "motionSensor",
    scene: modeAction,
    functions: modeFunctions,
    configuration: { configlist: [] },
    switchStateString: modeText,
    ...own,
  });

export const BodyInfraredObj = modeSensor({});

export const BodyInfraredMicroObj = modeSensor({
  picture: "d_online_body_infrared_wave",
  functions: { ...modeFunctions, body_induction_sensitivity: "middle" },
});

/** The mode is in its settings, for older sensors in its state. Without a mode there is no text. */
function alarmText(state: PresenceState, { report }: Fields): string {
  switch (report || state.model) {
    case "gateway":
    case "alarm":
      // Its settings can disable reports of the illuminance, which then stays 0.
      return Number(state.illumination) ? peopleAndLightText(state) : peopleText(state);
    case "platform":
      return peopleText(state);
    case "device":
    case "control":
      return appText("设备联动");
    default:
      return "";
  }
}

export const BodyInfraredAlarmObj = modeSensor({
  functions: { ...modeFunctions, model: "" },
  switchStateString: (state, configuration: Fields = {}) => alarmText(state, configuration),
  deviceLink: byPeopleOrLight,
});

const waveSensor = (view: string, picture: string, own?: DeviceKindDescription<PresenceState>): AttachInfo =>
  withSettings(view, {
    picture,
    functions: { people: true, temperature: 10, delay_time: 5, alias: "", controller_addr: "17143" },
    configuration: {
      report: "gateway",
      infrared_base: 1370,
      microwave_base: 1050,
      infrared_gain: 1.7,
      microwave_gain: 0.1,
      body_sensor_learn: "start",
      report_people_frequency: 60,
      report_people_step: 1,
      report_temperature_frequency: 60,
      report_temperature_step: 2,
      power_on_wait_time: 50,
    },
    ...own,
  });

export const BodyInfraredSensorObj = waveSensor("BodyInfraredSensorConfig", "d_online_body_infrared_sensor");

export const BodyInfraredMEXUDORObj = waveSensor("BodyInfraredMEXUDORConfig", "d_on_bodyInfraredMEXUDOR", {
  switchStateString(state, configuration: Fields = {}, record?: DeviceRecord) {
    const master = configuration["masterDevice"];
    return master && master !== record?.deviceKey ? appText("从设备") : peopleText(state);
  },
});

/** A sensor without settings. Its card still opens the edit page, for its name and room. */
const plainSensor = (own: DeviceKindDescription<PresenceState>): AttachInfo =>
  presenceSensor({
    tap: "edit",
    functions: { alias: "", people: true, controller_addr: 17143 },
    configuration: { report_people_frequency: 0, report_people_step: 1, power_on_wait_time: 10 },
    switchStateString: peopleAndLightText,
    deviceLink: byPeopleOrLight,
    ...own,
  });

export const BodyInfraredIMObj = plainSensor({ picture: "d_online_body_infrared" });
export const BodyInfraredMicroIMObj = plainSensor({ picture: "d_online_body_infrared_wave" });
export const HumanDetectorObj = plainSensor({
  picture: "d_online_off_body_Induction",
  iconOffline: "d_offline_body_Induction",
  iconStateOn: "d_online_on_body_Induction",
});

export const presenceKinds = {
  bodyInfrared: BodyInfraredObj,
  bodyInfraredAlarm: BodyInfraredAlarmObj,
  bodyInfraredMicro: BodyInfraredMicroObj,
  bodyInfraredsensor: BodyInfraredSensorObj,
  bodyInfraredMEXUDOR: BodyInfraredMEXUDORObj,
  "bodyInfrared-im": BodyInfraredIMObj,
  "bodyInfraredMicro-im": BodyInfraredMicroIMObj,
  humanDetector: HumanDetectorObj,
};
