// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import type { ComponentType } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import {
  publishToConfigWithResult,
  publishToFunctionAndConfigWithResult,
  publishWithResult,
} from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { changeState } from "#app/model/stateInfo";
import { ScreenStack } from "#app/navigation/stack";
import { ChoiceDeviceView } from "#app/pages/device/choice/ChoiceDeviceView";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, isTextShown, open, press, toasts } from "#app/testing/page";
import { BodyInfrared } from "./BodyInfrared";
import { BodyInfraredMEXUDORConfig } from "./BodyInfraredMEXUDORConfig";
import { BodyInfraredSensorConfig } from "./BodyInfraredSensorConfig";

vi.mock(import("#app/communication/command/Mqtt"));

const { TYPE_BODYINFRARED: PLAIN, TYPE_BODYINFRAREDALARM: ALARM, TYPE_BODYINFRARED_MICRO: MICRO } = DeviceType;
const FOLLOWER = DeviceType.TYPE_BODYINFRARED_MEXUDOR;

const lamp = (deviceKey: string, gatewayDeviceKey: string, overrides: Partial<DeviceRecord> = {}) => {
  const attachInfo = { isSupportSingleLamp: true, ...overrides.attachInfo } as DeviceRecord["attachInfo"];
  const record = { deviceKey, alias: deviceKey, gatewayDeviceKey, channel: "plc", roomId: 1, ...overrides, attachInfo };
  AppData.deviceMap.set(deviceKey, record);
  return record;
};

beforeEach(() => {
  logInToEmptyHome();
  vi.clearAllMocks();
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  lamp("lamp", "g");
});

function openSettings(View: ComponentType<never>, deviceType: string, state: Fields, configuration: Fields = {}) {
  const stateInfo = JSON.stringify({ function: state, configuration });
  const sensor: DeviceRecord = { deviceKey: "s", gatewayDeviceKey: "g", alias: "own", deviceType, stateInfo };
  AppData.deviceMap.set("s", sensor);
  const stack = new ScreenStack(() => undefined);
  const leave = vi.fn();
  const changed = vi.fn();
  const Any = View as ComponentType<Fields>;
  const page = () => (
    <FakeEditPage leave={leave} changed={changed}>
      <Any navigator={stack} deviceData={sensor} />
    </FakeEditPage>
  );
  const { rerender } = render(page());
  return {
    leave,
    changed,
    /** Changes the reported state of the sensor, and renders its page again. */
    report(change: Parameters<typeof changeState>[1]) {
      changeState(sensor, change);
      rerender(page());
    },
    choose: () => open(ChoiceDeviceView, stack.routes().at(-1)!.params),
  };
}

const written = (request: (...inputs: never[]) => void) =>
  vi
    .mocked(request as typeof publishToFunctionAndConfigWithResult)
    .mock.calls.filter(([, , cmd]) => cmd === "write")
    .map(([, , , ...inputs]) => inputs.filter((input) => typeof input === "object"))
    // As it is sent: without `undefined` fields.
    .map((inputs) => JSON.parse(JSON.stringify(inputs)));
const save = () => {
  press("保存");
  const requests = { publishWithResult, publishToConfigWithResult, publishToFunctionAndConfigWithResult };
  return Object.fromEntries(
    Object.entries(requests).flatMap(([name, request]) => {
      const last = written(request).at(-1);
      return last ? [[name, last]] : [];
    }),
  );
};
/** Types the entries into the fields of the open dialog one after another, and confirms each. */
const confirm = (...entries: string[]) => {
  for (const entry of entries) {
    const texts = entry.split("|");
    for (const [index, field] of screen.getAllByRole("textbox").entries())
      fireEvent.change(field, { target: { value: texts[index] } });
    press("确定");
  }
};

const levels = { light_open_threshold: 30, light_close_threshold: 60 };
const people = { report_people_frequency: 40, report_people_step: 0 };
const configlist = [{ channel: 1, slave_deviceKey: "lamp", slave_channel: 1 }];
const noLight = { report_illumination_frequency: 0, report_illumination_step: 0 };

test.each<[what: string, type: string, state: Fields, configuration: Fields, sent: Fields]>([
  [
    "a sensor that reports to the home doesn't write its lamps",
    PLAIN,
    { model: "platform", delay_time: 30, body_induction_sensitivity: "low", ...levels },
    { configlist },
    { publishWithResult: [{ model: "platform", delay_time: 30, ...levels }] },
  ],
  [
    "a microwave sensor also writes its sensitivity",
    MICRO,
    { model: "noreport", delay_time: 30, body_induction_sensitivity: "low", ...levels },
    {},
    { publishWithResult: [{ model: "noreport", delay_time: 30, body_induction_sensitivity: "low", ...levels }] },
  ],
  [
    "an alarm sensor writes all settings as its configuration",
    ALARM,
    { delay_time: 10 },
    { report: "gateway", delay_time: 30, configlist, ...people, ...levels },
    { publishToConfigWithResult: [{ report: "gateway", delay_time: 30, ...people, ...noLight }] },
  ],
  [
    "an alarm sensor that switches lamps also writes these",
    ALARM,
    {},
    { report: "device", delay_time: 30, configlist, ...people, ...levels },
    { publishToConfigWithResult: [{ report: "device", delay_time: 30, configlist, ...people, ...levels }] },
  ],
])("%s", (_, type, state, configuration, sent) => {
  const { leave } = openSettings(BodyInfrared, type, state, configuration);
  expect(save()).toEqual(sent);
  answer(type === ALARM ? publishToConfigWithResult : publishWithResult);
  expect(leave).toHaveBeenCalledOnce();
});

