// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, answerDialog, isTextShown, open as openPage, press, toasts } from "#app/testing/page";
import { ElecFloorHeatingTemControlPanelAddTimePage } from "./ElecFloorHeatingTemControlPanelAddTimePage";
import { ElecFloorHeatingTemControlPanelSetting } from "./ElecFloorHeatingTemControlPanelSetting";
import type { PeriodInputs } from "./openPeriod";
import type { TimePeriod } from "./timeControlSet";

vi.mock(import("#app/communication/command/Mqtt"));
beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
});

const open = (time_control_set?: Fields) => {
  const stateInfo = JSON.stringify({ configuration: { time_control_set } });
  const data = { deviceKey: "d", gatewayDeviceKey: "g", stateInfo };
  return openPage(ElecFloorHeatingTemControlPanelSetting, { data, range: [5, 35] });
};
/** Opens a program for Mondays, which another phone changes then. */
const openChangedElsewhere = (days: Fields) => {
  const page = open({ time_period_type: 1, MON: "0800,1000,1,22" });
  const time_control_set = { time_period_type: Object.keys(days).length > 0 ? 1 : 0, ...days };
  const stateInfo = JSON.stringify({ configuration: { time_control_set } });
  AppData.deviceMap.set("d", { deviceKey: "d", gatewayDeviceKey: "g", stateInfo });
  return page;
};
const slots = () => [...document.querySelectorAll(".slot b")].map(({ textContent }) => textContent);
const sent = () => vi.mocked(publishToConfigWithResult).mock.lastCall?.[3]["time_control_set"];

const NOON: TimePeriod = {
  startHour: "12",
  startMin: "00",
  endHour: "13",
  endMin: "30",
  temperature: "20",
  switch: "0",
};

test("days are selected first, an edited period keeps its position, a new one is added at the end, and all are saved together", () => {
  const { top, stack } = open();
  /** Simulates the page for a period, which returns this one and closes. */
  const handOver = (period: TimePeriod) =>
    act(() => {
      (top().params as unknown as PeriodInputs).callBack(period);
      stack.pop();
    });
  press("添加时段");
  expect([toasts, top().name, isTextShown("从不")]).toEqual([["请先选择日期"], "page", true]);

  press("选择");
  press("周三");
  press("取消");
  expect(isTextShown("从不")).toBe(true);
  press("选择");
  for (const day of ["周三", "周一", "周五", "周五"]) press(day);
  press("确定");
  expect(isTextShown("周一 周三")).toBe(true);
  press("完成");
  expect(toasts.at(-1)).toBe("请添加时段");

  press("添加时段");
  expect(top().params).toMatchObject({ data: undefined, range: [5, 35] });
  handOver({ ...NOON, startHour: "08", endHour: "10" });
  press("添加时段");
  handOver(NOON);
  press(/^08:00/);
  expect(top().params!["data"].startHour).toBe("08");
  handOver({ ...NOON, startHour: "13" });
  expect(slots()).toEqual(["13:00 -- 13:30", "12:00 -- 13:30"]);
  press("完成");
  expect([toasts.at(-1), sent()]).toEqual(["时段有重叠，请更改时段", undefined]);

  press("移除 12:00 -- 13:30");
  press("取消");
  expect(slots()).toHaveLength(2);
  press("移除 12:00 -- 13:30");
  press("确定");
  press("完成");
  const text = "1300,1330,0,20";
  expect(sent()).toMatchObject({ time_period_type: 1, SUN: "", MON: text, TUE: "", WED: text });
  answer(publishToConfigWithResult, "网关忙，请稍后重试");
  expect([toasts.at(-1), top().name, slots()]).toEqual(["超时", "page", ["13:00 -- 13:30"]]);
  press("完成");
  answer(publishToConfigWithResult);
  expect([toasts.at(-1), top().name]).toEqual(["保存成功", "below"]);
});

const toggleDay = (name: string) => {
  press("选择");
  press(name);
  press("确定");
};
const edits = {
  "a new day": () => toggleDay("周三"),
  "a new period"({ top, stack }: ReturnType<typeof open>) {
    press("添加时段");
    act(() => {
      (top().params as unknown as PeriodInputs).callBack(NOON);
      stack.pop();
    });
  },
  "a cleared program": () => toggleDay("周一"),
};
const OLD = "0800,1000,1,22";
const NEW = "1200,1330,0,20";
const CHANGED = "0900,1100,1,20;1800,2000,1,21";

test.each<[keyof typeof edits, elsewhere: Fields, saved: Fields]>([
  ["a new day", { MON: CHANGED }, { MON: CHANGED, TUE: "", WED: CHANGED }],
  ["a new period", { MON: CHANGED }, { MON: `${CHANGED};${NEW}` }],
  ["a new period", { MON: OLD, TUE: OLD }, { MON: `${OLD};${NEW}`, TUE: `${OLD};${NEW}` }],
])("saving %s keeps what another phone has changed: %j", (change, elsewhere, saved) => {
  edits[change](openChangedElsewhere(elsewhere));
  press("完成");
  expect(sent()).toMatchObject(saved);
});

