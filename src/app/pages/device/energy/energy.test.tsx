// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import type { ComponentProps } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields, MeterRecord } from "#app/base/records";
import { publishToConfigWithResult, publishWithResult } from "#app/communication/command/Mqtt";
import { controlPower, getPowerData } from "#app/communication/requests/FetchByAccount";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { advanceTimers, answer, isSwitchOn, isTextShown, press, toasts } from "#app/testing/page";
import type { Charts } from "#app/widgets/charts/Charts";
import { CollectorMeter } from "./CollectorMeter";
import { ElectricMonitor } from "./ElectricMonitor";
import { GuidewayAmmeter } from "./GuidewayAmmeter";

vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/FetchByAccount"));
vi.mock(import("#app/widgets/charts/Charts"), () => ({
  Charts: ({ chartNameArray, chartDataArray, xAxisDataArray, xAxisName }: ComponentProps<typeof Charts>) => (
    <figure>{[...chartNameArray, xAxisDataArray, xAxisName, ...chartDataArray].join(" ")}</figure>
  ),
}));

beforeEach(() => {
  vi.resetAllMocks();
  vi.useFakeTimers({ now: new Date(2024, 4, 18, 12) });
  AppData.meterMap.clear();
});

const DEVICE = { deviceKey: "D", gatewayDeviceKey: "G" };
const view = (View: typeof GuidewayAmmeter, data: object) => <View {...({ data } as ControlViewProps<never>)} />;
const monitor = (state: Fields, configuration?: Fields) =>
  view(ElectricMonitor as typeof GuidewayAmmeter, {
    ...DEVICE,
    stateInfo: JSON.stringify({ function: state, configuration }),
  });

/** Adds a meter of this kind to the model, with its last reading. */
function addMeter(type: 0 | 2, reading?: Fields): MeterRecord {
  const meterValue = reading && JSON.stringify({ function: reading });
  const meter = { type, meterNo: "N", deviceKey: "D", meterValue };
  AppData.meterMap.set(type === 0 ? "D" : "N", meter);
  return meter;
}
const charts = () => screen.getAllByRole("figure").map(({ textContent }) => textContent);
const requests = () => vi.mocked(getPowerData).mock.calls.map(([question]) => question);
const entries = (...dates: string[]) => ({
  electricityList: dates.map((date, index) => ({ date, electricity: index + 0.5, voltage: 230, power: 1 })),
});
const flip = () => fireEvent.click(screen.getByRole("switch"));

/** Types into the fields of a dialog in order, and confirms. */
function confirm(texts: string[]): void {
  const fields = screen.getAllByRole("textbox");
  for (const [index, value] of texts.entries()) fireEvent.change(fields[index]!, { target: { value } });
  press("确定");
}

test("a selected period is loaded after a tap on the query button, and an error keeps the last data", () => {
  render(monitor({}));
  const day = { deviceKey: "D", flag: 2, startTime: "2024-05-18 00:00:00", endTime: "2024-05-19 00:00:00" };
  expect([requests(), isTextShown("正在加载")]).toEqual([[day], true]);
  answer(getPowerData, entries("2024-05-18 00:00:00", "2024-05-18 01:00:00"));
  expect([charts(), isTextShown("正在加载")]).toEqual([["耗电量 0,1 时 0.5,1.5"], false]);

  press("年");
  press("2024");
  press("2023");
  press("月");
  press("2024-05");
  press("二月");
  expect([requests().length, charts()]).toEqual([1, ["耗电量 0,1 时 0.5,1.5"]]);
  press("查询");
  expect(requests()[1]).toEqual({ ...day, flag: 3, startTime: "2024-02-01 00:00:00", endTime: "2024-03-01 00:00:00" });
  answer(getPowerData, "网络请求失败");
  expect([charts(), toasts, isTextShown("正在加载")]).toEqual([["耗电量 0,1 时 0.5,1.5"], ["网络请求失败"], false]);
  press("查询");
  answer(getPowerData, { electricityList: [] });
  expect([charts(), toasts.length]).toEqual([["耗电量  日 "], 1]);
});

test("an open calendar closes after a tap on any period or on the date", () => {
  render(monitor({}));
  for (const name of ["日", "2024-05-18"]) {
    press("2024-05-18");
    expect(isTextShown("5月 2024")).toBe(true);
    press(name);
    expect(isTextShown("5月 2024")).toBe(false);
  }
});

test("the energy of a meter is requested by its number, and not after its page has closed", () => {
  const rail = { ...DEVICE, stateInfo: "{}" };
  const ask = (View: typeof GuidewayAmmeter, data: object) => {
    vi.mocked(getPowerData).mockClear();
    const { unmount } = render(view(View, data));
    advanceTimers(500);
    unmount();
    return requests().map(({ deviceKey, flag }) => [deviceKey, flag]);
  };
  expect(ask(GuidewayAmmeter, rail)).toEqual([["", 2]]);
  addMeter(0, {});
  expect(ask(GuidewayAmmeter, rail)).toEqual([["N", 2]]);
  expect(ask(GuidewayAmmeter, addMeter(2))).toEqual([["N", 2]]);
  expect(ask(CollectorMeter as typeof GuidewayAmmeter, addMeter(2))).toEqual([["N", 1]]);

  const { unmount } = render(view(GuidewayAmmeter, rail));
  advanceTimers(400);
  unmount();
  advanceTimers(100);
  expect(requests()).toHaveLength(1);
});

