import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { call, find, home, keyOf, moveInto, notices, send as sendTo } from "../cloud/testCloud";
import { showcaseHouse } from "../house/showcaseHouse";

// In the evening enough is used to show within the hour, whatever the time is where this runs.
beforeEach(() => moveInto(showcaseHouse, new Date(2027, 0, 4, 19)));
afterEach(() => vi.useRealTimers());

const send = (device: string, command: Fields) => sendTo(`能源${device}`, command);
const MINUTE = 60_000;

/** What a device tells by itself in this time. */
async function reported(minutes: number): Promise<Fields[]> {
  notices();
  await vi.advanceTimersByTimeAsync(minutes * MINUTE);
  return notices().flatMap(({ function: told }) => told ?? []);
}

test.each<[string, (told: Fields) => Fields]>([
  ["电力监测器", (told) => told],
  ["导轨电表", (told) => told],
  ["WiFi插座16A", ({ minuteFreezeData }) => minuteFreezeData.at(-1)],
  ["蓝牙插座16A", ({ minuteFreezeData }) => minuteFreezeData.at(-1)],
])("what runs raises the reading for a while after somebody has asked: %s", async (device, readingOf) => {
  expect(await reported(60)).toEqual([]);
  send(device, { cmd: "read", function: { action: "real_time_data" } });
  const readings = (await reported(60)).map(readingOf);
  expect(readings.length).toBeGreaterThan(30);
  expect(readings.length).toBeLessThan(100);
  for (const { voltage, current, power } of readings) expect((voltage * current) / 1000).toBeCloseTo(Number(power), 2);
  const [first, last] = [readings[0], readings.at(-1)!].map(({ electricity }) => Number(electricity));
  expect(last).toBeGreaterThan(first);
  expect(new Set(readings.map(({ power }) => power)).size).toBeGreaterThan(2);
});

test("what is off draws nothing, and uses nothing until it is on again", async () => {
  const [total, power] = ["electricity", "power"].map(
    (field) => () => Number(home.house.devices.get(keyOf("能源WiFi插座16A"))!.state.function[field]),
  );
  send("WiFi插座16A", { function: { switch_ch1: false } });
  const before = total();
  expect([power(), await reported(600)]).toEqual([0, []]);
  send("WiFi插座16A", { function: { switch_ch1: true } });
  expect(power()).toBeGreaterThan(0);
  expect(total()).toBe(before);
  await reported(60);
  send("WiFi插座16A", { cmd: "read" });
  expect(total()).toBeGreaterThan(before);
});

test("limits are kept, and a line that leaves them is cut", async () => {
  const { deviceKey } = find("能源导轨电表");
  const { state } = home.house.devices.get(deviceKey)!;
  const limit = (over_power: number) => send("导轨电表", { configuration: { over_power } });
  send("导轨电表", { function: { limit_electricity: 10_050 } });
  for (const [kW, isOn] of [
    [7.04, true],
    [0, true],
    [0.001, false],
  ] as const) {
    limit(kW);
    await reported(1);
    expect([kW, state.function["switch_ch1"]]).toEqual([kW, isOn]);
  }
  expect(state).toMatchObject({ function: { limit_electricity: 10_050 }, configuration: { over_power: 0.001 } });
});

test("a socket's remotes are listed as its page wants them", () => {
  const { 0: remote } = call("GET infrared/control/", {}, { devicekey: keyOf("能源WiFi插座16A") });
  expect(remote).toMatchObject({ name: "空调", category: "1", type: "1", status: null });
});

test("who asks for a socket's past sees its present", async () => {
  const times = { startTime: "2026-01-01 00:00:00", endTime: "2026-02-01 00:00:00" };
  call("PUT electricity/cal", { deviceKey: keyOf("能源蓝牙插座16A"), flag: 3, ...times });
  expect(await reported(1)).not.toEqual([]);
});
