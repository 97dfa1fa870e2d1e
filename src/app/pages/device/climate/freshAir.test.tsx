// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { addAttachInfo } from "#app/catalogue/DataConvertCenter";
import { publishToConfigWithResult, publishWithResult } from "#app/communication/command/Mqtt";
import { endSession } from "#app/model/session";
import type { ControlViewProps, SettingsViewProps } from "#app/navigation/screenRegistries";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { answer, press, pressedButtons, readingValues, toasts } from "#app/testing/page";
import { NatherNewWindConfig } from "./NatherNewWindConfig";
import { NatherNewWindController, NatherNewWindControllerL2E } from "./natherControllers";
import { SonicleanNewWindController } from "./SonicleanNewWindController";

vi.mock(import("#app/communication/command/Mqtt"));
beforeEach(() => {
  vi.resetAllMocks();
  flags.__login__ = true;
  // Clears the pending commands of the previous test.
  endSession();
});

const KINDS = {
  nather: { sn: "31711130001", View: NatherNewWindController },
  L2E: { sn: "31711130003", View: NatherNewWindControllerL2E },
  soniclean: { sn: "31711130002", View: SonicleanNewWindController },
};
type Kind = keyof typeof KINDS;

function device(kind: Kind, state: Fields, configuration: Fields = {}): DeviceRecord {
  const stateInfo = JSON.stringify({ function: state, configuration });
  const record = { deviceKey: "D", gatewayDeviceKey: "G", sn: KINDS[kind].sn, stateInfo };
  addAttachInfo(record);
  return record;
}
function view(kind: Kind, state: Fields) {
  const { View } = KINDS[kind];
  return <View {...({ data: device(kind, state) } as unknown as ControlViewProps<never>)} />;
}
const sent = (cmd = "write") =>
  vi.mocked(publishWithResult).mock.calls.flatMap((call) => (call[2] === cmd ? [call[3]] : []));
const isOff = () => document.querySelector(".readout.off") !== null;

test.each<[Kind, state: Fields, shown: string, isOff?: boolean]>([
  ["nather", { power_on: false, model: "time_interval_model", fan_speed: "high" }, "时段 高速 20℃", true],
  ["nather", { model: "", fan_speed: "", temperature: "" }, "手动 低速 25℃"],
  ["nather", { model: "?", fan_speed: "?", temperature: 0 }, "  25℃"],
  ["nather", { temp_sensor_fault: 1 }, "手动 关 故障"],
  ["L2E", {}, "手动 关 关 20℃ 1天"],
  ["L2E", { mode: "power_off", temperature: 235, filter_work_time: 5 }, "关 关 关 23.5℃ 0.5天", true],
  // Values that were never reported are shown as on the card.
  ["L2E", { mode: "?", temperature: "" }, " 关 关 25℃ 1天"],
  ["soniclean", {}, "关闭 自动 0档 关机状态 自洁运行中", true],
  [
    "soniclean",
    { machine_state: "2", auto_clean_state: "8", heat_state: "1", run_mode_state: "0", wind_size_state: "3" },
    "开启 手动 3档 开机状态 自洁故障",
  ],
  ["soniclean", { machine_state: 5, auto_clean_state: 6, wind_size_state: "" }, "关闭 自动  正在初始化 自洁准备好"],
])("%s fresh-air unit with state %j shows %s", (kind, state, text, off = false) => {
  render(view(kind, state));
  expect([readingValues().join(" ").replaceAll("\u200b", ""), isOff()]).toEqual([text, off]);
});

const AIRS = { power_on: true, fan_speed: "low", model: "manual_model", lock_panel: false };
const L2E = {
  mode: "power_off",
  supply_fan_speed: "low",
  exhaust_fan_speed: "high",
  temperature: 235,
  filter_work_time: 125,
};

test.each<[Kind, state: Fields, button: string, marked: string[]]>([
  ["nather", { fan_speed: "" }, "风速", ["低速"]],
  ["nather", { power_on: false, model: "time_interval_model" }, "模式", ["时段"]],
  ["L2E", L2E, "开机", []],
  ["L2E", L2E, "排风风速", ["高速"]],
  ["soniclean", { run_mode_state: "0" }, "模式", ["手动"]],
  ["soniclean", { wind_size_state: 3 }, "风量", ["3档"]],
])("%s fresh-air unit with state %j: after a tap on %s, %j are pressed", (kind, state, button, marked) => {
  render(view(kind, state));
  press(button);
  expect(pressedButtons()).toEqual(marked);
});

test.each<[Kind, state: Fields, button: string, choice: string | undefined, command?: Fields]>([
  ["nather", { ...AIRS, power_on: false }, "开关", undefined, { power_on: true }],
  ["nather", { ...AIRS, power_on: false }, "模式", "时段", { ...AIRS, model: "time_interval_model" }],
  ["nather", AIRS, "风速", "关", { ...AIRS, fan_speed: "off" }],
  ["nather", AIRS, "未锁定", undefined, { lock_panel: true }],
  ["nather", { ...AIRS, power_on: false }, "未锁定", undefined],
  ["L2E", L2E, "送风风速", "高速", { ...L2E, supply_fan_speed: "high" }],
  ["L2E", L2E, "排风风速", "关", { ...L2E, exhaust_fan_speed: "off" }],
  ["L2E", L2E, "开机", "手动|春秋", { ...L2E, mode: "power_on_manual_ss_as" }],
  ["L2E", L2E, "关机", undefined, L2E],
  ["soniclean", { power_on: true }, "开关", undefined, { power_on: false }],
  ["soniclean", {}, "模式", "自动", { power_on: true, run_mode: 0 }],
  ["soniclean", {}, "风量", "0档", { power_on: true, wind_size: 0 }],
  ["soniclean", { auto_clean_state: "8" }, "自洁", undefined, { auto_clean: false }],
  ["soniclean", { auto_clean_state: 7 }, "自洁", undefined, { auto_clean: true }],
])("%s fresh-air unit with state %j: button %s and choice %s send %j", (kind, state, button, choice, command) => {
  render(view(kind, state));
  press(button);
  if (choice) press(choice);
  expect(sent()).toEqual(command ? [command] : []);
});

