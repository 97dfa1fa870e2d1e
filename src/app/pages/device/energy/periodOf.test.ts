import { afterEach, expect, test, vi } from "vitest";
import { dateOfKind, type PeriodKind, periodOf } from "./periodOf";

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

test.each<[PeriodKind, date: string, flag: number, start: string, end: string, entry: string, label: string]>([
  ["day", "2024-05-18", 2, "2024-05-18", "2024-05-19", "2024-05-18 07:00:00", "7"],
  ["day", "2024-12-31", 2, "2024-12-31", "2025-01-01", "2024-12-31 00:00:00", "0"],
  ["month", "2024-02", 3, "2024-02-01", "2024-03-01", "2024-02-29 00:00:00", "29"],
  ["month", "2024-12", 3, "2024-12-01", "2025-01-01", "2024-12-03 00:00:00", "3"],
  ["year", "2024", 4, "2024-01-01", "2025-01-01", "2024-09-01 00:00:00", "9"],
])("%s %s is requested with flag %i from %s to %s", (kind, date, flag, start, end, entry, label) => {
  const { labelOf, axis, ...question } = periodOf(kind, date);
  expect(question).toEqual({ flag, startTime: `${start} 00:00:00`, endTime: `${end} 00:00:00` });
  expect([labelOf(entry), axis]).toEqual([label, { day: "时", month: "日", year: "月" }[kind]]);
});

test("a day without the hour 0:00, because daylight saving time starts, is requested and labeled like any other day", () => {
  vi.stubEnv("TZ", "America/Sao_Paulo");
  expect(new Date(2018, 10, 4).getHours()).toBe(1);
  const { startTime, endTime, labelOf } = periodOf("day", "2018-11-04");
  expect([startTime, endTime]).toEqual(["2018-11-04 00:00:00", "2018-11-05 00:00:00"]);
  expect(labelOf("2018-11-04 00:00:00")).toBe("0");
});

test.each<[from: string, PeriodKind, to: string]>([
  ["2018-03-09", "year", "2018"],
  ["2018-03-09", "month", "2018-03"],
  ["2018", "month", "2024-05"],
  ["2018", "day", "2024-05-18"],
  ["2018-03", "year", "2018"],
])("after %s, selecting the period %s shows %s", (from, kind, to) => {
  vi.useFakeTimers({ now: new Date(2024, 4, 18, 0, 30) });
  expect(dateOfKind(kind, from)).toBe(to);
});
