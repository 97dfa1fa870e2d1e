import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { createTestHouse, deviceKeyOf, home, sendCommand } from "../cloud/testCloud";
import { showcaseHouse } from "../house/showcaseHouse";

beforeEach(() => createTestHouse(showcaseHouse));
afterEach(() => vi.useRealTimers());

const stateOf = (name: string) => home.house.devices.get(deviceKeyOf(name))!.state.function;
const areOn = () => [stateOf("照明灯光")["switch_ch1"], stateOf("照明两路开关执行器")["switch_ch2"]];
const report = (sensor: string, state: Fields) =>
  home.simulateChange(home.house.devices.get(deviceKeyOf(sensor))!, state);

/** Stores a linkage with a lamp and one channel of a switch, as the settings page of the sensor writes it. */
function link(sensor: string, settings: Fields): void {
  const configlist = [
    { channel: 1, slave_deviceKey: deviceKeyOf("照明灯光"), slave_channel: 1 },
    { channel: 1, slave_deviceKey: deviceKeyOf("照明两路开关执行器"), slave_channel: 2 },
  ];
  const common = { delay_time: 60, light_open_threshold: 30, light_close_threshold: 60 };
  if ("model" in settings) sendCommand(sensor, { function: { ...common, ...settings } });
  sendCommand(sensor, { configuration: { configlist, ...("report" in settings && { ...common, ...settings }) } });
  stateOf("照明灯光")["switch_ch1"] = false;
  stateOf("照明两路开关执行器")["switch_ch2"] = false;
}

test.each<[string, Fields, Fields, boolean]>([
  ["传感器红外感应器", { model: "control" }, { light: 29 }, true],
  ["传感器红外感应器", { model: "control" }, { light: 30 }, false],
  ["传感器红外感应器", { model: "platform" }, { light: 29 }, false],
  ["传感器微波感应器", { model: "control" }, { light: 0 }, true],
  ["传感器红外报警器", { report: "device" }, { illumination: 130 }, true],
  ["传感器红外报警器", { report: "device" }, { illumination: 140 }, false],
  ["传感器红外报警器", { report: "gateway" }, { illumination: 130 }, false],
])("%s with %o detects a person at %o: its devices are on: %s", (sensor, settings, brightness, isOn) => {
  link(sensor, settings);
  report(sensor, { people: true, ...brightness });
  expect(areOn()).toEqual([isOn, isOn]);
});

test("the devices go off when nobody has been there for the whole delay", async () => {
  const sensor = "传感器红外感应器";
  link(sensor, { model: "control" });
  for (const people of [true, false, true, false]) {
    report(sensor, { people, light: 10 });
    await vi.advanceTimersByTimeAsync(40_000);
    expect(areOn()).toEqual([true, true]);
  }
  // A repeated report doesn't start the delay again.
  report(sensor, { people: false });
  await vi.advanceTimersByTimeAsync(20_000);
  expect(areOn()).toEqual([false, false]);
});
