// @vitest-environment happy-dom
import { render } from "@testing-library/react";
import type { ComponentType } from "react";
import { expect, test } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import "#app/testing/page";
import { EnvironmentStatusPage } from "./EnvironmentStatusPage";

const AIR = DeviceType.TYPE_TEMPERATURE_HUMIDITY_SENSOR;
const AIR_AND_LIGHT = DeviceType.TYPE_TEMPERATURE_HUMIDITY_LIGHT_SENSOR;

test.each<[type: string, state: Fields, rows: string[]]>([
  [AIR, { temperature: -5.5, humidness: 0, illumination: 80 }, ["温度-5.5℃", "湿度0%RH"]],
  [AIR_AND_LIGHT, { temperature: 0, humidness: 48.25, illumination: 0 }, ["光照度0Lux", "温度0℃", "湿度48.25%RH"]],
  [AIR_AND_LIGHT, { temperature: "", humidness: "", illumination: "" }, ["光照度10Lux", "温度25℃", "湿度30%RH"]],
])("%s with state %o shows its values", (deviceType, state, rows) => {
  const Any = EnvironmentStatusPage as ComponentType<Fields>;
  render(<Any data={{ deviceKey: "d", deviceType, stateInfo: JSON.stringify({ function: state }) }} />);
  expect([...document.querySelectorAll("dl > div")].map((row) => row.textContent)).toEqual(rows);
});
