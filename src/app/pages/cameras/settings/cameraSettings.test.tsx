// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import * as Ezviz from "#app/communication/cameras/EzvizModule";
import * as LeChange from "#app/communication/cameras/LeChange";
import { ezvizCameraMirror, ezvizCameraStatus, getCameraInfo } from "#app/communication/requests/CameraRequests";
import { updateDevice } from "#app/communication/requests/DeviceRequests";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { advanceTimers, answer, isTextShown, open, press, toasts } from "#app/testing/page";
import { CameraDeviceControlView } from "./CameraDeviceControlView";
import { EzvizDeviceControlView } from "./EzvizDeviceControlView";
import { LCAlarmPlansEditAndAddPages } from "./LCAlarmPlansEditAndAddPages";
import { ModifyLCAlarmPlanPages } from "./ModifyLCAlarmPlanPages";
import type { PlanInputs, RuleInputs } from "./openPlans";

vi.mock(import("#app/communication/cameras/EzvizModule"));
vi.mock(import("#app/communication/cameras/LeChange"));
vi.mock(import("#app/communication/requests/CameraRequests"));
vi.mock(import("#app/communication/requests/DeviceRequests"));
beforeEach(() => {
  vi.resetAllMocks();
  flags.__login__ = true;
});

const switches = () =>
  Object.fromEntries(
    screen
      .getAllByRole("switch")
      .map((each) => [each.getAttribute("aria-label"), each.getAttribute("aria-checked") === "true"]),
  );
const flip = (name: string) => fireEvent.click(screen.getByRole("switch", { name }));

const RULE = { enable: true, beginTime: "08:00:00", endTime: "18:00:00", period: "Monday" };

function settings(View: typeof CameraDeviceControlView, deviceKey: string, state: Fields = {}) {
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "edit", component: "edit" });
  const deviceData = { deviceKey, sn: deviceKey, stateInfo: JSON.stringify(state) };
  const props = { deviceData, navigator: stack } as unknown as SettingsViewProps & { deviceData: DeviceRecord };
  return { ...render(<View {...props} />), top: () => stack.routes().at(-1)! };
}

test("a LeChange camera: shows the supported settings and their state, and resets a switch after an error", () => {
  const { top } = settings(CameraDeviceControlView, "KRVLeChange7K0");
  answer(getCameraInfo, { ability: "WLAN,BreathingLight,AudioTalk" });
  answer(LeChange.getBreathingLightStatus, true);
  answer(LeChange.getFrameReverseStatus, false);
  answer(LeChange.getDeviceAlarmStatus, [{ ...RULE, enable: false }, RULE]);
  expect(switches()).toEqual({ 动检计划: false, 呼吸灯长亮: true, 摄像头画面翻转: false });
  expect([toasts, screen.queryByRole("status")]).toEqual([[], null]);

  const cases = [
    ["动检计划", LeChange.controlDeviceAlarmStatus, ["7K0", true, "0"]],
    ["呼吸灯长亮", LeChange.controlBreathingLightStatus, ["7K0", false]],
    ["摄像头画面翻转", LeChange.controlFrameReverseStatus, ["7K0", true, "0"]],
  ] as const;
  for (const [name, call, given] of cases) {
    const before = switches()[name];
    const change = () => {
      flip(name);
      if (name === "动检计划") answer(LeChange.getDeviceAlarmStatus, [RULE]);
    };
    change();
    expect([switches()[name], vi.mocked(call).mock.lastCall!.slice(0, -2)]).toEqual([!before, given]);
    answer(call, `${name}失败`);
    expect([switches()[name], toasts.at(-1)]).toEqual([before, `${name}失败`]);
    change();
    answer(call);
    expect(switches()[name]).toBe(!before);
  }

  press("动检提醒时间");
  // Another phone may have changed the plan.
  answer(LeChange.getDeviceAlarmStatus, [RULE]);
  expect(top().params).toMatchObject({ deviceId: "7K0", isTF1: false, alarmRules: [RULE] });
  act(() => (top().params as unknown as PlanInputs).successAction());
  answer(LeChange.getDeviceAlarmStatus, []);
  expect(switches()["动检计划"]).toBe(false);
});

