import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { createTestHouse, home } from "../cloud/testCloud";
import { Clock } from "./Clock";
import { isDue } from "./isDue";
import { localTime } from "./localTime";

let clock: Clock;
let runs: string[];

beforeEach(() => {
  createTestHouse();
  runs = [];
  clock = new Clock((second) => home.linkages.tick(second));
  home.run = ({ alias }) => void runs.push(`${alias} ${localTime(clock.time).slice(5, 16)}`);
  home.house.scenes.clear();
  clock.start();
});
afterEach(() => {
  clock.close();
  vi.useRealTimers();
});

const at = (time: string) => new Date(time).getTime();
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const timing = (time: string, status?: string) => ({ type: "timing", time, status });
const keep = (alias: string, record: Fields) => home.house.scenes.set(alias, { alias, state: "enable", ...record });

test("scenes run once when the clock reaches their time, and not for times that it skips", async () => {
  keep("早安", { triggerList: [timing("0 30 07 ? * 2,3,4,5,6"), timing("0 30 7 * * ?", "start"), { type: "click" }] });
  keep("停用", { triggerList: [timing("0 30 07 * * ?", "stop")] });
  keep("今晚", { triggerList: [timing("0 5 22 4 1 ? 2027")] });
  // Monday.
  clock.setTime(at("2027-01-04 07:29:55"));
  await pass(3);
  expect(runs).toEqual([]);
  await pass(100);
  expect(runs).toEqual(["早安 01-04 07:30"]);

  clock.setTime(at("2027-01-04 22:05:00"));
  await pass(100);
  // The machine is asleep for two days. Later its clock is set back by three seconds.
  vi.setSystemTime(Date.now() + 2 * 86_400_000 - 100_000);
  await pass(5);
  clock.setTime(at("2027-01-07 07:29:59"));
  await pass(2);
  vi.setSystemTime(Date.now() - 3000);
  await pass(20);
  expect(runs.slice(1)).toEqual(["今晚 01-04 22:05", "早安 01-07 07:30"]);
});

test("a linkage runs at its time if it needs no other condition, but only on its days and in its hours", async () => {
  const group = { category: "time", expression: [timing("0 0 8 * * ?")] };
  const linkage = (relationship: string, ...others: Fields[]) => ({
    triggerListV2: { relationship, expression: [group, ...others] },
  });
  const people = { category: "people", expression: [{ type: "device", deviceKey: "1", function: { people: true } }] };
  keep("任意", linkage("or", people));
  keep("所有", linkage("and", people));
  keep("停用", { ...linkage("or"), state: "disable" });
  keep("周一", { ...linkage("and"), dateCondition: { cron: "* * * ? * 2" } });
  keep("周二", { ...linkage("or"), dateCondition: { cron: "* * * ? * 3" } });
  keep("上午", { ...linkage("or"), dateCondition: { time: ["00:00:00,01:00:00", "07:00:00,12:00:00"] } });
  keep("下午", { ...linkage("or"), dateCondition: { time: ["12:00:00,18:00:00"] } });
  clock.setTime(at("2027-01-04 07:59:58"));
  await pass(5);
  expect(runs.map((run) => run.slice(0, 2))).toEqual(["任意", "周一", "上午"]);
});

test.each([
  ["0 05 07 18 12 ? 2026", true],
  ["0 5 7 * * ?", true],
  ["0 5 7 ? * MON-FRI", true],
  ["0 5 7 ? * SUN,SAT", false],
  ["0 5 7 ? * 1,6", true],
  ["0 5 7 ? * 1,7", false],
  ["0 5 7 18 12 ? 2027", false],
  ["0 5 7 19 12 ? 2026", false],
  ["0 5 8 * * ?", false],
  ["1 5 7 * * ?", false],
])('cron expression "%s" is due on Friday, 18 December 2026 at 07:05: %s', (cron, due) => {
  expect(isDue(cron, new Date("2026-12-18 07:05:00"))).toBe(due);
});
