// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, Fields } from "#app/base/records";
import { gasAlarmObj, smokeAlarmObj, sosAlarmObj, waterAlarmObj } from "#app/catalogue/kinds/alarms";
import { endSession } from "#app/model/session";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { advanceTimers, isTextShown, press, toasts } from "#app/testing/page";
import { SmokeAlarmControlPage, SOSAlarmControlPage, WaterAlarmControlPage } from "./alarmPages";
import { GasAlarmControlPage } from "./GasAlarmControlPage";

const { publishWithResult, publish, broker } = vi.hoisted(() => ({
  publishWithResult: vi.fn(),
  publish: vi.fn(),
  broker: { client: { connected: true } },
}));
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult, publish }));
vi.mock(import("#app/communication/sync/broker"), () => ({ client: broker.client as never }));
beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  broker.client.connected = true;
  endSession();
});

const KINDS = {
  smoke: [SmokeAlarmControlPage, smokeAlarmObj],
  water: [WaterAlarmControlPage, waterAlarmObj],
  sos: [SOSAlarmControlPage, sosAlarmObj],
  gas: [GasAlarmControlPage, gasAlarmObj],
} as const satisfies Record<string, [(props: ControlViewProps<DeviceRecord>) => unknown, AttachInfo]>;

function view(kind: keyof typeof KINDS, state?: Fields, overrides: Partial<ControlViewProps> = {}) {
  const [Page, attachInfo] = KINDS[kind];
  const stateInfo = state && JSON.stringify({ function: state });
  const data: DeviceRecord = { deviceKey: "D", gatewayDeviceKey: "TOPIC", stateInfo, attachInfo };
  return <Page {...({ data, ...overrides } as ControlViewProps<DeviceRecord>)} />;
}

const titles = () => screen.getAllByRole("heading").map(({ parentElement }) => parentElement!.textContent);
const sent = () => publishWithResult.mock.calls.map(([, , , command]) => command);

test.each<[keyof typeof KINDS, state: Fields | undefined, title: string, alarm: string, battery: string]>([
  ["smoke", undefined, "设备正常", "正常", "正常"],
  ["smoke", { fault: true }, "设备异常有故障", "正常", "正常"],
  ["smoke", { low_battery: 1, trig: 0 }, "设备异常低电通知", "正常", "异常"],
  ["smoke", { trig: true, anti_tamper: true }, "设备异常烟雾告警", "异常", "正常"],
  ["water", undefined, "设备正常", "正常", "0V正常"],
  ["water", { water_logging: true, low_battery: true, voltage: 2987, battary: 3100 }, "水浸报警", "异常", "2.987V异常"],
  ["water", { low_battery: true, battary: "3100" }, "电量过低", "正常", "3.1V异常"],
  ["sos", { sos: true, voltage: 3000 }, "紧急告警", "异常", "3V正常"],
  ["sos", { battary: 3100 }, "设备正常", "正常", "0V正常"],
])("%s alarm with state %j shows %s, alarm state %s and battery state %s", (kind, state, title, alarm, battery) => {
  render(view(kind, state));
  const rows = [...document.querySelectorAll(".row")].map(({ textContent }) => textContent);
  expect([titles(), rows]).toEqual([[title], [`告警状态${alarm}`, `电量状态${battery}`, "设备日志"]]);
});

test.each<[state: Fields, title: string, headline: string]>([
  [{}, "离线设备正常", "离线"],
  [{ water_logging: true }, "水浸报警离线", "水浸报警"],
])(
  "an offline device shows that it is offline as its headline, unless it reported an alarm: %j",
  (state, title, headline) => {
    const stateInfo = JSON.stringify({ function: state });
    const data: DeviceRecord = { deviceKey: "D", stateInfo, attachInfo: waterAlarmObj, offlineState: true };
    render(view("water", {}, { data }));
    expect([titles(), screen.getByRole("heading").textContent]).toEqual([[title], headline]);
  },
);

test("the icon for the signal strength depends on the reported RSSI", () => {
  const { rerender } = render(view("smoke"));
  const words = [-59, -61, -84, -85, -100].map((rssi) => {
    rerender(view("smoke", { rssi }));
    return screen.getByRole("img").getAttribute("aria-label");
  });
  expect(words).toEqual(["高", "中", "中", "低", "低"].map((word) => `信号强度 ${word}`));
});

test("the row for the log closes the view and opens the messages of this device", () => {
  const [cancelCallback, push] = [vi.fn(), vi.fn()];
  render(view("gas", {}, { cancelCallback, navigator: { push } as never }));
  press("设备日志");
  expect(cancelCallback).toHaveBeenCalledBefore(push);
  expect(push.mock.lastCall![0]).toMatchObject({
    name: "消息中心",
    component: "MessageCenter",
    params: { deviceKey: "D", isHideClearBtn: true },
  });
});

const gauge = () => screen.getByRole("button", { name: /ppm/ });
const finger = (type: "pointerDown" | "pointerUp" | "pointerCancel") => {
  gauge().setPointerCapture = () => {};
  fireEvent[type](gauge(), { pointerId: 1, button: 0 });
};

