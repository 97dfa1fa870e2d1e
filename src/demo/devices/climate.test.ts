import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { Clock } from "../clock/Clock";
import {
  callCloud,
  createTestHouse,
  findByName,
  home,
  homes,
  sendCommand as sendTo,
  takeNotices,
  takeNotifications,
} from "../cloud/testCloud";
import { buildHouse } from "../house/buildHouse";
import { demoHouse } from "../house/demoHouse";
import { showcaseHouse } from "../house/showcaseHouse";
import { kindOf } from "./deviceKinds";

beforeEach(() => createTestHouse(showcaseHouse));
afterEach(() => vi.useRealTimers());

const send = (device: string, command: Fields) => sendTo(`空调暖通${device}`, command);

test("devices in a new house don't change automatically", () => {
  const devices = [demoHouse, showcaseHouse].flatMap((plan) => [...buildHouse(plan).devices.values()]);
  expect(devices.filter((device) => kindOf(device.record.sn)?.nextChange?.(device))).toEqual([]);
});

test.each<[string, string, Fields, string, number[]]>([
  ["heating warms", "联网温控器", { model: "heat", temperature: 25 }, "current_temp", [24.5, 25]],
  ["heating never cools", "联网温控器", { model: "heat", temperature: 20 }, "current_temp", []],
  ["cooling cools", "风机盘管", { temperature: 23.8 }, "current_temp", [24.5, 24, 23.8]],
  ["cooling never warms", "防凝露温控器A", { temperature: 28 }, "current_temp", []],
  ["a fan neither heats nor cools", "联网温控器", { model: "fan", temperature: 30 }, "current_temp", []],
  ["a thermostat that is off does nothing", "防凝露温控器C", { temperature: 24 }, "current_temp", []],
  ["electric heating warms", "风机盘管", { model: "auxi", temperature: 26 }, "current_temp", [25.5, 26]],
  ["floor heating warms", "电地暖温控面板", { temperature: 24 }, "current_temp", [23.5, 24]],
  ["each heating zone has its own target", "地暖集中控制器", { switch_ch3: true }, "cur_temp3", [19.5, 20]],
])("a room approaches its target temperature: %s", async (_, device, given, field, reported) => {
  expect(send(device, { function: given })).toEqual({ function: given });
  await vi.advanceTimersByTimeAsync(600_000);
  expect(takeNotices().map((report) => report["function"])).toEqual(reported.map((now) => ({ [field]: now })));
});

test("a room's temperature stays the same while its device is offline, and devices of a previous house report nothing", async () => {
  send("联网温控器", { function: { model: "heat", temperature: 30 } });
  const device = home.house.devices.get(findByName("空调暖通联网温控器")["deviceKey"])!;
  device.record.offline = true;
  await vi.advanceTimersByTimeAsync(600_000);
  device.record.offline = false;
  await vi.advanceTimersByTimeAsync(3000);
  expect(takeNotices().map((report) => report["function"])).toEqual([{ current_temp: 24.5 }]);
  home.house = buildHouse(showcaseHouse);
  await vi.advanceTimersByTimeAsync(600_000);
  expect(takeNotices()).toEqual([]);
});

test("an air conditioner reports the complete state of the changed indoor unit and keeps that of the others", () => {
  const unit = { slave_addr: 2, slave_outdoor_addr: 1 };
  const units: Fields[] = send("多联机网关", { cmd: "read" })["function"].slave_status;
  const changed = { ...units[1], slave_switch: true };
  const answer = send("多联机网关", { function: { slave_status: [{ ...unit, slave_switch: true }] } });
  expect(answer).toEqual({ function: { slave_status: [changed] } });
  expect(send("多联机网关", { cmd: "read" })["function"].slave_status).toEqual([units[0], changed, units[2]]);
});

