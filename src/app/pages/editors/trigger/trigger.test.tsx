// @vitest-environment happy-dom
import { act, fireEvent, render, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { type Conditions, getTriggerCategory, getTriggerListV2 } from "#app/automation/conditions";
import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, Fields, Id, TimingTrigger } from "#app/base/records";
import { TemperatureHumidityLightSensorObj } from "#app/catalogue/kinds/environment";
import { gatewayFourInchObj } from "#app/catalogue/kinds/gateways";
import { fermaxMonitorObj, intercomDNAKEObj } from "#app/catalogue/kinds/intercoms";
import { smartLockObj } from "#app/catalogue/kinds/locks";
import { BodyInfraredAlarmObj } from "#app/catalogue/kinds/presence";
import { AppData } from "#app/model/AppData";
import type { TimingListInputs } from "#app/pages/editors/timing/openTimingList";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answerDialog, asksToSave, open, press, toasts } from "#app/testing/page";
import { DeviceLinkageTriggerFermaxMonitor } from "./DeviceLinkageTriggerFermaxMonitor";
import { DeviceLinkageTriggerSmartLock } from "./DeviceLinkageTriggerSmartLock";
import { DLTriggerSelectPage } from "./DLTriggerSelectPage";
import { OtherDeviceLinkPage } from "./OtherDeviceLinkPage";
import "./screens";

const device = (deviceKey: string, attachInfo: AttachInfo, roomId: Id = 1, state: Fields = {}): DeviceRecord => ({
  deviceKey,
  alias: deviceKey,
  roomId,
  attachInfo,
  stateInfo: JSON.stringify({ function: state }),
});

beforeEach(() => {
  logInToEmptyHome();
  for (const roomId of [1, 2]) AppData.roomMap.set(String(roomId), { roomId, roomName: `room ${roomId}` });
  AppData.deviceMap.set("body", device("body", BodyInfraredAlarmObj, 1, { illumination: 48 }));
  AppData.deviceMap.set("air", device("air", TemperatureHumidityLightSensorObj, 2, { illumination: 0 }));
  AppData.gatewayMap.set("panel", device("panel", gatewayFourInchObj));
  AppData.intercomMap.set("indoor", device("indoor", intercomDNAKEObj));
});

const group = (category: string, expression: Fields[], relationship = "or") => ({ relationship, category, expression });
const body = { deviceKey: "body", function: { people: true }, type: "device" };
const dark = { deviceKey: "body", function: { max: 9 }, type: "device", keyword: ["illumination"], charType: "double" };
const key = { deviceKey: "panel", function: { enum: [3] }, type: "stateless", keyword: ["button_id"], charType: "int" };
const card = { deviceKey: "indoor", function: { ic_card: true }, type: "stateless" };
const warm = { deviceKey: "air", function: { min: 20 }, type: "stateless" };

function choose(...expression: Fields[]) {
  const saveAction = vi.fn<(conditions: Conditions) => void>();
  const page = open(DLTriggerSelectPage, {
    relationship: "or",
    showTriggerCategoryMap: getTriggerCategory({ expression }),
    saveAction,
  });
  const saved = () => getTriggerListV2(saveAction.mock.lastCall![0], "or").expression;
  const save = () => {
    press("保存");
    return saved();
  };
  const answerTimes = (times: TimingTrigger[]) => {
    press("定时");
    act(() => (page.top().params as unknown as TimingListInputs).getTriggerArray(times));
    act(() => page.stack.pop());
  };
  return { ...page, saved, save, answerTimes };
}
const fill = (name: string, value: string) =>
  fireEvent.change(screen.getByRole("textbox", { name }), { target: { value } });
const names = () => screen.queryAllByRole("button", { pressed: false }).map(({ textContent }) => textContent);

test("saving keeps all existing conditions, also those that the device doesn't support in this category", () => {
  const stored = [
    group("people", [body], "and"),
    // A device can have several conditions.
    group("light", [dark, { ...dark, function: { min: 500 } }]),
    group("touch", [key]),
    // Old linkages contain sensors in this category.
    group("unknow", [card, warm]),
    group("time", [{ type: "timing" }]),
  ];
  expect(choose(...stored).save()).toEqual(stored);
});

test("a sensor is selected separately in each category, and a tap deselects it", () => {
  const { save } = choose(group("people", [body]), group("light", [dark]));
  press("检测到有人时");
  press("body room 1");
  press("光照变化时");
  expect(names()).toEqual(["bodyroom 1", "airroom 2"]);
  expect(save()).toEqual([group("light", [dark])]);
});

