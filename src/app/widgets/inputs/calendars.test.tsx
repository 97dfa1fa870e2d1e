// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { pressBackKey } from "#app/navigation/backKey";
import { CalendarOfDayView } from "./CalendarOfDayView";
import { CalendarOfMonthView } from "./CalendarOfMonthView";
import { CalendarOfYearView } from "./CalendarOfYearView";

afterEach(cleanup);

const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
const lit = () => screen.queryByRole("button", { pressed: true })?.textContent;
const setUp = (Calendar: typeof CalendarOfDayView, date: string) => {
  const [onPick, leave] = [vi.fn(), vi.fn()];
  const { container } = render(<Calendar date={date} onPick={onPick} onClose={leave} />);
  return { onPick, leave, calendar: container.querySelector(".calendar")! };
};

test("calendar of days: continues into the previous year, and starts each month on its weekday", () => {
  const { onPick, leave, calendar } = setUp(CalendarOfDayView, "2024-01-18");
  expect([screen.getByText("1月 2024").tagName, lit()]).toEqual(["B", "18"]);
  press("上一页");
  // 1 December 2023 was a Friday.
  expect([screen.getByRole("button", { name: "1" }).style.gridColumnStart, lit()]).toEqual(["6", undefined]);
  press("31");
  expect(onPick).toHaveBeenLastCalledWith("2023-12-31");
  for (const [from, to] of [
    [300, 100],
    [300, 100],
    [100, 130],
  ] as const) {
    fireEvent.touchStart(calendar, { touches: [{ clientX: from }] });
    fireEvent.touchEnd(calendar, { changedTouches: [{ clientX: to }] });
  }
  press("29");
  expect(onPick).toHaveBeenLastCalledWith("2024-02-29");
  expect(screen.queryByRole("button", { name: "30" })).toBeNull();
  expect(leave).not.toHaveBeenCalled();
  fireEvent.click(calendar);
  expect([pressBackKey(), leave.mock.calls.length]).toEqual([true, 2]);
});

test("calendar of months: returns a month of the typed year or of the visible page, never before 1900", () => {
  const { onPick } = setUp(CalendarOfMonthView, "1901-05");
  const year = screen.getByRole<HTMLInputElement>("textbox", { name: "年" });
  press("上一页");
  press("上一页");
  press("十二月");
  expect([year.value, lit(), onPick.mock.lastCall]).toEqual(["1900", "五月", ["1900-12"]]);
  const now = String(new Date().getFullYear());
  for (const [typed, shown] of Object.entries({ "20.1": "1900", "2018": "2018", "": now })) {
    fireEvent.change(year, { target: { value: typed } });
    press("三月");
    fireEvent.blur(year);
    expect([onPick.mock.lastCall, year.value]).toEqual([[`${shown}-03`], shown]);
  }
});

test("calendar of years: shows 12 years per page, never before 1900", () => {
  const { onPick } = setUp(CalendarOfYearView, "1903");
  press("上一页");
  expect([screen.getByText(/-/).textContent, lit()]).toEqual(["1900  -  1911", "1903"]);
  press("下一页");
  press("1923");
  expect([onPick.mock.lastCall, lit()]).toEqual([["1923"], undefined]);
});
