import { expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { programError, readProgram, type TimePeriod, toStoredProgram } from "./timeControlSet";

const NONE = { SUN: "", MON: "", TUE: "", WED: "", THU: "", FRI: "", SAT: "" };
const period = (start: string, end: string, temperature = "22", isOn = "1"): TimePeriod => ({
  startHour: start.slice(0, 2),
  startMin: start.slice(2),
  endHour: end.slice(0, 2),
  endMin: end.slice(2),
  temperature,
  switch: isOn,
});

test("a program is written separately for each day, and can be read again", () => {
  const program = { days: [1, 6], periods: [period("1800", "2230", "20", "0"), period("0630", "0800")] };
  const stored = toStoredProgram(program);
  const text = "1800,2230,0,20;0630,0800,1,22";
  expect(JSON.stringify(stored)).toBe(JSON.stringify({ time_period_type: 1, ...NONE, MON: text, SAT: text }));
  expect(readProgram(stored)).toEqual(program);
  // Without days the program is cleared, even if periods are left.
  expect(toStoredProgram({ ...program, days: [] })).toEqual({ time_period_type: 0, ...NONE });
});

test.each<[what: string, stored: unknown, days: number[], starts: string[]]>([
  ["nothing", undefined, [], []],
  ["a string", "0630,0800,1,22", [], []],
  ["a program that is switched off", { time_period_type: 0, MON: "0630,0800,1,22" }, [], []],
  ["a type that is a string, and empty periods", { time_period_type: "1", TUE: ";0700,0800,1,22;" }, [2], ["07"]],
  [
    "different days including Sunday",
    { time_period_type: 1, SUN: "0100,0200,1,22", MON: "0200,0300,1,22", SAT: "0300,0400,1,22" },
    [0, 1, 6],
    ["01"],
  ],
  [
    "different days without Sunday",
    { time_period_type: 1, SUN: "", MON: "0200,0300,1,22", FRI: "0300,0400,1,22", SAT: null },
    [1, 5],
    ["03"],
  ],
])("reads a program from %s", (_, stored, days, starts) => {
  const program = readProgram(stored as Fields);
  expect([program.days, program.periods.map(({ startHour }) => startHour)]).toEqual([days, starts]);
});

const OVERLAP = "时段有重叠，请更改时段";
test.each<[days: number[], periods: string, fault: string | undefined]>([
  [[], "", undefined],
  [[0], "", "请添加时段"],
  [[0], "0800-1000 1000-1200", undefined],
  [[0], "1000-1200 0800-1000", undefined],
  [[0], "0800-1000 0800-1000", OVERLAP],
  [[0], "0800-1000 0900-0930", OVERLAP],
  [[0], "0900-0930 0800-1000", OVERLAP],
  [[0], "0800-1000 1200-1300 0930-1100", OVERLAP],
])("the error for the days %j with the periods '%s' is %s", (days, text, error) => {
  const periods = text
    .split(" ")
    .filter(Boolean)
    .map((times) => period(times.slice(0, 4), times.slice(5)));
  expect(programError({ days, periods })).toBe(error);
});