test("doesn't show values as off that the camera can't report", () => {
  settings(CameraDeviceControlView, "KRVLeChange7K0");
  answer(getCameraInfo, { ability: "BreathingLight,AudioTalk" });
  answer(LeChange.getBreathingLightStatus, "设备离线");
  answer(LeChange.getFrameReverseStatus, "设备离线");
  answer(LeChange.getDeviceAlarmStatus, "设备离线");
  expect([screen.queryAllByRole("switch"), screen.getAllByText("离线").length]).toEqual([[], 3]);
});

test("switching on the alarm sends a default plan if the camera has none, but not if its plan is unknown", () => {
  const { top } = settings(CameraDeviceControlView, "KRVLeChangeTF");
  answer(getCameraInfo, "发生错误");
  answer(LeChange.getFrameReverseStatus, true);
  answer(LeChange.getDeviceAlarmStatus, "没有计划");
  expect([switches(), toasts]).toEqual([{ 动检计划: false, 摄像头画面翻转: true }, []]);
  expect(LeChange.getBreathingLightStatus).not.toHaveBeenCalled();

  flip("动检计划");
  expect(LeChange.modifyDeviceAlarmPlan).not.toHaveBeenCalled();
  answer(LeChange.controlDeviceAlarmStatus, "设备离线");
  press("动检提醒时间");
  answer(LeChange.getDeviceAlarmStatus, "仍然离线");
  expect([toasts, top().name]).toEqual([["设备离线", "仍然离线"], "edit"]);
  press("动检提醒时间");
  answer(LeChange.getDeviceAlarmStatus, []);
  expect(top().params).toMatchObject({ isTF1: true, alarmRules: [] });

  flip("动检计划");
  answer(LeChange.getDeviceAlarmStatus, []);
  const [, , plan] = vi.mocked(LeChange.modifyDeviceAlarmPlan).mock.lastCall!;
  expect(plan).toMatchObject([{ beginTime: "00:00:00", endTime: "23:59:00" }]);
  expect(LeChange.controlDeviceAlarmStatus).toHaveBeenCalledOnce();
  answer(LeChange.modifyDeviceAlarmPlan, "设备离线");
  answer(LeChange.getDeviceAlarmStatus, []);
  flip("动检计划");
  answer(LeChange.getDeviceAlarmStatus, [RULE]);
  expect(vi.mocked(LeChange.controlDeviceAlarmStatus).mock.calls.length, "another phone has added a plan").toBe(2);
  answer(LeChange.controlDeviceAlarmStatus);
  answer(LeChange.getDeviceAlarmStatus, [{ ...plan[0], enable: true }]);
  expect(switches()["动检计划"]).toBe(true);

  flip("动检计划");
  answer(LeChange.controlDeviceAlarmStatus);
  flip("动检计划");
  answer(LeChange.getDeviceAlarmStatus, []);
  expect(vi.mocked(LeChange.modifyDeviceAlarmPlan).mock.calls.length, "another phone has deleted the plan").toBe(2);
});

test("edits a copy of the plan, asks whether to save it, and keeps it if the camera rejects it", () => {
  const successAction = vi.fn();
  const once = { enable: true, beginTime: "2026-01-01 08:00:00", endTime: "2026-01-01 09:00:00", period: "once" };
  const params = { deviceId: "7K0", alarmRules: [RULE, once], isTF1: false, successAction };
  const { top, stack } = open(ModifyLCAlarmPlanPages, params);
  const slots = () => [...document.querySelectorAll(".slot b")].map(({ textContent }) => textContent);
  expect(slots()).toEqual(["08:00  ~  18:00", "08:00  ~  09:00"]);

  press("添加");
  act(() => {
    (top().params as unknown as RuleInputs).getAlarm({ ...RULE, beginTime: "20:00:00", endTime: "06:00:00" });
    stack.pop();
  });
  press("移除 08:00 ~ 18:00");
  press("确定");
  expect(slots()).toEqual(["08:00  ~  09:00", "20:00  ~  06:00"]);

  press("返回");
  expect(isTextShown("您将要退出此 (动检配置) 页面，是否保存对此页面的修改？")).toBe(true);
  fireEvent.click(screen.getAllByRole("button", { name: "保存" }).at(-1)!);
  answer(LeChange.getDeviceAlarmStatus, params.alarmRules);
  answer(LeChange.modifyDeviceAlarmPlan, "设备离线");
  expect([toasts, top().name, slots().length]).toEqual([["设备离线"], "page", 2]);
  press("保存");
  answer(LeChange.getDeviceAlarmStatus, params.alarmRules);
  const [deviceId, channel, rules] = vi.mocked(LeChange.modifyDeviceAlarmPlan).mock.lastCall!;
  expect([deviceId, channel, rules.map(({ period }) => period)]).toEqual(["7K0", "0", ["once", "Monday"]]);
  answer(LeChange.modifyDeviceAlarmPlan);
  expect([successAction.mock.calls.length, top().name]).toEqual([1, "below"]);
});

