// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { creatObjForDevice, creatObjForVirtualDevice, type SceneListItem } from "#app/automation/editorItem";
import type { AttachInfo } from "#app/base/attachInfo";
import { emit } from "#app/base/events";
import type { Fields } from "#app/base/records";
import { dimingLampObj } from "#app/catalogue/kinds/lamps";
import { vTVBoxObj } from "#app/catalogue/kinds/remotes";
import { switchControlObj } from "#app/catalogue/kinds/switches";
import { AppData } from "#app/model/AppData";
import type { Route } from "#app/navigation/stack";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answerDialog, asksToSave, isTextShown, open, press, toasts, type } from "#app/testing/page";
import { DLActionDeviceConfigPage } from "./DLActionDeviceConfigPage";
import { DLActionSelectPage } from "./DLActionSelectPage";
import { DLDefenceSelectPage } from "./DLDefenceSelectPage";
import { DLDelayTimeSettingPage } from "./DLDelayTimeSettingPage";
import "#app/pages/editors/actionForm/screens";

const device = (deviceKey: string, roomId: number, attachInfo: AttachInfo) =>
  AppData.deviceMap.set(deviceKey, { deviceKey, alias: deviceKey, roomId, attachInfo });

beforeEach(() => {
  logInToEmptyHome();
  for (const roomId of [1, 2]) AppData.roomMap.set(String(roomId), { roomId, roomName: `room ${roomId}` });
  device("lamp", 1, dimingLampObj);
  device("plug", 2, switchControlObj);
  AppData.defenceMap.set("5", { defenceId: 5, alias: "zone", defaultDefence: 1 });
  AppData.defenceMap.set("6", { defenceId: 6, alias: "always", defaultDefence: 0 });
  AppData.sceneMap.set("7", { sceneId: 7, alias: "evening", flag: 0 });
});

const zone = (defenceId = "5") => ({ type: "defence", defenceId, defenceState: "disable", delay: 30 });
const scene = (sceneId = "7") => ({ type: "smartScene", sceneId, delay: 30 });
const lit = { type: "controlDevice", deviceKey: "lamp", cmd: "write", function: { switch_ch1: true, diming: 40 } };
const lamp = { ...lit, cron: "* * * ? * 2", time: ["08:00:00,12:00:00"], delay: 30 };

const reloadAction = vi.fn();
function compose(step?: Fields[]) {
  reloadAction.mockClear();
  const page = open(DLActionSelectPage, { step, reloadAction });
  /** Calls a callback of the top page. */
  const answer = (name: string, value: unknown) => act(() => (page.top().params as Fields)[name](value));
  return { ...page, answer };
}
const saved = () => {
  press("保存");
  return reloadAction.mock.lastCall![0].map(({ sort: _sort, ...entry }: Fields) => entry);
};

test.each<[what: string, stored: Fields[], kept?: Fields[]]>([
  ["zones and devices", [zone(), zone("6"), lamp]],
  ["zones and a scene", [zone(), scene()]],
  ["a scene next to devices, which it replaces", [lamp, scene(), zone()], [zone(), scene()]],
  ["deleted devices, zones and scenes", [zone("9"), { ...lamp, deviceKey: "gone" }, scene("9"), lamp], [lamp]],
  ["a device with two actions", [lamp, { ...lamp, function: { switch_ch1: false, diming: 0 }, cron: "* * * ? * 3" }]],
  ["an empty step", []],
])("saving a step without editing it: %s", (_what, stored, kept = stored) => {
  const before = structuredClone(stored);
  const { top } = compose(stored);
  expect([saved(), stored, top().name]).toEqual([kept, before, "below"]);
});

test("combines the device actions and delay of a step, also if the room filter hides a selected device", () => {
  const { stack, answer } = compose();
  expect([isTextShown("执行某个情景模式"), isTextShown("启动设备")]).toEqual([true, true]);
  press(/^plug/);
  const { device } = stack.routes().at(-1)!.params as { device: SceneListItem };
  answer("saveButton", { ...device, function: { type: 0, ch: 1, switch_ch1: true } });
  stack.pop();
  expect(isTextShown("执行某个情景模式")).toBe(false);
  press("全部房间");
  fireEvent.click(screen.getByRole("option", { name: "room 1" }));
  expect([isTextShown("plug"), isTextShown("lamp")]).toEqual([false, true]);
  press(/^延时/);
  answer("reloadAction", 65);
  stack.pop();
  const on = { type: "controlDevice", deviceKey: "plug", cmd: "write", function: { switch_ch1: true }, delay: 65 };
  expect(saved()).toEqual([on]);
});

test("the user can deselect all devices and select a scene instead, which hides the devices until it is deleted", () => {
  const { stack, answer } = compose([lamp]);
  press("删除 lamp");
  press("执行某个情景模式");
  answer("sceneCallBack", 7);
  stack.pop();
  expect([isTextShown("evening"), isTextShown("启动设备")]).toEqual([true, false]);
  AppData.sceneMap.delete("7");
  act(() => emit("scene"));
  expect([isTextShown("evening"), isTextShown("启动设备")]).toEqual([false, true]);
  expect(saved()).toEqual([]);
});

test("going back with a changed step asks to save it", () => {
  const { top, stack, answer } = compose([lamp, zone()]);
  const delay = (seconds: number) => {
    press(/^延时/);
    answer("reloadAction", seconds);
    stack.pop();
  };
  delay(65);
  expect([asksToSave(), asksToSave()]).toEqual([true, false]);
  delay(30);
  expect(asksToSave()).toBe(false);
  // Changes by another phone don't cause the prompt.
  AppData.defenceMap.delete("5");
  act(() => emit("defence"));
  expect(asksToSave()).toBe(false);
  press("删除 lamp");
  expect(asksToSave()).toBe(true);
  answerDialog("保存");
  expect([reloadAction.mock.lastCall, top().name]).toEqual([[[]], "below"]);
});

