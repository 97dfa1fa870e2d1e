import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { callCloud, createTestHouse, deviceKeyOf, home, takeNotifications } from "../cloud/testCloud";
import { showcaseHouse } from "../house/showcaseHouse";

beforeEach(() => createTestHouse(showcaseHouse));
afterEach(() => vi.useRealTimers());

const [BODY, SIREN, UNIT] = ["传感器人体感应器", "安防报警器", "八防区室内机"];
const device = (name: string) =>
  home.house.devices.get(deviceKeyOf(name)) ?? home.house.intercoms.get(deviceKeyOf(name))!;
const reportState = (name: string, changes: Fields) => home.report(device(name), { function: changes });
const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);
const sounds = () => device(SIREN).state.function["switch_ch1"];

/** Adds a zone, which is armed then. Returns functions that arm, disarm and change it. */
function guard(sensors: [name: string, wanted: Fields][], more: Fields = {}) {
  home.house.zones.clear();
  const sensorList = sensors.map(([name, wanted]) => ({ deviceKey: deviceKeyOf(name), function: wanted }));
  const entry = (isOn: boolean) => ({ deviceKey: deviceKeyOf(SIREN), function: { switch_ch1: isOn } });
  const alarmList = [
    { ...entry(true), type: "controlDevice" },
    { ...entry(true), deviceKey: deviceKeyOf(UNIT) },
  ];
  const zone = { alias: "大门", defaultDefence: "1", sensorList, alarmList, releaseList: [entry(false)], ...more };
  callCloud("PUT defence/add", zone);
  const [{ defenceId }] = [...home.house.zones.values()];
  return {
    turn: (defenceState: string) =>
      callCloud("PUT defence/updateState", { type: null, defenceList: [{ defenceId, defenceState }] }),
    change: (changes: Fields) => callCloud("PUT defence/update", { ...zone, defenceId, ...changes }),
  };
}

test("users have time to leave after arming and to disarm when they return, before an alarm sounds until it is released", () => {
  const { turn, change } = guard([[BODY, { people: true }]], { delayTime: "60", alarmDelayTime: 30 });
  pass(59);
  reportState(BODY, { people: true });
  pass(40);
  expect([sounds(), takeNotifications()]).toEqual([false, []]);

  reportState(BODY, { people: true });
  pass(29);
  turn("disable");
  pass(60);
  expect([sounds(), takeNotifications()]).toEqual([false, []]);

  turn("enable");
  pass(60);
  reportState(BODY, { people: true });
  // A new name neither disarms the zone nor restarts the exit delay.
  change({ alias: "前门" });
  pass(30);
  const content = "传感器人体感应器：前门防区报警";
  expect([sounds(), device(UNIT).state.function["switch_ch1"], takeNotifications()]).toEqual([
    true,
    true,
    [{ title: "报警信息", content, sound: "default" }],
  ]);
  expect(home.alarms.of()).toMatchObject([{ content, deviceKey: deviceKeyOf(BODY) }]);

  reportState(BODY, { people: true });
  reportState(BODY, { temperature: 20 });
  pass(60);
  expect(takeNotifications()).toEqual([]);
  reportState(BODY, { people: false });
  reportState(BODY, { people: true });
  pass(30);
  expect(takeNotifications()).toHaveLength(1);

  turn("disable");
  expect(sounds()).toBe(false);
});

test("disarming a zone cancels its delayed alarm actions, and doesn't run its release actions if no alarm has sounded", () => {
  const late = { type: "controlDevice", deviceKey: deviceKeyOf(SIREN), function: { switch_ch1: true }, delay: 10 };
  const { turn } = guard([[BODY, { people: true }]], { alarmList: [late] });
  reportState(BODY, { people: true });
  pass(9);
  turn("disable");
  pass(9);
  expect(sounds()).toBe(false);
  turn("enable");
  home.simulateChange(device(SIREN), { switch_ch1: true });
  turn("disable");
  expect(sounds()).toBe(true);
});

test("releasing an alarm also cancels its delayed actions, and a 24-hour zone stays armed", () => {
  const siren = { type: "controlDevice", deviceKey: deviceKeyOf(SIREN), function: { switch_ch1: true } };
  guard([[BODY, { people: true }]], { defaultDefence: "0", alarmList: [siren, { ...siren, delay: 10 }] });
  const release = () => callCloud("PUT defence/alarmclean", { id: home.alarms.of()[0]!.id });
  for (const _ of ["first", "second"]) {
    reportState(BODY, { people: true });
    expect(sounds()).toBe(true);
    release();
    pass(20);
    expect(sounds()).toBe(false);
    reportState(BODY, { people: false });
  }
});

const window = { channel: 2, type: 55, alarm: true };
test.each<[string, string, Fields, Fields, Fields]>([
  ["gas", "安防燃气报警器", { alarm_state: 1 }, { alarm: "no" }, { alarm: "mild" }],
  ["a window", UNIT, window, { ...window, channel: 1 }, { ...window, type: "55" }],
  ["an input of an indoor unit", UNIT, { channel: 2, alarm: true }, { channel: 2, alarm: false }, window],
  [
    "a dry contact",
    "面板四路干接点",
    { button_id: 3, state: 1 },
    { button_id: 1, state: 1 },
    { button_id: 3, state: 1 },
  ],
  ["a gate", BODY, { curtain_ch1_operation: "on" }, { curtain_ch1_operation: "off" }, { curtain_ch1_operation: "on" }],
])("a zone distinguishes the alarm of %s from other reports of the same device", (_, sensor, wanted, other, alarm) => {
  guard([[sensor, wanted]]);
  reportState(sensor, other);
  expect(sounds()).toBe(false);
  reportState(sensor, alarm);
  expect(sounds()).toBe(true);
});
