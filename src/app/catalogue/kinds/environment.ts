import type { AttachInfo } from "#app/base/attachInfo";
import { type DeviceKindDescription, describe } from "../describe";
import { readingOrDefault } from "../readingOrDefault";
import { boundsTrigger, triggerBlock } from "../triggers";

const temperature = boundsTrigger("temperature", "℃");
const humidness = boundsTrigger("humidness", "%RH");
const light = boundsTrigger("illumination", "Lux", "int");

/** Default intervals and minimum changes for reports of temperature and humidity. */
export const CLIMATE_REPORT_DEFAULTS = {
  report_temperature_frequency: 60,
  report_temperature_step: 10,
  report_humidness_frequency: 60,
  report_humidness_step: 30,
  power_on_wait_time: 10,
};

const environmentSensor = <State extends { temperature: unknown; humidness: unknown }>(
  own: DeviceKindDescription<State>,
): AttachInfo<State> =>
  describe({
    group: "sensor",
    component: "EnvironmentStatusPage",
    isShowHomePage: true,
    configuration: CLIMATE_REPORT_DEFAULTS,
    switchStateString: (state) =>
      `${readingOrDefault(state, "temperature")}℃|${readingOrDefault(state, "humidness")}%RH`,
    ...own,
  });

export const TemperatureHumiditySensorObj = environmentSensor({
  picture: "d_online_humiture_sensor",
  functions: { temperature: 20.5, humidness: 23.5, controller_addr: "17143" },
  deviceLink: triggerBlock("OtherDeviceLinkPage", { temperature, humidness }),
});

export const TemperatureHumidityLightSensorObj = environmentSensor({
  picture: "d_online_humiture_light_sensor",
  functions: { illumination: 10, temperature: 20, humidness: 2, controller_addr: "17143" },
  deviceLink: triggerBlock("OtherDeviceLinkPage", { temperature, humidness, light }),
});

/** Only forwards the reports of sensors. */
export const DualModeRepeaterObject = describe({ picture: "d_online_dual_mode_repeater" });

export const environmentKinds = {
  TemperatureHumiditySensor: TemperatureHumiditySensorObj,
  TemperatureHumidityLightSensor: TemperatureHumidityLightSensorObj,
  dualModeRepeater: DualModeRepeaterObject,
};
