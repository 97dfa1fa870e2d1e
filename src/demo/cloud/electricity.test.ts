import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { showcaseHouse } from "../house/showcaseHouse";
import { callCloud, createTestHouse, deviceKeyOf, findByName, home, loadedRecord, takeNotices } from "./testCloud";

// Must be set before the first use of a date. Berlin changes its clocks on 29 March and 25 October 2026.
vi.hoisted(() => {
  process.env["TZ"] = "Europe/Berlin";
});

beforeEach(() => {
  createTestHouse(showcaseHouse);
  vi.setSystemTime(new Date(2027, 0, 10, 9, 30));
});
afterEach(() => vi.useRealTimers());

const [BY_MINUTE, BY_HOUR, BY_DAY, BY_MONTH] = [1, 2, 3, 4];

function use(deviceKey: string, flag: number, startTime: string, endTime: string): Fields[] {
  const body = { deviceKey, flag, startTime: `${startTime} 00:00:00`, endTime: `${endTime} 00:00:00` };
  return callCloud("PUT electricity/cal", body)["electricityList"];
}
const sum = (list: Fields[]): number => list.reduce((total, { electricity }) => total + electricity, 0);

/** Devices are identified by their key, meters by their number. */
const owners: [string, () => string][] = [
  ["a socket", () => deviceKeyOf("能源WiFi插座10A")],
  ["a power monitor", () => deviceKeyOf("能源电力监测器")],
  ["a rail-mounted meter", () => home.house.meters[0].meterNo!],
  ["a meter read through a collector", () => home.house.meters[2].meterNo!],
];

test.each(owners)("the electricity used per hour adds up to days, and days add up to months: %s", (_, owner) => {
  const months = use(owner(), BY_MONTH, "2026-01-01", "2027-01-01");
  expect(months.map(({ date }) => date.slice(5))).toEqual(
    months.map((_, month) => `${String(month + 1).padStart(2, "0")}-01 00:00`),
  );
  for (const [month, next, length, short] of [
    ["2026-03", "2026-04", 31, "2026-03-29"],
    ["2026-10", "2026-11", 31, "2026-10-25"],
  ] as const) {
    const days = use(owner(), BY_DAY, `${month}-01`, `${next}-01`);
    expect(days).toHaveLength(length);
    expect(sum(days)).toBeCloseTo(months[Number(month.slice(5)) - 1]["electricity"]);
    for (const [place, { date, electricity }] of days.slice(0, -1).entries()) {
      const hours = use(owner(), BY_HOUR, date.slice(0, 10), days[place + 1]["date"].slice(0, 10));
      const changed = month === "2026-03" ? 23 : 25;
      expect([date, hours.length]).toEqual([date, date.startsWith(short) ? changed : 24]);
      expect(sum(hours)).toBeCloseTo(electricity);
    }
  }
});

test("past electricity use is the same after a restart, differs between devices, and ends now", () => {
  const year = () => owners.map(([, owner]) => use(owner(), BY_DAY, "2026-01-01", "2027-01-01"));
  const before = year();
  expect(new Set(before.map((list) => sum(list))).size).toBe(owners.length);
  createTestHouse(showcaseHouse);
  expect(year()).toEqual(before);

  const [, monitor] = owners[1];
  const lastOf = (flag: number) => use(monitor(), flag, "2027-01-10", "2027-02-01").at(-1);
  vi.setSystemTime(new Date(2027, 0, 10, 9, 30));
  const half = lastOf(BY_HOUR)!;
  expect([half["date"], lastOf(BY_DAY)!["date"]]).toEqual(["2027-01-10 09:00", "2027-01-10 00:00"]);
  vi.setSystemTime(new Date(2027, 0, 10, 10));
  expect(lastOf(BY_HOUR)!["electricity"]).toBeGreaterThan(half["electricity"]);
  expect(use(monitor(), BY_MONTH, "2020-01-01", "2024-01-01")).toEqual([]);
});

test("the power per minute matches voltage and current, and adds up to the use per hour", () => {
  const meter = owners[3][1]();
  const minutes = use(meter, BY_MINUTE, "2026-05-06", "2026-05-07");
  expect(minutes).toHaveLength(24 * 60);
  for (const { voltage, current, power } of minutes) expect((voltage * current) / 1000).toBeCloseTo(power, 2);
  for (const [hour, { electricity }] of use(meter, BY_HOUR, "2026-05-06", "2026-05-07").entries()) {
    const own = minutes.slice(hour * 60, hour * 60 + 60);
    expect(own.reduce((total, { power }) => total + power / 60, 0)).toBeCloseTo(electricity, 2);
  }
});

test("the cloud switches a rail-mounted meter and notifies the phones", () => {
  const { deviceKey } = findByName("能源导轨电表");
  const turn = (isOn: unknown) =>
    callCloud("POST meter/command", { deviceKey, serverCommand: "write_switch", switch_ch1: isOn });
  expect(turn(false)).toEqual({ code: "0", isError: false });
  const told = takeNotices().find(({ cmd }) => cmd === "updateMeter")!["data"];
  expect([told.deviceKey, JSON.parse(told.meterValue).function]).toMatchObject([
    deviceKey,
    { switch_ch1: false, power: 0, current: 0 },
  ]);
  expect(loadedRecord("meterNo", told.meterNo)).toEqual(told);

  home.faults.set(deviceKey, { errorCode: 13 });
  expect([turn(true), takeNotices()]).toEqual([{ code: "0", isError: true }, []]);
  expect([turn("on")["code"], home.house.devices.get(deviceKey)!.state.function["switch_ch1"]]).toEqual([
    "4000",
    false,
  ]);
});

test.each([
  { flag: 5 },
  { startTime: "yesterday" },
  { deviceKey: "1" },
  { deviceKey: "" },
  { flag: 1, startTime: "2026-01-01 00:00:00" },
])("rejects an invalid request for electricity use: %j", (wrong) => {
  const times = { startTime: "2026-12-31 00:00:00", endTime: "2027-01-01 00:00:00" };
  const { code } = callCloud("PUT electricity/cal", {
    deviceKey: deviceKeyOf("能源WiFi插座10A"),
    flag: 2,
    ...times,
    ...wrong,
  });
  expect(["4000", "60037"]).toContain(code);
});