const FULL = ["01", "02", "03", "04", "05"].map((hour) => `${hour}00,${hour}30,1,21`).join(";");
test.each<[keyof typeof edits, what: string, elsewhere: Fields, saved: Fields]>([
  ["a new period", "a period at the same time", { MON: `${OLD};1300,1400,1,21` }, { MON: `${OLD};${NEW}` }],
  ["a new period", "periods that fill the program", { MON: `${OLD};${FULL}` }, { MON: `${OLD};${NEW}` }],
  ["a new period", "an empty program", {}, { MON: `${OLD};${NEW}` }],
  ["a new day", "an empty program", {}, { MON: OLD, WED: OLD }],
  ["a new day", "another new day", { MON: OLD, TUE: OLD }, { MON: OLD, TUE: "", WED: OLD }],
  ["a cleared program", "a new period", { MON: `${OLD};${NEW}` }, { time_period_type: 0, MON: "" }],
])("asks before %s replaces %s that another phone has saved", (change, _, elsewhere, saved) => {
  edits[change](openChangedElsewhere(elsewhere));
  press("完成");
  expect([isTextShown("其他手机已修改相同的设置，是否覆盖？"), sent()]).toEqual([true, undefined]);
  answerDialog("取消");
  expect(sent()).toBe(undefined);
  press("完成");
  answerDialog("确定");
  expect(sent()).toMatchObject(saved);
});

test("a program can't be saved until the changes of other phones have been loaded after a lost connection", () => {
  open({ time_period_type: 1, MON: OLD });
  session.outdated = true;
  press("完成");
  expect([toasts, sent()]).toEqual([["数据加载中"], undefined]);
  session.outdated = false;
  press("完成");
  expect(sent()).toMatchObject({ MON: OLD });
});

test("leaving a changed program opens the unsaved-changes prompt", () => {
  const { top, stack } = open({ time_period_type: 1, MON: "0800,1000,1,22" });
  press(/^08:00/);
  act(() => {
    (top().params as unknown as PeriodInputs).callBack(NOON);
    stack.pop();
  });
  press("返回");
  expect(top().name).not.toBe("below");
  answerDialog("保存");
  expect(sent()).toMatchObject({ MON: "1200,1330,0,20" });
});

test("with a gateway login a program is read-only, because it can't be saved", () => {
  const isFixed = () => screen.getByText("添加时段").closest("[inert]") !== null;
  const { unmount } = open();
  expect(isFixed()).toBe(false);
  unmount();
  flags.__login__ = false;
  open();
  expect(isFixed()).toBe(true);
});

test("a program has six periods at most, and is cleared if no days are selected", () => {
  const text = ["01", "02", "03", "04", "05", "06"].map((hour) => `${hour}00,${hour}30,1,22`).join(";");
  const names = ["SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"];
  open({ time_period_type: 1, ...Object.fromEntries(names.map((name) => [name, text])) });
  expect([slots().length, isTextShown("每天"), isTextShown("添加时段")]).toEqual([6, true, false]);
  press("移除 01:00 -- 01:30");
  press("确定");
  expect(isTextShown("添加时段")).toBe(true);
  press("选择");
  for (const day of ["周日", "周一", "周二", "周三", "周四", "周五", "周六"]) press(day);
  press("确定");
  press("完成");
  expect(sent()).toEqual({ time_period_type: 0, ...Object.fromEntries(names.map((name) => [name, ""])) });
});

test("a new period can only be saved if its end is later than its start", () => {
  const callBack = vi.fn();
  const { top } = openPage(ElecFloorHeatingTemControlPanelAddTimePage, { range: [16, 30], callBack });
  press("完成");
  expect([toasts, callBack.mock.calls]).toEqual([["结束时间必须大于开始时间"], []]);
  press(/^结束/);
  fireEvent.keyDown(screen.getByRole("spinbutton", { name: "分" }), { key: "ArrowUp" });
  fireEvent.click(screen.getByRole("switch", { name: "开关" }));
  press("完成");
  const midnight = { startHour: "00", startMin: "00", endHour: "00", endMin: "01" };
  expect(callBack.mock.calls).toEqual([[{ ...midnight, temperature: "20", switch: "0" }]]);
  expect(top().name).toBe("below");
});

test.each([
  ["35", "30"],
  ["5", "16"],
  ["21", "21"],
  ["", "16"],
])("a temperature of '%s' is changed to %s if 16 to 30 can be set", (temperature, offered) => {
  const callBack = vi.fn();
  openPage(ElecFloorHeatingTemControlPanelAddTimePage, { range: [16, 30], callBack, data: { ...NOON, temperature } });
  expect(screen.getByRole("spinbutton", { name: "温度" }).getAttribute("aria-valuetext")).toBe(`${offered}℃`);
  press("完成");
  expect(callBack).toHaveBeenCalledWith({ ...NOON, temperature: offered });
});