test("the mode of a sensor that has reported none is only written after its reply", () => {
  openSettings(BodyInfrared, ALARM, {});
  expect(screen.queryByRole("button", { pressed: true })).toBeNull();
  const standards = { delay_time: 10, report_people_frequency: 120, report_people_step: 1, ...noLight };
  expect(save()).toEqual({ publishToConfigWithResult: [standards] });
  answer(publishToConfigWithResult, "超时，请重试");
  answer(publishToFunctionAndConfigWithResult);
  expect(save()).toEqual({ publishToConfigWithResult: [{ report: "noreport", ...standards }] });
});

test("late reports only change settings that the user hasn't changed", () => {
  const { report } = openSettings(BodyInfrared, PLAIN, { model: "platform", delay_time: 30, people: false, ...levels });
  press(/^上报间隔/);
  press("2分钟");
  press("确定");
  report(({ function: state }) => Object.assign(state, { delay_time: 50, light_open_threshold: 20, people: true }));
  expect([isTextShown("2分 0秒"), isTextShown("有人")]).toEqual([true, true]);
  const settings = { model: "platform", delay_time: 120, light_open_threshold: 20, light_close_threshold: 60 };
  expect(save()).toEqual({ publishWithResult: [settings] });
});

test("lamps on the sensor's gateway can be selected, and the page stays open until both writes have succeeded", () => {
  const channel = (vdeviceId: string, deviceInfo: DeviceRecord) => {
    const { attachInfo } = lamp("any", "");
    const masterDeviceKey = deviceInfo.deviceKey;
    const record = { vdeviceId, alias: vdeviceId, masterDeviceKey, channel: "2", roomId: "1", deviceInfo, attachInfo };
    AppData.vDeviceMap.set(vdeviceId, record as VdeviceRecord);
  };
  lamp("far", "other");
  const master = lamp("master", "g", { attachInfo: { hasVdevice: true } as DeviceRecord["attachInfo"] });
  channel("second", master);
  const gateway = { deviceKey: "g" };
  AppData.gatewayMap.set("g", gateway);
  channel("of the gateway", gateway);

  const { choose, leave } = openSettings(
    BodyInfrared,
    PLAIN,
    { model: "platform" },
    // A deleted lamp doesn't count.
    { configlist: [{ channel: 1, slave_deviceKey: "gone", slave_channel: 1 }] },
  );
  press("设备联动");
  expect([save(), toasts]).toEqual([{}, ["未配置联动设备"]]);
  press("选择联动设备");
  choose();
  const rows = [...document.querySelectorAll(".longlist .row")].map((row) => row.textContent);
  expect(rows).toEqual(["lamp", "second", "of the gateway"]);
  press("second");
  press("lamp");
  press("完成");

  save();
  expect(written(publishToConfigWithResult)).toEqual([]);
  answer(publishWithResult);
  const chosen = [{ channel: 1, slave_deviceKey: "master", slave_channel: 2 }, ...configlist];
  expect([written(publishToConfigWithResult), leave.mock.calls]).toEqual([[[{ configlist: chosen }]], []]);
  answer(publishToConfigWithResult, "网关忙，请稍后重试");
  expect([toasts.at(-1), leave.mock.calls]).toEqual(["网关忙，请稍后重试", []]);
  save();
  answer(publishWithResult);
  answer(publishToConfigWithResult);
  expect(leave).toHaveBeenCalledOnce();
});

const TEN = "时间范围：10秒至1000分钟";
const FIVE = "时间范围：5秒至1000分钟";

test.each<[row: string, tries: string[], faults: string[], time: string, saved: Fields]>([
  ["上报间隔", ["|9", "1000|1", "|10"], [TEN, TEN], "0分 10秒", { report_people_frequency: 10 }],
  ["滑差时间", ["|4", "|5"], [FIVE], "0分 5秒", { delay_time: 5 }],
  ["滑差时间", ["1|75"], [], "2分 15秒", { delay_time: 135 }],
])("%s rejects a time outside its range", (row, tries, errors, time, saved) => {
  openSettings(BodyInfrared, ALARM, {}, { report: "alarm", delay_time: 30 });
  press(new RegExp(`^${row}`));
  confirm(...tries);
  expect([toasts, isTextShown(time)]).toEqual([errors, true]);
  expect(save()).toMatchObject({ publishToConfigWithResult: [saved] });
});

