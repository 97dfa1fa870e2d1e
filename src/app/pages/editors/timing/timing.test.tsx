// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { TimingRow } from "#app/automation/timerText";
import { flags } from "#app/base/flags";
import type { SunTrigger, TimingTrigger } from "#app/base/records";
import type { CityChoiceInputs } from "#app/pages/home/house/openCityChoice";
import { answerDialog, isTextShown, open as openPage, press, toasts } from "#app/testing/page";
import type { TimerInputs } from "./openTimer";
import type { TimingListInputs } from "./openTimingList";
import { SceneSetTiming } from "./SceneSetTiming";
import { SceneTimingList } from "./SceneTimingList";

const NOW = new Date(2026, 11, 18, 7, 5);
const HANGZHOU = { locationName: "杭州", locationNameEng: "Hangzhou", locationLongitude: 120, locationLatitude: 30 };

beforeEach(() => {
  flags.__login__ = true;
  vi.useFakeTimers({ now: NOW });
});

const timer = (time: string, status: "start" | "stop" = "start"): TimingTrigger => ({ type: "timing", time, status });
const sun = (time: SunTrigger["time"], name: string, status: "start" | "stop" = "start"): SunTrigger => ({
  type: "sun",
  time,
  location: { name, longitude: 120, latitude: 30 },
  status,
});
const flip = (name: string) => fireEvent.click(screen.getByRole("switch", { name }));

function openList(timingArray: TimingListInputs["timingArray"], type?: "scene") {
  const getTriggerArray = vi.fn();
  const page = openPage(SceneTimingList, { timingArray, type, getTriggerArray });
  /** Calls a callback of the top page, then closes the page. */
  const handOver = (give: (params: TimerInputs & CityChoiceInputs) => void) =>
    act(() => {
      give(page.top().params as unknown as TimerInputs & CityChoiceInputs);
      page.stack.pop();
    });
  return { ...page, handOver, saved: () => getTriggerArray.mock.calls };
}

test("adds, edits, toggles and deletes timers of a scene, and returns them in their order when saved", () => {
  const stored = [timer("0 00 08 * * ?"), timer("0 00 09 * * ?"), { type: "click" } as never];
  const { handOver, top, saved } = openList(stored, "scene");
  expect([isTextShown("日出"), isTextShown("暂无定时")]).toEqual([false, false]);
  press("添加");
  expect(top().params).toMatchObject({ timing: undefined });
  const once: TimingRow = { hour: "7", min: "5", model: "执行一次", custom: [], status: "start" };
  handOver(({ getTiming }) => getTiming(once));
  press(/^08:00/);
  handOver(({ timing, getTiming }) => getTiming({ ...timing!, hour: "10", model: "自定义", custom: [1, 3] }));
  expect(isTextShown("周一,周三")).toBe(true);
  flip("10:00");
  press("删除 09:00");
  // The page has been open for a while: the date of a timer that runs once depends on the current time.
  vi.setSystemTime(new Date(2026, 11, 19, 7, 4));
  press("保存");
  expect(saved()).toEqual([[[timer("0 00 10 ? * 2,4", "stop"), timer("0 5 7 19 12 ? 2026")]]]);
  expect(top().name).toBe("below");
});

test("asks to save only after a change, and can save an empty list", () => {
  const one = openList([timer("0 00 08 * * ?")], "scene");
  press("返回");
  expect([one.top().name, one.saved()]).toEqual(["below", []]);
  one.unmount();

  const { top, saved } = openList([timer("0 00 08 * * ?")], "scene");
  press("删除 08:00");
  expect(isTextShown("暂无定时")).toBe(true);
  press("返回");
  expect([top().name, isTextShown("您将要退出此(定时)页面，是否保存对此页面的修改？")]).toEqual(["page", true]);
  fireEvent.click(screen.getAllByRole("button", { name: "保存" }).at(-1)!);
  expect([top().name, saved()]).toEqual(["below", [[[]]]]);
});

test("sunrise and sunset require a city, share it, and are stored after the timers", () => {
  const { handOver, top, saved } = openList([timer("0 00 08 * * ?")]);
  flip("日落");
  press("日出");
  flip("日出");
  press("保存");
  expect([toasts, top().name, saved()]).toEqual([["请选择城市"], "page", []]);
  press("日落 选择城市");
  handOver(({ callBackPosition }) => callBackPosition!(HANGZHOU));
  press("保存");
  expect(saved()).toEqual([[[timer("0 00 08 * * ?"), sun("sunrise", "杭州", "stop"), sun("sunset", "杭州")]]]);
});

test("going back after selecting another city asks to save it", () => {
  const { handOver, top, saved } = openList([sun("sunset", "北京")]);
  press("日落 北京");
  handOver(({ callBackPosition }) => callBackPosition!(HANGZHOU));
  press("返回");
  expect(top().name).toBe("page");
  answerDialog("保存");
  expect([top().name, saved()]).toEqual(["below", [[[sun("sunset", "杭州")]]]]);
});

test("selecting a city for the sunset also selects the sunset if no time was selected", () => {
  const { handOver, saved } = openList([]);
  press("日落 选择城市");
  handOver(({ callBackPosition }) => callBackPosition!(HANGZHOU));
  press("保存");
  expect(saved()).toEqual([[[sun("sunset", "杭州")]]]);
});

test("stored sunrise and sunset share the city of the last one, and can be deselected", () => {
  const { saved } = openList([sun("sunset", "北京", "stop"), sun("sunrise", "杭州")]);
  expect(screen.getByRole("switch", { name: "日落" }).getAttribute("aria-checked")).toBe("false");
  press("日出");
  press("保存");
  expect(saved()).toEqual([[[sun("sunset", "杭州", "stop")]]]);
});

const openTimer = (timing?: TimingRow) => {
  const getTiming = vi.fn();
  const { top } = openPage(SceneSetTiming, { timing, getTiming });
  return { top, given: () => getTiming.mock.lastCall?.[0] };
};

test("a new timer starts with the current time and runs once, and the wheels change it immediately", () => {
  const { top, given } = openTimer();
  press(/^开启/);
  fireEvent.keyDown(screen.getByRole("spinbutton", { name: "分" }), { key: "ArrowUp" });
  press("完成");
  expect(given()).toEqual({ hour: "7", min: "06", model: "执行一次", custom: [], status: "start" });
  expect(top().name).toBe("below");
});

test.each<[days: string, model: string, custom: number[]]>([
  ["", "自定义", [2]],
  ["日一二三四五六", "每天", []],
  ["六日", "周末", []],
  ["五四三二一", "工作日", []],
  ["六一", "自定义", [1, 6]],
  ["日一二三四", "自定义", [0, 1, 2, 3, 4]],
])("the selected days '%s' set the repeat option %s", (days, model, custom) => {
  const { given } = openTimer({ hour: "07", min: "05", model: "自定义", custom: [2], status: "stop" });
  press(/^重复/);
  press("自定义");
  press("周二");
  for (const day of days) press(`周${day}`);
  press("确定");
  press("完成");
  expect(given()).toEqual({ hour: "07", min: "05", model, custom, status: "stop" });
});

test("canceling the days returns to the repeat options without a change, and another option resets the days", () => {
  const { given } = openTimer({ hour: "07", min: "05", model: "自定义", custom: [2], status: "start" });
  press(/^重复/);
  press("自定义");
  press("周五");
  press("取消");
  expect(isTextShown("周二")).toBe(true);
  press("周末");
  press("自定义");
  press("周五");
  press("确定");
  press("完成");
  expect(given()).toMatchObject({ model: "自定义", custom: [5] });
});
