import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import {
  callCloud,
  createTestHouse,
  deviceKeyOf,
  findByName,
  home,
  sendCommand as sendTo,
  takeNotices,
} from "../cloud/testCloud";
import { showcaseHouse } from "../house/showcaseHouse";

// In the evening, enough energy is used to change the readings within an hour. The real time could be at night.
beforeEach(() => createTestHouse(showcaseHouse, new Date(2027, 0, 4, 19)));
afterEach(() => vi.useRealTimers());

const send = (device: string, command: Fields) => sendTo(`能源${device}`, command);
const MINUTE = 60_000;

/** Returns what devices report automatically in this time. */
async function reported(minutes: number): Promise<Fields[]> {
  takeNotices();
  await vi.advanceTimersByTimeAsync(minutes * MINUTE);
  return takeNotices().flatMap(({ function: told }) => told ?? []);
}

test.each<[string, (told: Fields) => Fields]>([
  ["电力监测器", (told) => told],
  ["导轨电表", (told) => told],
  ["WiFi插座16A", ({ minuteFreezeData }) => minuteFreezeData.at(-1)],
  ["蓝牙插座16A", ({ minuteFreezeData }) => minuteFreezeData.at(-1)],
])(
  "after a read request, a running load reports increasing readings for a limited time: %s",
  async (device, readingOf) => {
    expect(await reported(60)).toEqual([]);
    send(device, { cmd: "read", function: { action: "real_time_data" } });
    const readings = (await reported(60)).map(readingOf);
    expect(readings.length).toBeGreaterThan(30);
    expect(readings.length).toBeLessThan(100);
    for (const { voltage, current, power } of readings)
      expect((voltage * current) / 1000).toBeCloseTo(Number(power), 2);
    const [first, last] = [readings[0], readings.at(-1)!].map(({ electricity }) => Number(electricity));
    expect(last).toBeGreaterThan(first);
    expect(new Set(readings.map(({ power }) => power)).size).toBeGreaterThan(2);
  },
);

test("a load that is switched off has no power and uses no energy", async () => {
  const [total, power] = ["electricity", "power"].map(
    (field) => () => Number(home.house.devices.get(deviceKeyOf("能源WiFi插座16A"))!.state.function[field]),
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

test("a rail-mounted meter stores its limits and switches off when a reading is outside", async () => {
  const { deviceKey } = findByName("能源导轨电表");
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

test("the remotes of a socket are listed in the format of its page", () => {
  const { 0: remote } = callCloud("GET infrared/control/", {}, { devicekey: deviceKeyOf("能源WiFi插座16A") });
  expect(remote).toMatchObject({ name: "空调", category: "1", type: "1", status: null });
});

test("a request for a socket's history also makes it report its current readings", async () => {
  const times = { startTime: "2026-01-01 00:00:00", endTime: "2026-02-01 00:00:00" };
  callCloud("PUT electricity/cal", { deviceKey: deviceKeyOf("能源蓝牙插座16A"), flag: 3, ...times });
  expect(await reported(1)).not.toEqual([]);
});
