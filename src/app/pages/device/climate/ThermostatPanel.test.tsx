// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { convertSnToType } from "#app/base/DeviceType";
import type { DeviceRecord, Fields } from "#app/base/records";
import { addAttachInfo } from "#app/catalogue/DataConvertCenter";
import { AppData } from "#app/model/AppData";
import { endSession } from "#app/model/session";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { advanceTimers, isSwitchOn, press, pressedButtons, readingValues, toasts } from "#app/testing/page";
import { ThermostatPanel } from "./ThermostatPanel";

const { publishWithResult } = vi.hoisted(() => ({ publishWithResult: vi.fn() }));
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult }));
beforeEach(() => {
  vi.clearAllMocks();
  // Clears the pending commands of the previous test.
  endSession();
});

const SN = {
  classic: "31712010001",
  new: "31712010007",
  B: "31712010016",
  coil: "31711060001",
  antiSweat: "31712010003",
  floor: "31713060003",
};
type Kind = keyof typeof SN;

function view(kind: Kind, state: Fields | string, overrides: Partial<ControlViewProps> = {}) {
  const stateInfo = typeof state === "string" ? state : JSON.stringify({ function: state });
  const data: DeviceRecord = { deviceKey: "D", gatewayDeviceKey: "G", sn: SN[kind], stateInfo };
  data.deviceType = convertSnToType(data.sn!);
  addAttachInfo(data);
  return <ThermostatPanel {...({ data, ...overrides } as unknown as ControlViewProps<never>)} />;
}
const sent = () => publishWithResult.mock.calls.map(([, , , command]) => command);
const answer = (failure?: string) =>
  act(() => {
    const [, , , , ok, fail] = publishWithResult.mock.lastCall!;
    if (failure) fail(failure);
    else ok();
  });

/** Taps a button, then a choice in its bottom sheet if there is one. */
function tap(name: string, choice?: string): void {
  press(name);
  if (choice) press(choice);
}

const ON = { power_on: true, temperature: 24, current_temp: 21, model: "cold", rev_speed: "auto", lock_panel: false };
const HIGHEST = "已经是最高温度";
const LOWEST = "已经是最低温度";

test.each<[Kind, state: Fields | string, shown: string]>([
  ["classic", ON, "21℃ 制冷 自动 24℃"],
  ["classic", { temperature: 40, current_temp: 0, model: "", rev_speed: "" }, "25℃ 制冷 中速 25℃"],
  ["classic", "no state", "25℃ 制冷 自动 35℃"],
  ["new", { ...ON, temperature: 26.5, humidness: 0, model: "heart" }, "21℃ 30%RH 制热 自动 26.5℃"],
  ["B", { ...ON, temperature: 3, humidness: 48, model: "other" }, "21℃ 48%RH  自动 25℃"],
  ["antiSweat", { ...ON, humidness: 48 }, "21℃ 48%RH 制冷 24℃"],
  ["floor", { ...ON, humidness: 48 }, "21℃ 48%RH 24℃"],
])("%s thermostat with state %j shows %s", (kind, state, text) => {
  render(view(kind, state));
  expect(readingValues().join(" ")).toBe(text);
});

test.each<[Kind, state: Fields, button: string, choice: string | undefined, command: Fields | string]>([
  ["classic", { temperature: 35 }, "上升", undefined, HIGHEST],
  ["classic", { temperature: 5 }, "下降", undefined, LOWEST],
  ["classic", { power_on: false }, "上升", undefined, { temperature: 25, power_on: true }],
  ["classic", { temperature: 40 }, "上升", undefined, { temperature: 26 }],
  ["classic", { temperature: 40 }, "模式", "制热", { temperature: 40, model: "heat" }],
  ["classic", { temperature: 40 }, "开关", undefined, { temperature: 25, power_on: false }],
  ["classic", { power_on: false }, "未锁定", undefined, { power_on: false, lock_panel: true }],
  ["classic", { power_on: false }, "风速", "高速", { power_on: true, rev_speed: "high" }],
  ["classic", {}, "模式", "通风", { model: "fan" }],
  ["new", { temperature: 29.5 }, "上升", undefined, { temperature: 30 }],
  ["new", { temperature: 30 }, "上升", undefined, HIGHEST],
  ["new", { temperature: 32 }, "上升", undefined, { temperature: 32 }],
  ["new", { temperature: 32 }, "下降", undefined, { temperature: 31.5 }],
  ["new", {}, "模式", "通风", { model: "fan", rev_speed: "low" }],
  ["B", { temperature: 16 }, "下降", undefined, LOWEST],
  ["B", { temperature: 10 }, "下降", undefined, { temperature: 10 }],
  ["antiSweat", { model: "heat" }, "上升", undefined, HIGHEST],
  ["antiSweat", { temperature: 23 }, "下降", undefined, LOWEST],
  ["antiSweat", { temperature: 26 }, "模式", "制热", { temperature: 23, model: "heat" }],
  ["antiSweat", { temperature: 26 }, "模式", "制冷", { temperature: 26 }],
  ["floor", { temperature: 35 }, "上升", undefined, HIGHEST],
  ["floor", {}, "未锁定", undefined, { lock_panel: true }],
])("%s thermostat with state %j: button %s and choice %s result in %j", (kind, state, button, choice, command) => {
  render(view(kind, { ...ON, ...state }));
  tap(button, choice);
  expect(toasts).toEqual(typeof command === "string" ? [command] : []);
  const { current_temp: _room, rev_speed, ...rest } = { ...ON, ...state, ...(command as Fields) };
  const whole = kind === "antiSweat" ? rest : { ...rest, rev_speed };
  expect(sent()).toEqual(typeof command === "string" ? [] : [whole]);
});

