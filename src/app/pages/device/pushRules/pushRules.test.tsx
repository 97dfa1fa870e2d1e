// @vitest-environment happy-dom
import { fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { flags } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { updateDevice } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { settingsViews } from "#app/navigation/screenRegistries";
import { DeviceInfoView } from "#app/pages/device/edit/DeviceInfoView";
import { advanceTimers, answer, isTextShown, open, press, toasts } from "#app/testing/page";
import { AlarmConfigListView } from "./AlarmConfigListView";
import { AlarmConfigPage } from "./AlarmConfigPage";
import { type AlarmConfigItem, type Bounds, newRule, replaceRule, rulesOf, titleOf } from "./alarmConfig";
import { type RangeField, rangeOf, readBounds, typeInto } from "./TemperatureRange";
import "./screens";

vi.mock(import("#app/communication/requests/DeviceRequests"));

const [warm, cold, between] = [{ min: 20 }, { max: 18 }, { min: 18, max: 26 }].map(newRule) as [
  AlarmConfigItem,
  AlarmConfigItem,
  AlarmConfigItem,
];
const off = (rule: AlarmConfigItem) => ({ ...rule, switch: "off" });

/** The thermostat as the model holds it, with these rules. */
function keep(...rules: AlarmConfigItem[]): DeviceRecord {
  const record = { deviceKey: "T", alarmConfig: JSON.stringify(rules) };
  AppData.deviceMap.set("T", record);
  return record;
}
const written = () => vi.mocked(updateDevice).mock.calls.map(([body]) => body as { alarmConfig: string });
/** The rules as the cloud got them last. */
const writtenRules = () => JSON.parse(written().at(-1)!.alarmConfig);

beforeEach(() => {
  vi.resetAllMocks();
  vi.useFakeTimers();
  flags.__login__ = true;
  session.loaded = true;
});

test.each<[chosen: number, texts: [string, string?], result: Bounds | string]>([
  [-1, [""], "请选择一项"],
  [0, ["20"], { min: 20 }],
  [0, ["2.5"], { min: 25 }],
  [0, [""], "不能为空"],
  [0, ["-"], "不能为空"],
  [0, ["15"], "最低温度请不要低于16℃"],
  [0, ["-20"], "最低温度请不要低于16℃"],
  [0, ["31"], "最高温度请不要高于30℃"],
  [1, ["16", "30"], { min: 16, max: 30 }],
  [1, ["18", "26.5"], { min: 18, max: 26 }],
  [1, ["18", ""], "不能为空"],
  [1, ["26", "26"], "范围不正确"],
  [1, ["27", "20"], "范围不正确"],
  [1, ["10", "12"], "最低温度请不要低于16℃"],
  [1, ["18", "31"], "最高温度请不要高于30℃"],
  [2, ["30"], { max: 30 }],
  [2, ["15"], "最低温度请不要低于16℃"],
])("condition %i with %j: %j", (selecteIndex, texts, result) => {
  const fields: RangeField[][] = [["textFir"], ["textSec", "textThi"], ["textFou"]];
  const range = (fields[selecteIndex] ?? []).reduce(
    (typed, field, place) => typeInto(typed, field, texts[place]!),
    rangeOf({}),
  );
  expect(readBounds(range)).toEqual(result);
  // What was saved comes back into the same fields.
  if (typeof result === "object") expect(readBounds(rangeOf(result))).toEqual(result);
});

test.each([
  [JSON.stringify([between, warm, cold]), ["18℃≤温度≤26℃，推送消息", "温度≥20℃，推送消息", "温度≤18℃，推送消息"]],
  ['[{"function":null},7,{"switch":"on"}]', ["", ""]],
  ["{}", []],
  ["no list", []],
  [null, []],
])("%s reads %j", (alarmConfig, titles) => {
  expect(rulesOf({ deviceKey: "T", alarmConfig }).map(titleOf)).toEqual(titles);
});

test("of two rules alike the tapped one is changed", () => {
  const change = { old: warm, place: 1, next: off(warm) };
  expect(replaceRule([warm, warm], change)).toEqual([warm, off(warm)]);
});

test.each<[string, AlarmConfigItem[], AlarmConfigItem?, AlarmConfigItem?, AlarmConfigItem[]?]>([
  ["added", [warm], undefined, cold, [warm, cold]],
  ["added where there is no room", [warm, cold], undefined, between, undefined],
  ["changed", [warm, cold], warm, between, [between, cold]],
  ["changed, switched off elsewhere", [cold, off(warm)], warm, between, [cold, between]],
  ["changed, deleted elsewhere", [cold], warm, between, [cold, between]],
  ["switched, one of two alike", [warm, off(warm)], off(warm), warm, [warm, warm]],
  ["deleted", [warm, cold], warm, undefined, [cold]],
  ["deleted, as elsewhere", [cold, between], warm, undefined, [cold, between]],
])("a rule is %s", (_, known, old, next, result) => {
  expect(replaceRule(known, { old, next })).toEqual(result);
});

/** Opens the thermostat's rules, and from there the page behind a button. */
function openPage(button: string, ...rules: AlarmConfigItem[]) {
  const { top, unmount } = open(AlarmConfigListView, { deviceData: keep(...rules) });
  press(button);
  const { params } = top();
  unmount();
  return open(AlarmConfigPage, params);
}

test("a new rule is laid over what the model holds when it is written", () => {
  const { top } = openPage("添加");
  press("保存");
  fireEvent.click(screen.getAllByRole("radio")[1]!);
  for (const [place, value] of ["18", "26"].entries()) {
    fireEvent.change(screen.getAllByRole("textbox")[place + 1]!, { target: { value } });
  }
  press("保存");
  keep(cold);
  advanceTimers(1999);
  expect([toasts, written()]).toEqual([["请选择一项"], []]);
  advanceTimers(1);
  const rule =
    '{"messageType":"temperature","compareType":"smartScene","switch":"on","type":"device",' +
    '"function":{"max":26,"min":18,"ch":1},"keyword":["temperature"],"charType":"double"}';
  expect(written()).toEqual([{ deviceKey: "T", alarmConfig: `[${JSON.stringify(cold)},${rule}]` }]);
  answer(updateDevice);
  expect([toasts.at(-1), top().name]).toEqual(["设置成功", "below"]);
});

test("a number typed into another row replaces the stored condition", () => {
  openPage("温度≥20℃，推送消息", warm);
  fireEvent.change(screen.getAllByRole("textbox").at(-1)!, { target: { value: "18" } });
  press("保存");
  advanceTimers(2000);
  expect(writtenRules()).toEqual([cold]);
});

test("a saved rule is switched on; a refusal closes the page too", () => {
  const { top } = openPage("温度≥20℃，推送消息", off(warm), cold);
  press("保存");
  advanceTimers(2000);
  expect(writtenRules()).toEqual([warm, cold]);
  answer(updateDevice, "网络请求失败");
  expect([toasts, top().name]).toEqual([["网络请求失败"], "below"]);
});

test("a rule goes also when its page is left at once", () => {
  const { unmount } = openPage("温度≥20℃，推送消息", warm, cold);
  press("删除");
  unmount();
  advanceTimers(2000);
  expect(writtenRules()).toEqual([cold]);
  answer(updateDevice);
  expect(toasts).toEqual(["设置成功"]);
});

test("the phone's own copy of the home has no rules: none is written over it", () => {
  session.loaded = false;
  openPage("温度≥20℃，推送消息", warm);
  press("保存");
  advanceTimers(2000);
  expect([written(), toasts.at(-1)]).toEqual([[], "设置失败"]);
});

test("a switch moves at once, and back when it failed", () => {
  open(AlarmConfigListView, { deviceData: keep(off(warm), cold) });
  const states = () => screen.getAllByRole("switch").map((toggle) => toggle.getAttribute("aria-checked"));
  const flip = (place: number) => {
    fireEvent.click(screen.getAllByRole("switch")[place]!);
    expect(screen.getByRole("status").textContent).toBe("请稍后");
    advanceTimers(2000);
  };
  expect([states(), screen.queryByRole("button", { name: "添加" })]).toEqual([["false", "true"], null]);
  flip(1);
  expect([states(), writtenRules()]).toEqual([
    ["false", "false"],
    [off(warm), off(cold)],
  ]);
  answer(updateDevice, "网络请求失败");
  expect(states()).toEqual(["false", "true"]);
  flip(0);
  answer(updateDevice);
  expect([states(), toasts]).toEqual([
    ["true", "true"],
    ["网络请求失败", "设置已打开"],
  ]);
  // The next change keeps this one, though no notice has told of it.
  flip(1);
  expect(writtenRules()).toEqual([warm, off(cold)]);
});

test.each([
  [DeviceType.TYPE_NETWORKING_THERMOSTAT, true],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_NEW, true],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_B, true],
  [DeviceType.TYPE_FAN_COIL, false],
])("%s has rules: %j", async (deviceType, hasRules) => {
  await settingsViews.prepare("AlarmConfigListView");
  Object.assign(keep(), { deviceType, offline: true });
  open(DeviceInfoView, {}, { data: { deviceKey: "T" } });
  expect(isTextShown("温度推送设置")).toBe(hasRules);
});