test("resetting the filter time is a command that isn't stored", () => {
  const settings = { slave_addr: 1, set_filter_work_time: 90 };
  send("新风控制器", { configuration: settings });
  const cleared = send("新风控制器", { configuration: { clear_filter_work_time: true } });
  expect(cleared["function"]).toEqual({ filter_work_time: 0 });
  const { function: state, configuration } = send("新风控制器", { cmd: "read" });
  expect([state.filter_work_time, configuration]).toEqual([0, settings]);
});

test("a temperature rule notifies the user once when it is met, also if it is met when it is saved", async () => {
  const { deviceKey } = findByName("空调暖通联网温控器");
  const save = (...rules: Fields[]) =>
    callCloud("PUT device/update", { deviceKey, alarmConfig: JSON.stringify(rules) })["code"];
  const warm = { switch: "on", function: { min: 24, ch: 1 } };
  const mild = { switch: "on", function: { max: 23, min: 22, ch: 1 } };
  const cold = { switch: "off", function: { max: 23, ch: 1 } };
  save(warm);
  expect(takeNotifications()).toEqual([
    { title: "温度提醒", content: "空调暖通联网温控器：温度≥24℃", sound: "default" },
  ]);
  save(warm, mild, cold);
  send("联网温控器", { function: { temperature: 20 } });
  await vi.advanceTimersByTimeAsync(600_000);
  expect(takeNotifications().map(({ content }) => content)).toEqual(["空调暖通联网温控器：22℃≤温度≤23℃"]);
  save({ ...cold, switch: "on" });
  save({ ...cold, switch: "on" });
  expect(takeNotifications()).toHaveLength(1);
  for (const alarmConfig of ["", "{", "[null, {}]", '[{"function":3}]'])
    callCloud("PUT device/update", { deviceKey, alarmConfig });
  expect([takeNotifications(), home.alarms.of(deviceKey).length]).toEqual([[], 3]);
});

describe("a weekly schedule", () => {
  // Both have the same schedule, from Monday to Friday.
  const [PANEL, THERMOSTAT] = ["电地暖温控面板", "联网温控器B"];

  /** Returns what is reported while the clock runs for 5 s from this time on. */
  async function reportsFrom(time: string): Promise<Fields[]> {
    const clock = new Clock((second) => homes.runDue(second));
    clock.setTime(new Date(time).getTime());
    clock.start();
    await vi.advanceTimersByTimeAsync(5000);
    clock.close();
    return takeNotices().map((report) => report["function"]);
  }

  test.each<[string, string, Fields[]]>([
    ["switches the heating on when a period starts", "2027-01-04 06:29:58", [{ power_on: true, temperature: 22 }]],
    ["switches it off when an off period starts", "2027-01-08 22:29:58", [{ power_on: false, temperature: 16 }]],
    ["changes nothing when a period ends", "2027-01-04 07:59:58", []],
    ["changes nothing on other days", "2027-01-09 06:29:58", []],
  ])("%s", async (_, time, settings) => {
    const reports = await reportsFrom(time);
    expect(reports.filter((state) => "power_on" in state)).toEqual([...settings, ...settings]);
  });

  test("can be replaced, warms the room, and runs while the device is offline", async () => {
    const period = { time_period_type: 1, MON: "0900,1000,1,25" };
    send(PANEL, { configuration: { time_control_set: period } });
    send(THERMOSTAT, { configuration: { time_control_set: { ...period, time_period_type: 0 } } });
    expect(await reportsFrom("2027-01-04 08:59:59")).toEqual([
      { power_on: true, temperature: 25 },
      { current_temp: 23.5 },
    ]);
    send(PANEL, { function: { power_on: false } });
    findByName(`空调暖通${PANEL}`)["offline"] = true;
    expect(await reportsFrom("2027-01-04 08:59:59")).toEqual([]);
    expect(home.house.devices.get(findByName(`空调暖通${PANEL}`)["deviceKey"])!.state.function["power_on"]).toBe(true);
  });
});
