import { expect, test } from "vitest";
import { hoursIn, weekdaysText, withDay, withoutEmptyLimits, withTime } from "./dateCondition";

test.each<[range: string, place: 0 | 1, time: string, result: string | undefined]>([
  ["10:15:00,12:30:00", 1, "10:30", "10:15:00,10:30:00"],
  ["10:30:00,12:15:00", 1, "10:15", undefined],
  ["10:30:00,12:15:00", 1, "10:30", undefined],
  ["10:30:00,12:15:00", 0, "12:15", undefined],
  ["10:30:00,12:15:00", 0, "13:00", undefined],
  ["10:30:00,12:15:00", 0, "09:59", "09:59:00,12:15:00"],
])("changing the range %s (index %i: 0 start, 1 end) to %s returns %s", (range, place, time, result) => {
  expect(withTime(range, place, time)).toBe(result);
});

test("sorts the selected days, and returns an empty string if there are none", () => {
  const add = (cron: string, ...days: number[]) => days.reduce(withDay, cron);
  expect(add("", 6, 0)).toBe("* * * ? * 1,7");
  expect(add("", 3, 1, 6, 2, 5, 4, 0)).toBe("* * * ? * 1,2,3,4,5,6,7");
  expect(add("* * * ? * 2", 1)).toBe("");
  expect(weekdaysText("* 1 2 ? * 7,1")).toBe("周日,周六");
  expect(weekdaysText("0 0 0 ? * MON-FRI")).toBe("");
});

test("reads the start and end of a time range, also if a part is missing", () => {
  expect(["08:00:00,12:00:00", "08", ""].map((range) => hoursIn(range).join("-"))).toEqual([
    "08:00-12:00",
    "08:00-00:00",
    "00:00-00:00",
  ]);
});

test("removes empty limits", () => {
  expect([{}, { cron: "", time: [] }, { cron: "c", time: [] }, { time: ["t"] }].map(withoutEmptyLimits)).toEqual([
    {},
    {},
    { cron: "c" },
    { time: ["t"] },
  ]);
});
