import type { DeviceRecord, Fields } from "#app/base/records";
import { isMotionAlarm } from "#app/catalogue/kindGroups";
import {
  publishToConfigWithResult,
  publishToFunctionAndConfigWithResult,
  publishWithResult,
} from "#app/communication/command/Mqtt";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";

type Target = [gatewayKey: string, deviceKey: string];
type Ok = () => void;
type Fail = (text: string) => void;

export type SensorRowName = "people" | "interval" | "changes" | "hold" | "lamps" | "levels" | "delay";

/** How a motion sensor stores its settings, and how they are read and written. */
interface BodySensorForm {
  /** `mode`: field for the mode. `linked`: the mode in which the sensor switches lamps directly. */
  mode: string;
  linked: string;
  modes(): { value: string; label: string; rows: SensorRowName[] }[];
  /** Field for the interval between its reports about people. */
  interval: string;
  /** Returns the reported settings except for the lamps. */
  settings(record: DeviceRecord): Fields;
  /** Returns the brightness in percent. */
  brightness(state: Fields): number;
  read(target: Target, ok: Ok, fail: Fail): void;
  write(target: Target, values: Fields, ok: Ok, fail: Fail): void;
}

const plain: BodySensorForm = {
  mode: "model",
  linked: "control",
  modes: () => [
    { value: "noreport", label: appText("不启用设备"), rows: [] },
    { value: "platform", label: appText("上报平台"), rows: ["people", "interval"] },
    { value: "control", label: appText("设备联动"), rows: ["lamps", "levels", "delay"] },
  ],
  interval: "delay_time",
  settings: (record) => stateOf(record).function,
  brightness: ({ light }) => light,
  read(target, ok, fail) {
    const levels = { light_close_threshold: 0, light_open_threshold: 0 };
    publishWithResult(...target, "read", { delay_time: 0, light: 59, ...levels, model: "platform" }, ok, fail);
  },
  write(target, values, ok, fail) {
    const { delay_time, light_open_threshold, light_close_threshold, model, body_induction_sensitivity } = values;
    const settings = { delay_time, light_open_threshold, light_close_threshold, model, body_induction_sensitivity };
    const { configlist } = values;
    const writeLamps = () => publishToConfigWithResult(...target, "write", { configlist }, ok, fail);
    publishWithResult(...target, "write", settings, model === "control" ? writeLamps : ok, fail);
  },
};

const alarm: BodySensorForm = {
  mode: "report",
  linked: "device",
  modes: () => [
    { value: "gateway", label: appText("上报平台"), rows: ["people", "interval", "changes", "hold"] },
    {
      value: "device",
      label: appText("设备联动"),
      rows: ["people", "interval", "changes", "lamps", "levels", "delay"],
    },
    { value: "alarm", label: appText("报警模式"), rows: ["people", "interval", "hold"] },
  ],
  interval: "report_people_frequency",
  settings(record) {
    const { function: state, configuration } = stateOf(record);
    return { delay_time: state["delay_time"], ...configuration };
  },
  // The sensor measures in lux. Everything above 450 lux is shown as 90 %.
  brightness: ({ illumination, light }) => {
    const lux = Number.parseFloat(illumination);
    if (Number.isNaN(lux)) return light;
    return lux > 450 ? 90 : lux / 4.5;
  },
  read(target, ok, fail) {
    const state = { light: 59, model: "platform", illumination: 60 };
    const people = { report_people_frequency: 120, report_people_step: 1 };
    const levels = { light_close_threshold: 0, light_open_threshold: 0 };
    const settings = { report: "gateway", ...people, delay_time: 0, ...levels };
    publishToFunctionAndConfigWithResult(...target, "read", state, settings, ok, fail);
  },
  write(target, values, ok, fail) {
    const { report, configlist, delay_time, light_open_threshold, light_close_threshold } = values;
    const { report_people_frequency, report_people_step } = values;
    const people = { report_people_frequency, report_people_step };
    const settings =
      report === "device"
        ? { report, configlist, delay_time, light_open_threshold, light_close_threshold, ...people }
        : { delay_time, report, report_illumination_frequency: 0, report_illumination_step: 0, ...people };
    publishToConfigWithResult(...target, "write", settings, ok, fail);
  },
};

export const bodySensorForm = (record: DeviceRecord): BodySensorForm => (isMotionAlarm(record) ? alarm : plain);