test("a meter with readings by the minute shows all measured values for a day, and only the energy for a month", () => {
  render(view(CollectorMeter as typeof GuidewayAmmeter, { ...addMeter(2), electricity: "", voltage: 229 }));
  expect(screen.getAllByText(/：/).map(({ textContent }) => textContent)).toEqual([
    "总用电量：0kW·h",
    "电压：229V",
    "电流：N/A",
    "功率：N/A",
  ]);
  advanceTimers(500);
  answer(getPowerData, entries("2024-05-18 07:31:00"));
  expect(charts()).toEqual(["用电量 7 时 0.5", "电压 7 时 230", "电流 7 时 NaN", "功率 7 时 1"]);
  press("月");
  press("查询");
  advanceTimers(500);
  answer(getPowerData, entries("2024-05-03 00:00:00"));
  expect(charts()).toEqual(["用电量 3 日 0.5"]);
});

test.each([
  ["", "0"],
  [12.345, "12.34"],
  [0.29, "0.29"],
  ["128.400", "128.4"],
  [5, "5"],
])("a power monitor that reports the energy %j shows %s", (electricity, text) => {
  render(monitor({ electricity, power: "0.301", voltage: 229.6, current: 1.31 }));
  const shown = screen.getAllByRole("definition").map(({ textContent }) => textContent);
  expect(shown).toEqual([`${text}kW·h`, "0.301kw", "229.6V", "1.31A"]);
});

test("a load is switched after a confirmation, and shows the reported state", () => {
  const { rerender } = render(monitor({ switch_ch1: false }));
  const [gateway, device, command, keys, , fail] = vi.mocked(publishWithResult).mock.lastCall!;
  expect([gateway, device, command, Object.keys(keys).length]).toEqual(["G", "D", "read", 4]);
  act(() => fail("超时，请重试"));
  expect(toasts).toEqual(["超时，请重试"]);
  vi.mocked(publishWithResult).mockClear();
  press("开关");
  press("取消");
  press("开关");
  expect(isTextShown("确定打开设备吗？")).toBe(true);
  // Switched on elsewhere in the meantime: the confirmed command stays the same.
  rerender(monitor({ switch_ch1: true }));
  press("确定");
  expect(vi.mocked(publishWithResult).mock.calls.map(([, , , command]) => command)).toEqual([{ switch_ch1: true }]);
  press("开关");
  expect(isTextShown("确定关闭设备吗？")).toBe(true);
});

test("the protection switch changes immediately, is reset if the command fails, and follows reports", () => {
  const { rerender } = render(monitor({ over_protected: true }));
  flip();
  expect([isSwitchOn(), vi.mocked(publishWithResult).mock.lastCall![3]]).toEqual([false, { over_protected: false }]);
  act(() => vi.mocked(publishWithResult).mock.lastCall![5]("超时，请重试"));
  expect([isSwitchOn(), toasts]).toEqual([true, ["超时，请重试"]]);
  rerender(monitor({ over_protected: false }));
  expect([isSwitchOn(), toasts.length]).toEqual([false, 1]);
});

const FAULT = "请检查输入";

test.each<[stored: Fields | undefined, supply: string | undefined, texts: string[], written: number[] | string]>([
  [undefined, undefined, [], [264, 176, 7.04]],
  [{ over_voltage: 260, under_voltage: 160, over_power: 1.234 }, undefined, [], [260, 160, 1.234]],
  [{ over_voltage: "260", under_voltage: "160", over_power: "0.009" }, undefined, [], [260, 160, 0.009]],
  [undefined, undefined, ["254", "0154", "0"], [254, 154, 0]],
  [undefined, undefined, ["265"], FAULT],
  [undefined, undefined, ["264", "153"], FAULT],
  [undefined, undefined, ["264", "176", "7041"], FAULT],
  [undefined, undefined, ["264", "176", "12.5"], FAULT],
  [undefined, undefined, ["264", "176", ""], FAULT],
  [undefined, "110V", [], FAULT],
  [{ over_voltage: 130, under_voltage: 80, over_power: 3.52 }, undefined, [], [130, 80, 3.52]],
  [{ over_voltage: 130, under_voltage: 80, over_power: 3.521 }, undefined, [], FAULT],
  [{ over_voltage: 130, under_voltage: 80, over_power: 3.521 }, "220V", ["254", "154"], [254, 154, 3.521]],
])("a power monitor with the limits %j: supply %s and input %j result in %j", (stored, supply, texts, written) => {
  render(monitor({}, stored));
  press("越限保护");
  if (supply) press(supply);
  confirm(texts);
  const sent = vi.mocked(publishToConfigWithResult).mock.lastCall;
  if (typeof written === "string") {
    expect([sent, toasts]).toEqual([undefined, [written]]);
    return;
  }
  const [over_voltage, under_voltage, over_power] = written;
  expect(sent!.slice(0, 4)).toEqual(["G", "D", "write", { over_voltage, under_voltage, over_power }]);
  expect(screen.queryByRole("alertdialog")).toBeNull();
  act(() => sent![4]());
  expect(toasts).toEqual(["限值设置成功"]);
});

