import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { defaultRange, PERIODS, type PeriodCode, rangeError } from "./timeRange";

const zone = process.env["TZ"];
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  if (zone === undefined) delete process.env["TZ"];
  else process.env["TZ"] = zone;
});

const TOO_LONG = "开始与结束时间间隔不得超过";

test.each<[PeriodCode, start: string, end: string, fault?: string]>([
  [1, "2024-05-01 10:00", "2024-05-02 10:00"],
  [1, "2024-05-01 09:00", "2024-05-02 10:00", `${TOO_LONG}24小时`],
  [1, "2024-05-18 20:31", "2024-05-18 20:31"],
  [1, "2024-05-18 20:00", "2024-05-18 20:32", "结束时间不得大于当前时间"],
  [1, "2024-05-18 21:00", "2024-05-18 20:00", "开始时间不得大于当前时间"],
  [2, "2024-01-31 00:00", "2024-02-01 00:00"],
  [2, "2024-02-01 00:00", "2024-01-31 00:00", "开始时间不得大于结束时间"],
  [2, "2024-01-31 00:00", "2024-03-02 00:00"],
  [2, "2024-01-31 00:00", "2024-03-03 00:00", `${TOO_LONG}1个月`],
  [3, "2023-01-01 00:00", "2024-01-01 00:00"],
  [3, "2023-01-01 00:00", "2024-02-01 00:00", `${TOO_LONG}1年`],
])("validates a range of period %i from %s to %s", (code, start, end, error) => {
  vi.setSystemTime(new Date(2024, 4, 18, 20, 31, 40));
  expect(rangeError(PERIODS[code], [start, end])).toBe(error);
});

test.each([
  ["Asia/Shanghai", "2024-05-18T12:31:00Z", "2024-05-17 20:00", "2024-05-18 20:00", "2024-04-18", "2023-05"],
  // The clock was changed there the night before: first forward, then back.
  ["Europe/Berlin", "2024-03-31T21:30:00Z", "2024-03-30 23:00", "2024-03-31 23:00", "2024-03-01", "2023-04"],
  ["Europe/Berlin", "2024-10-27T22:30:00Z", "2024-10-26 23:00", "2024-10-27 23:00", "2024-09-27", "2023-10"],
])("the initial ranges in %s at %s are valid", (timeZone, now, dayAgo, hour, monthAgo, yearAgo) => {
  process.env["TZ"] = timeZone;
  vi.setSystemTime(new Date(now));
  const ranges = Object.values(PERIODS).map((period) => {
    const range = defaultRange(period);
    expect(rangeError(period, range)).toBeUndefined();
    return range;
  });
  expect(ranges).toEqual([
    [dayAgo, hour],
    [`${monthAgo} 00:00`, `${hour.slice(0, 10)} 00:00`],
    [`${yearAgo}-01 00:00`, `${hour.slice(0, 7)}-01 00:00`],
  ]);
});
