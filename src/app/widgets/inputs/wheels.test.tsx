// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { pressBackKey } from "#app/navigation/backKey";
import { WheelSheet } from "../dialogs/WheelSheet";
import { clampDayToMonth } from "./clampDayToMonth";
import { numberTexts } from "./numberTexts";
import { PeriodWheels } from "./PeriodWheels";
import { timeWheels } from "./timeWheels";
import { Wheels } from "./Wheels";

const LINE = 44;
const wheel = (name: string) => screen.getByRole("spinbutton", { name });
const shown = () => screen.getAllByRole("spinbutton").map((box) => box.getAttribute("aria-valuetext"));
/** Returns the text of the middle line. */
const lineOf = (box: Element) => box.querySelectorAll("div")[box.scrollTop / LINE]!.textContent;
const flick = (box: Element, lines: number) => {
  fireEvent.touchStart(box);
  box.scrollTop += lines * LINE;
  fireEvent.scroll(box);
  fireEvent.touchEnd(box);
};
const waitForStop = () => act(() => vi.advanceTimersByTime(1000));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const { hour, minute } = timeWheels;
const turned = vi.fn();
function Clock({ refuse = false }) {
  const [chosen, setChosen] = useState(["23", "05"]);
  const turn = (next: string[]) => {
    turned(next.join(":"));
    if (!refuse) setChosen(next);
  };
  return <Wheels columns={[hour, minute]} selected={chosen} onTurn={turn} />;
}

test("two wheels that stop at the same time keep both turns, and report each once; in a loop, the first item follows the last", () => {
  render(<Clock />);
  waitForStop();
  flick(wheel("时"), 2);
  flick(wheel("分"), -6);
  expect(turned).not.toHaveBeenCalled();
  waitForStop();
  expect(turned.mock.calls).toEqual([["01:05"], ["01:59"]]);
  expect(shown()).toEqual(["01", "59"]);
});

test("the wheel turns back if the parent rejects a turn", () => {
  render(<Clock refuse />);
  waitForStop();
  flick(wheel("时"), 3);
  expect(lineOf(wheel("时"))).toBe("02");
  waitForStop();
  expect(turned).toHaveBeenLastCalledWith("02:05");
  expect(lineOf(wheel("时"))).toBe("23");
});

const [ok, cancel] = [vi.fn(), vi.fn()];
function StartSheet() {
  const [chosen, setChosen] = useState(["2024", "01", "31"]);
  const columns = [timeWheels.year(1981, 2026), timeWheels.month, timeWheels.day];
  return (
    <WheelSheet title="开始时间" okAction={() => ok(chosen.join("-"))} cancelAction={cancel}>
      <Wheels columns={columns} selected={chosen} onTurn={(next) => setChosen(clampDayToMonth(next))} />
    </WheelSheet>
  );
}

test("confirming while a wheel still moves returns the visible line; the back key cancels", () => {
  render(<StartSheet />);
  waitForStop();
  flick(wheel("月"), 1);
  const button = screen.getByRole("button", { name: "确定" });
  fireEvent.pointerDown(button);
  fireEvent.click(button);
  expect(ok).toHaveBeenCalledExactlyOnceWith("2024-02-29");
  fireEvent.keyDown(wheel("月"), { key: "ArrowUp" });
  fireEvent.keyDown(wheel("月"), { key: "Enter" });
  expect(ok).toHaveBeenLastCalledWith("2024-03-29");
  flick(wheel("月"), 1);
  fireEvent.keyDown(wheel("月"), { key: "Enter" });
  expect(ok).toHaveBeenLastCalledWith("2024-04-29");
  fireEvent.click(screen.getByRole("button", { name: "取消" }));
  fireEvent.click(document.querySelector(".dim")!);
  expect([pressBackKey(), cancel.mock.calls.length]).toEqual([true, 3]);
});

test.each([
  ["2023-02-30", "2023-02-28"],
  ["2024-04-31 20", "2024-04-30 20"],
  ["2024-12-31", "2024-12-31"],
  ["2024-02", "2024-02"],
])("the selected date %s becomes %s", (date, existing) => {
  const [day, ...time] = date.split(" ");
  expect(clampDayToMonth([...day!.split("-"), ...time])).toEqual(existing.split(/[- ]/));
});

test("shows numbers with their unit; a value that isn't in the list shows the closest number", () => {
  const onTurn = vi.fn();
  const column = { label: "温度", unit: "℃", items: numberTexts(16, 30) };
  const heat = (temp: string) => <Wheels columns={[column]} selected={[temp]} onTurn={onTurn} />;
  const { rerender } = render(heat("22"));
  fireEvent.keyDown(wheel("温度"), { key: "ArrowUp" });
  expect(onTurn).toHaveBeenCalledWith(["23"]);
  for (const [temp, text] of Object.entries({ 35: "30℃", 5: "16℃", "": "16℃", "26.4": "26℃", "N/A": "16℃" })) {
    rerender(heat(temp));
    expect(shown()).toEqual([text]);
  }
});

test("the wheels change the start or end of a period, whichever was tapped", () => {
  const onTurn = vi.fn();
  const more = { column: { label: "温度", unit: "℃", items: numberTexts(5, 35) }, selected: "23" };
  render(<PeriodWheels period={["18", "00", "22", "30"]} more={more} onTurn={onTurn} />);
  fireEvent.keyDown(wheel("时"), { key: "ArrowUp" });
  expect(onTurn).toHaveBeenLastCalledWith(["19", "00", "22", "30"], "23");
  fireEvent.click(screen.getByRole("button", { name: /结束/ }));
  expect(shown()).toEqual(["22", "30", "23℃"]);
  fireEvent.keyDown(wheel("分"), { key: "ArrowUp" });
  expect(onTurn).toHaveBeenLastCalledWith(["18", "00", "22", "31"], "23");
  fireEvent.keyDown(wheel("温度"), { key: "ArrowDown" });
  expect(onTurn).toHaveBeenLastCalledWith(["18", "00", "22", "30"], "22");
});