test.each<[state: Fields, title: string, disc: string, ring: string, refusal?: string]>([
  [{}, "无泄漏", "#71BD1F", "#4A7715"],
  [{ alarm: 1, density: "12" }, "轻度泄漏", "#EDAB02", "#F5D7A5"],
  [{ alarm: "critical" }, "重度泄漏", "#F68383", "#8F2222"],
  [{ alarm: "7" }, "设备异常", "#F68383", "#8F2222"],
  [{ sen_status: "err" }, "设备异常", "#F68383", "#4A7715", "设备存在异常"],
  [{ sen_status: "init" }, "设备初始化", "#71BD1F", "#4A7715", "设备初始化中，请稍候"],
  // A leak is shown whatever state the sensor reports.
  [{ sen_status: "err", alarm: "mild" }, "轻度泄漏", "#F68383", "#F5D7A5", "设备存在异常"],
  [{ sen_status: "init", alarm: "2" }, "重度泄漏", "#F68383", "#8F2222", "设备初始化中，请稍候"],
])("gas alarm with state %j shows %s", (state, title, disc, ring, refusal) => {
  render(view("gas", state));
  const { style } = gauge();
  expect([
    screen.getAllByRole("heading")[0]!.textContent,
    style.getPropertyValue("--disc"),
    style.getPropertyValue("--ring"),
  ]).toEqual([title, disc, ring]);
  finger("pointerDown");
  advanceTimers(4000);
  expect([toasts, sent()]).toEqual(refusal ? [[refusal], []] : [[], [{ sensor_check: "start" }]]);
});

test("a long press of four seconds starts the sensor's self-test once", () => {
  render(view("gas", {}));
  for (const end of ["pointerUp", "pointerCancel"] as const) {
    finger("pointerDown");
    advanceTimers(3900);
    finger(end);
    advanceTimers(1000);
  }
  expect(sent()).toEqual([]);
  finger("pointerDown");
  advanceTimers(4000);
  const isFull = () => gauge().style.getPropertyValue("--held") === "1";
  expect([sent().length, isFull()]).toEqual([1, true]);
  advanceTimers(9000);
  finger("pointerUp");
  expect([sent().length, isFull()]).toEqual([1, false]);
});

test("the view requests the complete state on mount, and not again", () => {
  const { rerender } = render(view("gas", {}));
  rerender(view("gas", { density: 5 }));
  expect(publish.mock.calls).toEqual([["TOPIC", "D", "read", { action: "function" }]]);
});

const SENT = "机械手控制下发成功";

test.each<[status: string | undefined, title: string, command: string | undefined, told: string]>([
  ["on", "机械手开启", "off", SENT],
  ["off", "机械手关闭", "on", SENT],
  ["err", "机械手故障", "on", SENT],
  ["stuck", "机械手离线", "on", SENT],
  [undefined, "机械手未连接", undefined, "设备未连接"],
])("a tap on an arm that reports %s (%s) sends %s", (robot_status, title, command, toast) => {
  render(view("gas", { robot_status }));
  press(title);
  expect([toasts, sent()]).toEqual([[toast], command ? [{ robot_status: command }] : []]);
});

test("during a leak opening the valve needs a confirmation, and closing it can be repeated while a command is pending", () => {
  const { rerender } = render(view("gas", { alarm: "mild", robot_status: "off" }));
  press("机械手关闭");
  press("取消");
  press("机械手关闭");
  expect([sent(), isTextShown("轻度泄漏 确定打开设备吗？")]).toEqual([[], true]);
  press("确定");
  press("机械手关闭");
  expect(isTextShown("轻度泄漏 确定打开设备吗？")).toBe(false);
  act(() => publishWithResult.mock.lastCall![4]());
  rerender(view("gas", { alarm: "mild", robot_status: "on" }));
  advanceTimers(500);
  press("机械手开启");
  press("机械手开启");
  expect(sent()).toEqual([{ robot_status: "on" }, { robot_status: "off" }, { robot_status: "off" }]);
});

test("a second tap just after the valve has closed doesn't open it again", () => {
  const { rerender } = render(view("gas", { robot_status: "on" }));
  press("机械手开启");
  publishWithResult.mock.lastCall![4]();
  rerender(view("gas", { robot_status: "off" }));
  advanceTimers(200);
  press("机械手关闭");
  expect(sent()).toEqual([{ robot_status: "off" }]);
  advanceTimers(500);
  press("机械手关闭");
  expect(sent()).toEqual([{ robot_status: "off" }, { robot_status: "on" }]);
});

test("a valve command that can't be sent shows no success toast, and the timeout is 20 s", () => {
  broker.client.connected = false;
  render(view("gas", { robot_status: "off" }));
  press("机械手关闭");
  const [, , , , , fail, limit] = publishWithResult.mock.lastCall!;
  act(() => fail("超时，请重试"));
  expect([toasts, limit]).toEqual([["超时，请重试"], 20_000]);
});
