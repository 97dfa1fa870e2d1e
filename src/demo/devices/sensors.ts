import type { Fields } from "#app/base/records";
import type { DeviceKind, DeviceKinds } from "./DeviceKind";

/** A body sensor that reports people to the home. It can also switch lamps directly. */
const bodySensor = (typeName: string, own: Fields): DeviceKind => ({
  typeName,
  function: {
    people: false,
    light: 42,
    model: "platform",
    delay_time: 30,
    light_open_threshold: 30,
    light_close_threshold: 60,
    ...own,
  },
  configuration: { configlist: [] },
});

/** Sensors of people and climate, by type name. */
export const sensors = {
  bodyInfrared: bodySensor("红外感应器", { people: true }),
  bodyInfraredMicro: bodySensor("微波感应器", { body_induction_sensitivity: "middle" }),
  bodyInfraredAlarm: {
    typeName: "红外报警器",
    function: { people: false, illumination: 35 },
    configuration: {
      configlist: [],
      report: "alarm",
      report_people_frequency: 120,
      report_people_step: 1,
      delay_time: 30,
      light_open_threshold: 30,
      light_close_threshold: 60,
    },
  },
  bodyInfraredsensor: {
    typeName: "存在传感器",
    function: { people: true, temperature: 23, delay_time: 30 },
    configuration: { infrared_gain: 1.7, microwave_gain: 0.4, report_people_frequency: 60, power_on_wait_time: 50 },
  },
  bodyInfraredMEXUDOR: {
    typeName: "主从感应器",
    // Two sensors, because one can follow the other.
    variants: [1, 2].map((number) => ({ name: `主从感应器${number}`, state: {} })),
    function: { people: false },
    configuration: { masterDevice: "", report_people_frequency: 60, report_people_step: 1, power_on_wait_time: 180 },
  },
  humanDetector: { typeName: "人体感应器", function: { people: true, illumination: 210 } },
  "bodyInfrared-im": { typeName: "红外光感器", function: { people: false, illumination: 12 } },
  "bodyInfraredMicro-im": { typeName: "微波光感器", function: { people: true, illumination: 85 } },
  TemperatureHumiditySensor: { typeName: "温湿度传感器", function: { temperature: 23.5, humidness: 48 } },
  TemperatureHumidityLightSensor: {
    typeName: "环境传感器",
    function: { temperature: 21, humidness: 55, illumination: 320 },
  },
  dualModeRepeater: { typeName: "双模中继器", function: {} },
} satisfies DeviceKinds;
