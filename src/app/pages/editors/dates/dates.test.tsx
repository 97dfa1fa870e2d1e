// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { DateConditionView } from "#app/automation/DateConditionView";
import type { DateCondition } from "#app/automation/dateCondition";
import type { DateConditionInputs } from "#app/automation/openDateCondition";
import { flags } from "#app/base/flags";
import { ScreenStack } from "#app/navigation/stack";
import { advanceTimers, open, press, toasts } from "#app/testing/page";
import { DateConditionEditPage } from "./DateConditionEditPage";

const save = vi.fn();
beforeEach(() => {
  vi.useFakeTimers();
  save.mockClear();
  flags.__login__ = true;
});

const edit = (dateCondition?: DateCondition) => open(DateConditionEditPage, { dateCondition, saveTimeAction: save });
const ranges = () =>
  screen.queryAllByRole("button", { name: /^删除/ }).map((button) => button.getAttribute("aria-label")!.slice(3));

function turn(label: string, lines: number): void {
  advanceTimers(1000);
  const wheel = screen.getByRole("spinbutton", { name: label });
  fireEvent.touchStart(wheel);
  wheel.scrollTop += lines * 44;
  fireEvent.scroll(wheel);
  fireEvent.touchEnd(wheel);
  advanceTimers(1000);
}

test("a turned wheel changes the time immediately, but the end must be after the start", () => {
  const stored = { cron: "* * * ? * 2", time: ["10:30:00,12:45:00", "18:00:00,20:00:00"] };
  const before = structuredClone(stored);
  const { top } = edit(stored);
  press("结束时间 12:45");
  turn("时", -2);
  expect([ranges()[0], toasts]).toEqual(["10:30-10:45", []]);
  turn("分", -15);
  expect([ranges()[0], toasts]).toEqual(["10:30-10:45", ["结束时间必须大于开始时间"]]);
  press("删除 18:00-20:00");
  press("周日");
  expect([stored, save.mock.calls.length]).toEqual([before, 0]);
  press("保存");
  expect(save.mock.calls).toEqual([[{ cron: "* * * ? * 1,2", time: ["10:30:00,10:45:00"] }]]);
  expect(top().name).toBe("below");
});

test("allows up to six time ranges, and also none", () => {
  edit();
  for (let count = 0; count < 6; count++) press(/^添加/);
  expect(ranges()).toEqual(Array(6).fill("00:00-23:59"));
  expect(screen.queryByRole("button", { name: /^添加/ })).toBeNull();
  for (let count = 0; count < 6; count++) fireEvent.click(screen.getAllByRole("button", { name: /^删除/ })[0]!);
  press(/^添加/);
  press(/^删除/);
  press("保存");
  expect(save.mock.calls).toEqual([[{ cron: "", time: [] }]]);
});

const stack = new ScreenStack(() => undefined);
function Editor() {
  const [condition, setCondition] = useState<DateCondition>({});
  save.mockImplementation(setCondition);
  return <DateConditionView navigator={stack} dateCondition={condition} saveAction={save} />;
}

test("an action's editor shows the time limits, and returns only those that are set", () => {
  render(<Editor />);
  const choose = (condition: Required<DateCondition>) => {
    const { saveTimeAction } = stack.routes().at(-1)!.params as unknown as DateConditionInputs;
    act(() => saveTimeAction(condition));
  };
  press(/执行时间/);
  choose({ cron: "", time: ["08:00:00,12:00:00", "14:00:00,18:00:00"] });
  expect(save).toHaveBeenLastCalledWith({ time: ["08:00:00,12:00:00", "14:00:00,18:00:00"] });
  press("08:00-12:00 14:00-18:00");
  choose({ cron: "* * * ? * 1,7", time: [] });
  expect(save).toHaveBeenLastCalledWith({ cron: "* * * ? * 1,7" });
  press("周日,周六");
  press("删除");
  expect(save).toHaveBeenLastCalledWith({});
  press(/可不选/);
});