test("the bottom sheet for the mode marks the mode that the panel shows", () => {
  render(view("classic", { ...ON, model: "heart" }));
  press("模式");
  expect(pressedButtons()).toEqual(["制热"]);
});

test("commands to a floor-heating panel contain only the fields that it supports", () => {
  const { model: _model, rev_speed: _speed, ...state } = ON;
  render(view("floor", { ...state, power_on: false, temperature: 34.5 }));
  tap("上升");
  tap("开关");
  expect(sent()).toEqual([
    { power_on: true, temperature: 35, lock_panel: false },
    { power_on: true, temperature: 34.5, lock_panel: false },
  ]);
});

test("a new thermostat offers no automatic fan speed in ventilation mode", () => {
  render(view("new", { ...ON, model: "fan" }));
  press("风速");
  expect(screen.queryByRole("button", { name: "自动" })).toBeNull();
});

test.each<[then: string[], second: Fields[]]>([
  [[], [{ ...ON, model: "auxi" }]],
  [["模式", "制冷"], []],
  [["开关"], []],
  // Selecting electric heating again restarts the delay.
  [["开关", "模式", "电辅"], []],
])("electric heating sends a second command after a delay, unless one of these taps cancels it: %j", (then, second) => {
  vi.useFakeTimers();
  const { unmount } = render(view("coil", ON));
  tap("模式", "电辅");
  advanceTimers(400);
  for (const name of then) press(name);
  unmount();
  expect(sent()[0]).toEqual({ model: "heat" });
  publishWithResult.mockClear();
  advanceTimers(400);
  expect(sent()).toEqual(second.map(({ current_temp: _room, ...command }) => command));
});

test("electric heating doesn't switch on a fan coil that was switched off on its card", () => {
  vi.useFakeTimers();
  render(view("coil", ON));
  tap("模式", "电辅");
  const stateInfo = JSON.stringify({ function: { power_on: false } });
  const record = { deviceKey: "D", sn: SN.coil, stateInfo };
  addAttachInfo(record);
  AppData.deviceMap.set("D", record);
  advanceTimers(800);
  expect(sent()).toEqual([{ model: "heat" }]);
  AppData.deviceMap.clear();
});

test("the frost protection changes immediately, shows a loading overlay, and is reset if the command fails", () => {
  render(view("new", { ...ON, low_temp_enable: false }));
  fireEvent.click(screen.getByRole("switch"));
  expect([isSwitchOn(), screen.queryByRole("status") !== null]).toEqual([true, true]);
  answer("超时，请重试");
  expect([isSwitchOn(), screen.queryByRole("status"), sent(), toasts]).toEqual([
    false,
    null,
    [{ low_temp_enable: true }],
    ["超时，请重试"],
  ]);
});

const OUT = "请输入5-15范围内的整数";
const ABOVE = "请输入低于设定温度的整数";

test.each<[Kind, wish: number, hint: string, entries: [entry: string, outcome: string | number][]]>([
  [
    "classic",
    10,
    "5 - 9℃",
    [
      ["10", ABOVE],
      ["12", ABOVE],
      ["16", OUT],
      ["4", OUT],
      ["7.5", OUT],
      ["", OUT],
      ["007", 7],
    ],
  ],
  ["coil", 24, "5 - 15℃", [["15", 15]]],
  ["classic", 5, "设定温度为5,低温保护无意义", [["5", ABOVE]]],
  [
    "floor",
    24,
    "20 - 80℃",
    [
      ["19", "请输入20-80范围内的整数"],
      ["80", 80],
    ],
  ],
])("%s thermostat at %i ℃: the dialog for the protection temperature shows %s", (kind, temperature, hint, entries) => {
  render(view(kind, { ...ON, temperature, low_temp: 8 }));
  press(/温保护/);
  const field = screen.getByPlaceholderText(hint);
  for (const [entry, outcome] of entries) {
    fireEvent.change(field, { target: { value: entry } });
    press("确定");
    if (typeof outcome === "string") expect(toasts.pop()).toBe(outcome);
    else expect(Object.values(sent()[0])).toEqual([outcome]);
  }
  if (sent().length === 0) return;
  expect(screen.queryByPlaceholderText(hint)).toBeNull();
  answer();
  expect(toasts).toEqual(["设定保护温度成功"]);
});

test("the button for the weekly program closes the view, and passes the valid temperatures to the program", () => {
  const [cancelCallback, push] = [vi.fn(), vi.fn()];
  render(view("B", ON, { cancelCallback, navigator: { push } as never }));
  press("设置");
  expect(cancelCallback).toHaveBeenCalledBefore(push);
  expect(push.mock.lastCall![0].params.range).toEqual([16, 30]);
});