test.each([
  [PLAIN, { light: 42.7 }, 42],
  [ALARM, { illumination: 4 }, 0],
  [ALARM, { illumination: 450 }, 100],
  [ALARM, { illumination: 451 }, 90],
])(
  "sensor %s with %o shows a brightness of %i%%, and accepts only ascending levels for its lamps",
  (type, state, percent) => {
    openSettings(BodyInfrared, type, { model: "control", ...state }, { report: "device", configlist });
    press(/^亮度设定/);
    expect(isTextShown(`当前亮度${percent}%`)).toBe(true);
    confirm("50|50", "100|101", "x|9", "|100");
    expect(toasts).toEqual(Array(3).fill("输入阈值范围有误"));
    expect(isTextShown("0%")).toBe(true);
  },
);

test("a presence sensor accepts valid gains and times, and 0 for no reports", () => {
  const { leave } = openSettings(BodyInfraredSensorConfig, "", {}, { infrared_gain: 1.7, power_on_wait_time: 70 });
  const ask = (row: RegExp, ...entries: string[]) => {
    press(row);
    confirm(...entries);
    expect(screen.queryByRole("alertdialog")).toBeNull();
    return toasts.splice(0).length;
  };
  expect(ask(/^红外传感器灵敏度/, "0", "0.0", "0.05", ".5", "5.", "1.25", "10", "9.9")).toBe(7);
  expect(ask(/^上报间隔/, "9", "65536", "10s", "0.5")).toBe(3);
  expect(ask(/^传感器滑差时间/, "4", "5s", "0", "5")).toBe(3);
  const settings = { infrared_gain: 9.9, microwave_gain: 0, report_people_frequency: 0, power_on_wait_time: 70 };
  expect(save()).toEqual({ publishToFunctionAndConfigWithResult: [{ delay_time: 5 }, settings] });
  answer(publishToFunctionAndConfigWithResult, "网关忙，请稍后重试");
  expect([toasts, leave.mock.calls]).toEqual([["保存失败"], []]);
});

test("a sensor can follow another one of its kind, and keeps its master if it doesn't reply", () => {
  const sensor = (deviceKey: string, deviceType: string, gatewayDeviceKey = "g") =>
    AppData.deviceMap.set(deviceKey, { deviceKey, alias: deviceKey, deviceType, gatewayDeviceKey });
  for (const key of ["a", "b"]) sensor(key, FOLLOWER);
  sensor("far", FOLLOWER, "other");
  sensor("lamp", DeviceType.TYPE_SWITCH_CONTROL);
  const reported = { masterDevice: "a", report_people_frequency: 5, report_people_step: 2, power_on_wait_time: 90 };
  const { choose, report } = openSettings(BodyInfraredMEXUDORConfig, FOLLOWER, {}, reported);
  answer(publishToConfigWithResult, "超时，请重试");
  expect(save()).toEqual({ publishToConfigWithResult: [reported] });
  answer(publishToConfigWithResult, "超时，请重试");

  press(/^有无人上报步长/);
  press(/^主设备DK/);
  choose();
  const rows = () => [...document.querySelectorAll(".longlist .row")];
  expect(rows().map((row) => [row.textContent, row.getAttribute("aria-pressed")])).toEqual([
    ["a", "true"],
    ["b", "false"],
    ["own", "false"],
  ]);
  press("b");
  press("b");
  press("完成");
  report(({ configuration }) => Object.assign(configuration, { masterDevice: "own" }));
  expect(save()).toEqual({ publishToConfigWithResult: [{ ...reported, masterDevice: "b", report_people_step: 0 }] });
});

test("no master is written for a sensor that has reported none", () => {
  openSettings(BodyInfraredMEXUDORConfig, FOLLOWER, {});
  const standards = { report_people_frequency: 60, report_people_step: 0, power_on_wait_time: 180 };
  expect(save()).toEqual({ publishToConfigWithResult: [standards] });
});

test("reports of a sensor don't need the unsaved-changes prompt, changes by the user do", () => {
  const { report, changed } = openSettings(BodyInfraredSensorConfig, "", {});
  report(({ configuration }) => {
    configuration["infrared_gain"] = 3;
  });
  expect(changed).not.toHaveBeenCalled();
  press(/^上报间隔/);
  confirm("30");
  expect(changed).toHaveBeenCalled();
});

test.each<[string, ComponentType<never>, string]>([
  ["上报平台", BodyInfrared, PLAIN],
  ["上报间隔", BodyInfraredSensorConfig, ""],
  ["有无人上报步长", BodyInfraredMEXUDORConfig, FOLLOWER],
])("'%s' can only be changed with a cloud login", (row, View, deviceType) => {
  const isFixed = () => screen.getByText(row).closest("[inert]") !== null;
  openSettings(View, deviceType, {});
  expect(isFixed()).toBe(false);
  cleanup();
  flags.__login__ = false;
  openSettings(View, deviceType, {});
  expect(isFixed()).toBe(true);
});