test.each<
  [row: string, stored: Fields, button: string | undefined, text: string | undefined, written: Fields | string]
>([
  ["越限保护", {}, undefined, undefined, { over_power: 7.04 }],
  ["越限保护", { over_power: 0.009 }, undefined, undefined, { over_power: 0.009 }],
  ["越限保护", { over_power: 3 }, "使用默认值", undefined, { over_power: 7.04 }],
  ["越限保护", { over_power: 3 }, "取消限制", undefined, { over_power: 0 }],
  ["越限保护", {}, undefined, "0070", { over_power: 0.07 }],
  ["越限保护", {}, undefined, "7041", FAULT],
  ["越限保护", {}, undefined, "70.5", FAULT],
  ["用电量限制", {}, undefined, undefined, { limit_electricity: 12345678 }],
  ["用电量限制", { limit_electricity: 57 }, undefined, undefined, { limit_electricity: 57 }],
  ["用电量限制", { limit_electricity: 500 }, "取消限制", undefined, { limit_electricity: 0 }],
  ["用电量限制", {}, undefined, "0.29", { limit_electricity: 29 }],
  ["用电量限制", {}, undefined, "0.004", { limit_electricity: 1 }],
  ["用电量限制", {}, undefined, "123456.79", FAULT],
  ["用电量限制", {}, undefined, "1e5", FAULT],
  ["用电量限制", {}, undefined, "-1", FAULT],
  ["用电量限制", {}, undefined, "", FAULT],
])("%s of a meter with the limits %j: button %s and input %j result in %j", (row, stored, button, text, written) => {
  const stateInfo = JSON.stringify({ function: stored, configuration: stored });
  render(view(GuidewayAmmeter, { ...DEVICE, stateInfo }));
  press(row);
  if (button) press(button);
  confirm(text === undefined ? [] : [text]);
  const publish = row === "越限保护" ? publishToConfigWithResult : publishWithResult;
  const sent = vi.mocked(publish).mock.calls.map((call) => call.slice(0, 4));
  expect([sent, toasts]).toEqual(typeof written === "string" ? [[], [written]] : [[["G", "D", "write", written]], []]);
});

test("a meter is switched as confirmed whatever it reports in the meantime, and follows its next report", () => {
  addMeter(0, { switch_ch1: false, electricity: "12.50", current: 1.2, power: "" });
  const page = () => view(GuidewayAmmeter, { ...DEVICE, stateInfo: "{}" });
  const { rerender } = render(page());
  const report = (switch_ch1: boolean, electricity: number) => {
    AppData.meterMap.get("D")!.meterValue = JSON.stringify({ function: { switch_ch1, electricity } });
    notifyRecordChanged("m:D");
    rerender(page());
  };
  expect(screen.getAllByText(/：/).map(({ textContent }) => textContent)).toEqual([
    "总用电量：12.5kW·h",
    "电压：N/A",
    "电流：1.2A",
    "功率：0kW",
  ]);
  flip();
  expect([isSwitchOn(), isTextShown("确定打开设备吗？")]).toEqual([true, true]);
  press("取消");
  expect(isSwitchOn()).toBe(false);
  flip();
  report(false, 12.6);
  press("确定");
  const request = { deviceKey: "D", serverCommand: "write_switch", switch_ch1: true };
  expect(vi.mocked(controlPower).mock.calls.map(([body]) => body)).toEqual([request]);
  answer(controlPower, { isError: false });
  expect([isSwitchOn(), toasts]).toEqual([true, []]);
  // The meter didn't switch: its next notice contains the same value as before.
  report(false, 12.6);
  expect(isSwitchOn()).toBe(false);
});

test("a meter that isn't listed by the cloud shows the readings from its own state", () => {
  const stateInfo = JSON.stringify({ function: { switch_ch1: false, electricity: 7, current: 1, power: 0.2 } });
  render(view(GuidewayAmmeter, { ...DEVICE, stateInfo }));
  expect([isSwitchOn(), isTextShown("7kW·h"), isTextShown("0.2kW")]).toEqual([false, true, true]);
});

test.each<[reply: object | string, told: string]>([
  [{}, "失败，请重试"],
  [{ isError: true }, "失败，请重试"],
  ["网络请求失败", "网络请求失败"],
])("the switch of a meter is reset after the reply %j", (reply, toast) => {
  // Without a report the meter is treated as switched on.
  render(view(GuidewayAmmeter, { ...DEVICE, stateInfo: "{}" }));
  flip();
  press("确定");
  expect(isSwitchOn()).toBe(false);
  answer(controlPower, reply);
  expect([isSwitchOn(), toasts]).toEqual([true, [toast]]);
});