const saveButton = vi.fn();
const virtual = (attachInfo: AttachInfo) =>
  creatObjForVirtualDevice({ vdeviceId: 3, masterDeviceKey: "T", channel: 1, alias: "remote", attachInfo });
const key = { type: 4, infrared_send_code: 0, infrared_send_key: 257 };

test.each<[what: string, info: AttachInfo, action: Fields | undefined, taps: string[], result: Fields | undefined]>([
  ["a new action must be selected", switchControlObj, undefined, [], undefined],
  ["a new action with its own form must be selected, too", dimingLampObj, undefined, [], undefined],
  ["a new action that switches off", switchControlObj, undefined, ["关"], { type: 0, ch: 1, switch_ch1: false }],
  [
    "an action changed from off to on",
    switchControlObj,
    { ch: 1, switch_ch1: false },
    ["开"],
    { ch: 1, switch_ch1: true },
  ],
  ["an action with its own form", dimingLampObj, undefined, ["开"], { type: 1, switch_ch1: true, diming: 100 }],
  ["an appliance with one button", vTVBoxObj, undefined, ["开/关"], key],
  ["an appliance with one button, unchanged", vTVBoxObj, key, [], key],
])("saves the action of one device: %s", async (_what, info, action, taps, result) => {
  saveButton.mockClear();
  const item = info === vTVBoxObj ? virtual(info) : creatObjForDevice({ deviceKey: "D", alias: "D", attachInfo: info });
  const { top } = open(DLActionDeviceConfigPage, {
    device: { ...item, ...(action && { function: action }) },
    saveButton,
  });
  await screen.findByText("设置");
  taps.forEach(press);
  press("保存");
  expect(saveButton.mock.lastCall?.[0].function).toEqual(result);
  expect([toasts, top().name]).toEqual(result ? [[], "below"] : [["请选择一个状态"], "page"]);
});

test("saves the time limits of an action, or removes them", async () => {
  const item = creatObjForDevice(AppData.deviceMap.get("plug")!, { switch_ch1: true });
  const limited = { ...item, dlActionCron: "* * * ? * 2", dlActionTime: ["08:00:00,12:00:00"] };
  const { stack } = open(DLActionDeviceConfigPage, { device: limited, saveButton });
  await screen.findByText("周一");
  press(/^08:00-12:00/);
  act(() => (stack.routes().at(-1)!.params as Fields)["saveTimeAction"]({ cron: "* * * ? * 3", time: [] }));
  press("保存");
  expect(saveButton).toHaveBeenLastCalledWith({ ...item, dlActionCron: "* * * ? * 3" });
  press("删除");
  press("保存");
  expect(saveButton).toHaveBeenLastCalledWith(item);
});

test("a changed action and a changed selection of zones cause the unsaved-changes prompt", async () => {
  const device = creatObjForDevice(AppData.deviceMap.get("plug")!, { switch_ch1: true });
  const { unmount } = open(DLActionDeviceConfigPage, { device, saveButton });
  await screen.findByText("设置");
  press("关");
  expect(asksToSave()).toBe(true);
  answerDialog("保存");
  expect(saveButton.mock.lastCall![0].function).toMatchObject({ switch_ch1: false });
  unmount();

  const defenceCallBack = vi.fn();
  open(DLDefenceSelectPage, { defenceList: [], defenceCallBack } as Route["params"]);
  press("zone");
  expect(asksToSave()).toBe(true);
});

test("offers zones that can be disarmed, and keeps the action of a selected one", () => {
  AppData.defenceMap.set("8", { defenceId: 8, alias: "garden", defaultDefence: 1 });
  const defenceCallBack = vi.fn();
  const orders = () =>
    defenceCallBack.mock.lastCall![0].map(({ name, function: order }: SceneListItem) => [name, order]);
  const chosen = { type: "defence", defenceId: 5, name: "zone", function: { defenceState: "disable" } };
  open(DLDefenceSelectPage, { defenceList: [chosen], defenceCallBack } as Route["params"]);
  press("garden");
  press("保存");
  expect(orders()).toEqual([
    ["zone", { defenceState: "disable" }],
    ["garden", { defenceState: "enable" }],
  ]);
  press("zone");
  press("保存");
  expect(orders()[0]).toEqual(["zone", undefined]);
});

test.each<
  [time: number, typed: [hours: string, minutes: string, seconds: string] | undefined, result: number | string]
>([
  [3725, undefined, 3725],
  [0, ["", "", "3.0"], 30],
  [0, ["24", "59", "59"], 89_999],
  [0, ["25", "0", "0"], "时输入最大不能超过24"],
  [0, ["25", "60", "0"], "分输入最大不能超过60"],
  [0, ["24", "60", "60"], "秒输入最大不能超过60"],
])("an initial delay of %j s with the input %j results in %j", (time, typed, result) => {
  const reload = vi.fn();
  open(DLDelayTimeSettingPage, { time, reloadAction: reload });
  const fields = ["时", "分", "秒"];
  if (!typed)
    expect(fields.map((name) => screen.getByLabelText<HTMLInputElement>(name).value)).toEqual(["1", "2", "5"]);
  for (const [place, text] of typed?.entries() ?? []) type(fields[place]!, text);
  press("保存");
  expect([toasts, reload.mock.calls]).toEqual(typeof result === "string" ? [[result], []] : [[], [[result]]]);
});
