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
import { type AlarmConfigItem, applyRuleChange, type Bounds, createRule, rulesOf, ruleTitle } from "./alarmConfig";
import { type RangeField, rangeOf, readBounds, updateRangeField } from "./TemperatureRange";
import "./screens";

vi.mock(import("#app/communication/requests/DeviceRequests"));

const [warm, cold, between] = [{ min: 20 }, { max: 18 }, { min: 18, max: 26 }].map(createRule) as [
  AlarmConfigItem,
  AlarmConfigItem,
  AlarmConfigItem,
];
const off = (rule: AlarmConfigItem) => ({ ...rule, switch: "off" });

/** Adds the thermostat to the model, with these rules. */
function addThermostat(...rules: AlarmConfigItem[]): DeviceRecord {
  const record = { deviceKey: "T", alarmConfig: JSON.stringify(rules) };
  AppData.deviceMap.set("T", record);
  return record;
}
const written = () => vi.mocked(updateDevice).mock.calls.map(([body]) => body as { alarmConfig: string });
/** Returns the rules in the last request. */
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
])("condition %i with the input %j results in %j", (selecteIndex, texts, result) => {
  const fields: RangeField[][] = [["textFir"], ["textSec", "textThi"], ["textFou"]];
  const range = (fields[selecteIndex] ?? []).reduce(
    (typed, field, index) => updateRangeField(typed, field, texts[index]!),
    rangeOf({}),
  );
  expect(readBounds(range)).toEqual(result);
  // Saved bounds are shown in the same fields.
  if (typeof result === "object") expect(readBounds(rangeOf(result))).toEqual(result);
});

test.each([
  [JSON.stringify([between, warm, cold]), ["18℃≤温度≤26℃，推送消息", "温度≥20℃，推送消息", "温度≤18℃，推送消息"]],
  ['[{"function":null},7,{"switch":"on"}]', ["", ""]],
  ["{}", []],
  ["no list", []],
  [null, []],
])("the rules %s have the titles %j", (alarmConfig, titles) => {
  expect(rulesOf({ deviceKey: "T", alarmConfig }).map(ruleTitle)).toEqual(titles);
});

test("changes the tapped one of two identical rules", () => {
  const change = { old: warm, index: 1, next: off(warm) };
  expect(applyRuleChange([warm, warm], change)).toEqual([warm, off(warm)]);
});

test.each<[string, AlarmConfigItem[], AlarmConfigItem?, AlarmConfigItem?, AlarmConfigItem[]?]>([
  ["added", [warm], undefined, cold, [warm, cold]],
  ["not added if the list is full", [warm, cold], undefined, between, undefined],
  ["changed", [warm, cold], warm, between, [between, cold]],
  ["changed after another phone has switched it off", [cold, off(warm)], warm, between, [cold, between]],
  ["added again if it is changed after another phone has deleted it", [cold], warm, between, [cold, between]],
  ["switched if another one has the same bounds", [warm, off(warm)], off(warm), warm, [warm, warm]],
  ["deleted", [warm, cold], warm, undefined, [cold]],
  ["not deleted twice if another phone has deleted it", [cold, between], warm, undefined, [cold, between]],
])("a rule is %s", (_, rules, old, next, result) => {
  expect(applyRuleChange(rules, { old, next })).toEqual(result);
});

/** Opens the rules of the thermostat, then the page that a button opens. */
function openPage(button: string, ...rules: AlarmConfigItem[]) {
  const { top, unmount } = open(AlarmConfigListView, { deviceData: addThermostat(...rules) });
  press(button);
  const { params } = top();
  unmount();
  return open(AlarmConfigPage, params);
}

test("a new rule is added to the rules that the model contains when it is saved", () => {
  const { top } = openPage("添加");
  press("保存");
  fireEvent.click(screen.getAllByRole("radio")[1]!);
  for (const [index, value] of ["18", "26"].entries()) {
    fireEvent.change(screen.getAllByRole("textbox")[index + 1]!, { target: { value } });
  }
  press("保存");
  addThermostat(cold);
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

test("typing into the field of another condition replaces the stored condition", () => {
  openPage("温度≥20℃，推送消息", warm);
  fireEvent.change(screen.getAllByRole("textbox").at(-1)!, { target: { value: "18" } });
  press("保存");
  advanceTimers(2000);
  expect(writtenRules()).toEqual([cold]);
});

test("saving a rule also switches it on, and an error closes the page, too", () => {
  const { top } = openPage("温度≥20℃，推送消息", off(warm), cold);
  press("保存");
  advanceTimers(2000);
  expect(writtenRules()).toEqual([warm, cold]);
  answer(updateDevice, "网络请求失败");
  expect([toasts, top().name]).toEqual([["网络请求失败"], "below"]);
});

test("a rule is deleted even if the page closes immediately", () => {
  const { unmount } = openPage("温度≥20℃，推送消息", warm, cold);
  press("删除");
  unmount();
  advanceTimers(2000);
  expect(writtenRules()).toEqual([cold]);
  answer(updateDevice);
  expect(toasts).toEqual(["设置成功"]);
});

test("rules aren't saved while only the cached home is loaded, because it contains none", () => {
  session.loaded = false;
  openPage("温度≥20℃，推送消息", warm);
  press("保存");
  advanceTimers(2000);
  expect([written(), toasts.at(-1)]).toEqual([[], "设置失败"]);
});

test("the switch of a rule changes immediately, and is reset if the request fails", () => {
  open(AlarmConfigListView, { deviceData: addThermostat(off(warm), cold) });
  const states = () => screen.getAllByRole("switch").map((toggle) => toggle.getAttribute("aria-checked"));
  const flip = (index: number) => {
    fireEvent.click(screen.getAllByRole("switch")[index]!);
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
  // The next change keeps this one, although no notice has arrived yet.
  flip(1);
  expect(writtenRules()).toEqual([warm, off(cold)]);
});

test.each([
  [DeviceType.TYPE_NETWORKING_THERMOSTAT, true],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_NEW, true],
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_B, true],
  [DeviceType.TYPE_FAN_COIL, false],
])("the edit page of %s contains rules: %j", async (deviceType, hasRules) => {
  await settingsViews.prepare("AlarmConfigListView");
  Object.assign(addThermostat(), { deviceType, offline: true });
  open(DeviceInfoView, {}, { data: { deviceKey: "T" } });
  expect(isTextShown("温度推送设置")).toBe(hasRules);
});