test("a new rule applies all day and every day, until the user selects days", () => {
  const getAlarm = vi.fn();
  const { top } = open(LCAlarmPlansEditAndAddPages, { isTF1: false, getAlarm });
  press(/^重复周期/);
  press("自定义");
  for (const day of ["周一", "周日"]) press(day);
  press("确定");
  press("每个工作日");
  press("自定义");
  press("周日");
  press("确定");
  press("保存");
  const period = "Sunday,Monday,Tuesday,Wednesday,Thursday,Friday";
  const kept = { enable: true, beginTime: "00:00:00", endTime: "00:00:00", period, timestamp: expect.any(Number) };
  expect([getAlarm.mock.calls, top().name]).toEqual([[[kept]], "below"]);
});

const ezviz = (card: Fields) => {
  const view = settings(EzvizDeviceControlView, "EscrowEzvizE9");
  answer(getCameraInfo, { deviceSerial: "E9" });
  answer(Ezviz.getActionTestState, true);
  answer(ezvizCameraStatus, card);
  return view;
};

test("an EZVIZ camera returns the new state after toggling the alarm; notification settings are saved in the cloud", () => {
  ezviz({ diskNum: 1, diskState: "1---------------" });
  expect([switches(), isTextShown("SD卡格式化")]).toEqual([
    { 动态检测提醒: true, 设备推送总开关: true, 撤防推送: true },
    false,
  ]);
  for (const [replies, isOn, told] of [
    [["网络请求失败"], true, "网络请求失败"],
    [[true, true], true, "设置失败"],
    [[false], false, "设置成功"],
    // Another phone has switched it on.
    [[false, true], true, "设置成功"],
  ] as const) {
    flip("动态检测提醒");
    for (const reply of replies) answer(Ezviz.controlDeviceAlarmStatus, reply);
    expect([switches()["动态检测提醒"], toasts.at(-1)]).toEqual([isOn, told]);
  }
  flip("设备推送总开关");
  expect(switches()).toMatchObject({ 设备推送总开关: false, 撤防推送: false });
  answer(updateDevice, "发生错误");
  expect(switches()).toMatchObject({ 设备推送总开关: true, 撤防推送: true });

  press("摄像头画面翻转");
  act(() => vi.mocked(ezvizCameraMirror).mock.lastCall![3]({ code: "10002", msg: "accessToken过期" }));
  expect([toasts.at(-1), screen.queryByRole("status")]).toEqual(["accessToken过期", null]);
});

test.each([
  ["until it is ready", "SD卡初始化成功！"],
  ["for five minutes", "大概需要4~5分钟，请耐心等待！"],
  ["while its settings are open", "大概需要4~5分钟，请耐心等待！"],
])("polls the state of a card that is being formatted %s", (how, told) => {
  vi.useFakeTimers();
  const { unmount } = ezviz({ diskNum: 1, diskState: "0---------------" });
  const asked = () => vi.mocked(ezvizCameraStatus).mock.calls.length;
  press("SD卡格式化");
  press("确定");
  answer(Ezviz.formatStorage, "");
  expect([toasts, isTextShown("格式化中")]).toEqual([["SD卡初始化失败！"], false]);
  press("SD卡格式化");
  press("确定");
  answer(Ezviz.formatStorage);
  advanceTimers(10_000);
  answer(ezvizCameraStatus, { diskNum: 1, diskState: "3---------------" });
  expect([asked(), isTextShown("格式化中")]).toEqual([2, true]);

  if (how === "until it is ready") {
    advanceTimers(10_000);
    answer(ezvizCameraStatus, { diskNum: 1, diskState: "0---------------" });
  } else if (how === "for five minutes") advanceTimers(290_000);
  else unmount();
  expect([isTextShown("格式化中"), toasts.at(-1)]).toEqual([false, told]);
  const before = asked();
  advanceTimers(60_000);
  expect(asked()).toBe(before);
});
