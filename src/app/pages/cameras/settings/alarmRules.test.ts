import { expect, test } from "vitest";
import { trackChanges } from "#app/automation/trackChanges";
import {
  comparableRules,
  daysOf,
  EVERY_DAY,
  periodRepeatText,
  repeatChoices,
  toCameraPlan,
  withoutDates,
} from "./alarmRules";

const SUNDAY_FIRST = "Sunday,Monday,Tuesday,Wednesday,Thursday,Friday,Saturday";
const WEEK = "周日 周一 周二 周三 周四 周五 周六";

test.each<[period: string, text: string, days: string, ticked?: string]>([
  ["once", "仅一次", "", "执行一次"],
  ["everyday", "每天", "0123456", "每天"],
  [EVERY_DAY, "每天", "0123456", "每天"],
  [SUNDAY_FIRST, WEEK, "0123456"],
  ["workday", "每个工作日", "12345", "每个工作日"],
  ["Monday,Tuesday,Wednesday,Thursday,Friday", "周一 周二 周三 周四 周五", "12345", "每个工作日"],
  ["Sunday", "每周日", "0", "自定义"],
  ["Saturday,Monday", "周六 周一", "16", "自定义"],
  ["", "", "", "自定义"],
])("the period '%s' is shown as '%s'", (period, text, days, ticked) => {
  expect([periodRepeatText(period), daysOf(period).join("")]).toEqual([text, days]);
  const ticks = repeatChoices(period, false).filter(({ isSelected }) => isSelected);
  expect(ticks.map(({ title }) => title)).toEqual(ticked ? [ticked] : []);
});

test("simple cameras have no rules that apply once", () => {
  expect(repeatChoices("once", true).map(({ title }) => title)).toEqual(["每天", "每个工作日", "自定义"]);
});

test.each([
  ["08:00:00", "07:00:00", [9, 0], "2027-01-01 08:00:00", "2027-01-02 07:00:00"],
  ["08:00:00", "07:00:00", [6, 0], "2026-12-31 08:00:00", "2027-01-01 07:00:00"],
  ["08:00:00", "09:00:00", [8, 0], "2027-01-01 08:00:00", "2027-01-01 09:00:00"],
  ["08:00:00", "09:00:00", [7, 59], "2026-12-31 08:00:00", "2026-12-31 09:00:00"],
  ["23:30:00", "23:30:00", [0, 5], "2026-12-31 23:30:00", "2027-01-01 23:30:00"],
])(
  "a rule that applies once from %s to %s, saved at %j, starts at %s",
  (from, to, [hour, minute], beginTime, endTime) => {
    const now = new Date(2026, 11, 31, hour, minute);
    // A camera reports the rule with the dates of when it was last saved.
    const read = { enable: false, beginTime: `2026-05-01 ${from}`, endTime: `2026-05-02 ${to}`, period: "once" };
    expect(toCameraPlan([withoutDates(read)], now)).toEqual([{ enable: true, beginTime, endTime, period: "once" }]);
  },
);

/** Returns a plan with a daily rule for each hour. */
const plan = (...hours: string[]) =>
  hours.map((hour) => ({ beginTime: `${hour}:00:00`, endTime: "23:59:00", period: EVERY_DAY }));
test.each([
  ["the rules that each phone has added", ["08", "03"], ["08", "05"], [], ["08", "05", "03"]],
  ["the rules without those that either phone has deleted", ["08"], ["09"], [], []],
  ["an edited rule at its position", ["07", "09"], ["08", "09"], [], ["07", "09"]],
  ["no rule of an earlier attempt that was deleted since then", ["08"], ["08", "03"], [["08", "03"]], ["08"]],
  ["a rule that was added again after its deletion was saved", ["08", "09"], ["08"], [["08"]], ["08", "09"]],
  ["a rule whose saved change was undone", ["08", "09"], ["08", "03"], [["08", "03"]], ["08", "09"]],
  ["no rule that another phone has deleted since an earlier attempt", ["08", "09"], ["08"], [["08", "09"]], ["08"]],
])("a merged plan contains %s", (_, edited, newest, sent, merged) => {
  const changes = trackChanges({ rules: plan("08", "09") }, { mergedLists: { rules: "byContent" } });
  for (const hours of sent) changes.markSent({ rules: plan(...hours) });
  const rules = plan(...newest).map((rule) => ({ ...rule, period: "everyday", enable: true }));
  const result = changes.merge({ rules: plan(...edited) }, { rules }, comparableRules);
  expect(comparableRules(result)).toEqual(plan(...merged));
});
