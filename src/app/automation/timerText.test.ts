import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { clockText, repeatText, type TimingRow, toTimingRow, toTimingTrigger } from "./timerText";

// Daylight saving time changes on the last Sundays of March and October.
beforeEach(() => void vi.stubEnv("TZ", "Europe/Berlin"));
afterEach(() => void vi.unstubAllEnvs());

test.each<[stored: string, shown: string, again?: string]>([
  ["0 05 07 * * ?", "07:05 每天"],
  ["0 5 7 ? * 2,3,4,5,6", "07:05 工作日"],
  ["0 5 7 ? * MON-FRI", "07:05 工作日", "0 5 7 ? * 2,3,4,5,6"],
  ["0 00 00 ? * 1,7", "00:00 周末"],
  ["0 00 00 ? * SUN,SAT", "00:00 周末", "0 00 00 ? * 1,7"],
  ["0 30 22 ? * 2,4", "22:30 周一,周三"],
  ["0 30 22 ? * MON,WED", "22:30 周一,周三", "0 30 22 ? * 2,4"],
  ["0 30 22 ? * SAT,SUN,TUE", "22:30 周日,周二,周六", "0 30 22 ? * 1,3,7"],
  ["0 30 22 * * *", "22:30 每天", "0 30 22 * * ?"],
  ["0 30 22 ? * 2-6", "22:30 工作日", "0 30 22 ? * 2,3,4,5,6"],
  ["0 30 22 ? * SUN,TUE-THU", "22:30 周日,周二,周三,周四", "0 30 22 ? * 1,3,4,5"],
  ["0 30 22 1 2 ? 2020", "22:30 执行一次", "0 30 22 18 12 ? 2026"],
])("%s is shown as %s", (time, shown, again = time) => {
  const row = toTimingRow({ type: "timing", time, status: "stop" });
  expect(`${clockText(row)} ${repeatText(row)}`).toBe(shown);
  expect(toTimingTrigger(row, new Date("2026-12-18T12:00"))).toEqual({ type: "timing", time: again, status: "stop" });
});

test.each<[now: string, clock: string, date: string]>([
  ["2026-12-18T07:04:59", "07:05", "18 12 ? 2026"],
  ["2026-12-18T07:05:00", "07:05", "19 12 ? 2026"],
  ["2026-12-18T07:05:30", "07:04", "19 12 ? 2026"],
  ["2027-02-28T20:00:00", "6:5", "1 3 ? 2027"],
  ["2028-02-28T20:00:00", "06:05", "29 2 ? 2028"],
  ["2026-12-31T23:59:59", "00:00", "1 1 ? 2027"],
  // 02:30 is skipped on the 28th, and repeated on the 31st.
  ["2027-03-27T20:00:00", "02:30", "29 3 ? 2027"],
  ["2027-03-27T20:00:00", "03:30", "28 3 ? 2027"],
  ["2027-10-31T00:45:00Z", "02:30", "31 10 ? 2027"],
  ["2027-10-31T01:45:00Z", "02:30", "1 11 ? 2027"],
])("a timer saved at %s to run once at %s gets the date %s", (now, clock, date) => {
  const [hour = "", min = ""] = clock.split(":");
  const row: TimingRow = { hour, min, model: "执行一次", custom: [], status: "start" };
  expect(toTimingTrigger(row, new Date(now)).time).toBe(`0 ${min} ${hour} ${date}`);
});