test("saves the condition from the picker, also if the room filter hides the device", async () => {
  const { save } = choose();
  press("光照变化时");
  expect([screen.queryByText("48Lux"), screen.queryByText("0Lux")].map(Boolean)).toEqual([true, false]);
  press("body room 1");
  const sheet = within(await screen.findByRole("dialog"));
  fireEvent.click(sheet.getByRole("button", { name: "≤ Lux" }));
  fill("≤ Lux", "9");
  press("确定");
  press("全部房间");
  fireEvent.click(screen.getByRole("option", { name: "room 2" }));
  expect(screen.queryByText("body")).toBeNull();
  press("温度变化时");
  press("检测到有人时");
  expect(screen.getAllByText("没有可支持设备")).toHaveLength(1);
  expect(save()).toEqual([group("light", [dark])]);
});

test("removes the group of timers if it is empty", () => {
  const times = group("time", [{ type: "timing" }]);
  const { save, answerTimes } = choose(times, group("people", [body]));
  answerTimes([]);
  expect(save()).toEqual([group("people", [body])]);
});

test("going back with changed conditions asks to save them, after closing an open list of rooms", () => {
  const timer = { type: "timing", time: "0 30 22 * * ?", status: "start" } as const;
  const { top, saved, answerTimes } = choose(group("people", [body]), group("time", [timer]));
  answerTimes([]);
  expect([asksToSave(), asksToSave()]).toEqual([true, false]);
  answerTimes([timer]);
  expect(asksToSave()).toBe(false);
  press("检测到有人时");
  press("body room 1");
  press("全部房间");
  expect([asksToSave(), screen.queryByRole("option"), asksToSave()]).toEqual([false, null, true]);
  answerDialog("保存");
  expect([saved(), top().name]).toEqual([[group("time", [timer])], "below"]);
});

const ask = (Picker: typeof OtherDeviceLinkPage, record: DeviceRecord, category: string, condition?: Fields) => {
  const okButton = vi.fn();
  render(
    <Picker device={record} category={category} condition={condition} okButton={okButton} cancelButton={() => {}} />,
  );
  return () => {
    press("确定");
    return okButton.mock.calls;
  };
};

test.each<[typed: Record<string, string>, selected: string, answer: Fields | string]>([
  [{ "≥ ℃": "1.5" }, "no row", { min: 15 }],
  [{ "≥ ℃": "9", "≤ ℃": "-5" }, "no row", { max: -5 }],
  [{ "≤ ℃": "-5", "≥ ℃": "9" }, "≤ ℃", { max: -5 }],
  [{ "≥ ≤ ℃ 1": "9", "≥ ≤ ℃ 2": "10.5" }, "no row", { min: 9, max: 10 }],
  [{ "≥ ≤ ℃ 1": "10", "≥ ≤ ℃ 2": "10" }, "no row", "范围不正确"],
  [{ "≥ ≤ ℃ 1": "10" }, "no row", "不能为空"],
  [{ "≥ ℃": "-" }, "no row", "范围不正确"],
  [{}, "≥ ℃", "不能为空"],
])("a range condition: entering %j and selecting %s returns %j", (typed, selected, answer) => {
  const confirm = ask(OtherDeviceLinkPage, AppData.deviceMap.get("air")!, "temperature");
  for (const [field, text] of Object.entries(typed)) fill(field, text);
  if (selected !== "no row") press(selected);
  // The sheet stays open if the input is invalid.
  expect([confirm(), toasts]).toEqual(typeof answer === "string" ? [[], [answer]] : [[[answer]], []]);
});

test.each([
  ["people", "请选择一个条件"],
  ["light", "请选择一项"],
])("a sensor's sheet for %s closes without a condition if nothing was set", (category, text) => {
  expect(ask(OtherDeviceLinkPage, AppData.deviceMap.get("body")!, category)()).toEqual([[]]);
  expect(toasts).toEqual([text]);
});

test("the first mode of a door monitor is already selected", () => {
  expect(ask(DeviceLinkageTriggerFermaxMonitor, device("door", fermaxMonitorObj), "unknow")()).toEqual([
    [{ button_id: 1 }],
  ]);
});

test("finds the users of a lock by number or name, and stores their numbers", () => {
  const users = [{ user_no: "1", user_no_alias: "Ann" }, { user_no: "2" }, { user_no: "3", user_no_alias: "Ann" }];
  const lock = device("lock", smartLockObj, 1, { user_no_list: users });
  const confirm = ask(DeviceLinkageTriggerSmartLock, lock, "unknow", { enum: ["Ann", "2"] });
  press("2");
  fireEvent.click(screen.getAllByRole("button", { name: "Ann" })[0]!);
  press("2");
  expect(confirm()).toEqual([[{ enum: ["3", "2"] }]]);
});

test("the sheet for a lock stays open if no user is selected", () => {
  const lock = device("lock", smartLockObj, 1, { user_no_list: [{ user_no: "1" }] });
  const confirm = ask(DeviceLinkageTriggerSmartLock, lock, "unknow", { enum: ["1"] });
  press("1");
  expect([confirm(), toasts]).toEqual([[], ["请选择一项"]]);
});