test("the view of an L2E unit requests its state once, and commands contain the last reported value of each missing field", () => {
  const { rerender } = render(view("L2E", L2E));
  press("开机");
  // The device is switched on at the wall while the list of modes is open.
  rerender(view("L2E", { ...L2E, mode: "power_on_manual", temperature: "" }));
  press("自动");
  expect(sent()).toEqual([{ ...L2E, mode: "power_on_auto" }]);
  expect(sent("read").map(Object.keys)).toEqual([expect.arrayContaining(Object.keys(L2E))]);
});

const SETTINGS = { set_filter_work_time: "180", calibrate_temperature: 0, slave_addr: 7 };

const changed = vi.fn();
const leave = vi.fn();
function settingsPage(configuration: Fields, filter_work_time = 46) {
  const inputs = { deviceData: device("nather", { filter_work_time }, configuration) } as unknown as SettingsViewProps;
  return (
    <FakeEditPage leave={leave} changed={changed}>
      <NatherNewWindConfig {...(inputs as SettingsViewProps & { deviceData: DeviceRecord })} />
    </FakeEditPage>
  );
}
const openSettings = (...inputs: Parameters<typeof settingsPage>) => render(settingsPage(...inputs));
const written = () => vi.mocked(publishToConfigWithResult).mock.calls.map((call) => call[3]);

test.each<[configuration: Fields, end: string | [days: number, degrees: number]]>([
  [{}, [180, 0]],
  [{ set_filter_work_time: 29 }, "请设置正确的滤网报警时间"],
  [{ set_filter_work_time: 30, calibrate_temperature: "-8" }, [30, -8]],
  [{ set_filter_work_time: 360, calibrate_temperature: 9 }, "请设置正确的温度"],
  [{ set_filter_work_time: 361 }, "请设置正确的滤网报警时间"],
  [{ set_filter_work_time: "" }, "请设置正确的滤网报警时间"],
])("saving the settings %j results in %j", (configuration, saved) => {
  openSettings({ ...SETTINGS, ...configuration });
  press("保存");
  if (typeof saved === "string") return expect([toasts, written()]).toEqual([[saved], []]);
  const [set_filter_work_time, calibrate_temperature] = saved;
  expect(written()).toEqual([{ slave_addr: 1, set_filter_work_time, calibrate_temperature }]);
  answer(publishToConfigWithResult, "超时，请重试");
  expect([toasts, leave.mock.calls.length]).toEqual([["保存失败"], 0]);
  press("保存");
  answer(publishToConfigWithResult);
  expect([toasts[1], leave.mock.calls.length]).toEqual(["保存成功", 1]);
});

test("saving one setting keeps the other one as another phone has changed it since the page was opened", () => {
  const { rerender } = openSettings(SETTINGS);
  press(/^温度校准/);
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "2" } });
  press("确定");
  rerender(settingsPage({ ...SETTINGS, set_filter_work_time: 90 }));
  press("保存");
  expect(written()).toEqual([{ slave_addr: 1, set_filter_work_time: 90, calibrate_temperature: 2 }]);
});

test("with a gateway login the settings are read-only, but the filter time can be reset", () => {
  flags.__login__ = false;
  openSettings(SETTINGS);
  expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual(["保存", "清零"]);
});

test.each([
  [/^滤网报警时间/, ["045", "4.5", "-45"], "请输入30 - 360的数字", "+45", "滤网报警时间45天"],
  [/^温度校准/, ["9", "-9", "10", "1.5"], "请输入-8 - 8的数字", "-8", "温度校准-8℃"],
])("%s rejects %j with %s, but accepts %s", (row, rejected, error, accepted, text) => {
  openSettings(SETTINGS);
  expect(changed).not.toHaveBeenCalled();
  press(row);
  for (const entry of [...rejected, accepted]) {
    fireEvent.change(screen.getByRole("textbox"), { target: { value: entry } });
    press("确定");
  }
  expect(toasts).toEqual(rejected.map(() => error));
  expect(changed).toHaveBeenCalledOnce();
  expect(screen.getByRole("button", { name: row }).textContent).toBe(text);
});

test("the filter time is reset after the device has confirmed it, and not if it is 0", () => {
  openSettings(SETTINGS);
  press("清零");
  answer(publishToConfigWithResult, "超时，请重试");
  screen.getByText("46天");
  press("清零");
  answer(publishToConfigWithResult);
  screen.getByText("0天");
  press("清零");
  expect(toasts).toEqual(["失败", "清零成功", "不需要清零"]);
  expect(written()).toEqual([{ clear_filter_work_time: true }, { clear_filter_work_time: true }]);
});
