// @vitest-environment happy-dom
import { act, fireEvent, render, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import type { ActionListEntry, DeviceAction, DeviceRecord, Fields, SceneRecord } from "#app/base/records";
import { onOffAction } from "#app/catalogue/actions";
import { describe } from "#app/catalogue/describe";
import { boundsTrigger, choiceTrigger, triggerBlock } from "#app/catalogue/triggers";
import {
  AddDeviceLink,
  DelScene,
  StartScene,
  UpdateDeviceLink,
  UpdateDeviceLinkState,
} from "#app/communication/requests/SceneRequests";
import { AppData } from "#app/model/AppData";
import { type TriggerPickerProps, triggerPickers } from "#app/navigation/screenRegistries";
import type { DelayInputs } from "#app/pages/editors/step/openDelay";
import type { StepInputs } from "#app/pages/editors/step/openStep";
import type { TriggerChoiceInputs } from "#app/pages/editors/trigger/openTriggerChoice";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, isTextShown, open, press, pressAndHold, toasts, type } from "#app/testing/page";
import { MessageDialogQueue } from "#app/widgets/dialogs/MessageDialogQueue";
import { DeviceLinkagePage } from "./DeviceLinkagePage";
import { DeviceLinkNewAddEditPage } from "./DeviceLinkNewAddEditPage";

vi.mock(import("#app/communication/requests/SceneRequests"));

const people = choiceTrigger([
  ["有人", { people: true }],
  ["无人", { people: false }],
]);
const light = boundsTrigger("illumination", "Lux");
const users = { keyword: ["user_no"], charType: "string" as const, label: () => ({ message: "somebody" }) };
const lamp = describe<Fields>({ picture: "d_on_lamp", scene: onOffAction(0, "power") });
const sensor = describe<Fields>({
  picture: "d_on_lamp",
  deviceLink: triggerBlock("OtherDeviceLinkPage", { people, light }, { triggerShowSwitch: true }),
});
const lock = describe<Fields>({ picture: "d_on_lamp", deviceLink: triggerBlock("TestPicker", { unknow: users }) });

/** A picker for the users of a lock. One button adds a user, the other returns no condition. */
const TestPicker = ({ condition, okButton }: TriggerPickerProps) => (
  <>
    <button type="button" onClick={() => okButton({ enum: [...condition!["enum"], "9"] })}>
      one more
    </button>
    <button type="button" onClick={() => okButton()}>
      nobody
    </button>
  </>
);
triggerPickers.add({ TestPicker: async () => TestPicker });

const turn = (deviceKey: string, power: boolean, sort = "0", delay = 0): DeviceAction => ({
  type: "controlDevice",
  deviceKey,
  cmd: "write",
  function: { power },
  delay,
  sort,
});
const zone = (defenceState: "enable" | "disable", defenceId = "5"): ActionListEntry => ({
  sort: "0",
  type: "defence",
  defenceId,
  defenceState,
  delay: 0,
});
const scene = (sceneId: string, sort: string, delay: number): ActionListEntry => ({
  sort,
  type: "smartScene",
  sceneId,
  delay,
});
const sees = (deviceKey: string, isSeen: boolean) => ({ deviceKey, function: { people: isSeen }, type: "device" });
const darker = {
  deviceKey: "door",
  function: { max: 60 },
  type: "device",
  keyword: ["illumination"],
  charType: "double",
};
const unlocked = (...numbers: string[]) => ({
  deviceKey: "lock",
  function: { enum: numbers },
  type: "stateless",
  keyword: ["user_no"],
  charType: "string",
});
const group = (category: string, expression: object[], relationship = "or") => ({ relationship, category, expression });
const NIGHTLY = { type: "timing", time: "0 30 22 * * ?", status: "start" };

const HOMECOMING = {
  sceneId: 601,
  houseId: 7,
  alias: "homecoming",
  flag: 1,
  state: "disable",
  mode: 1,
  sendType: 2,
  type: "0",
  dateCondition: { cron: "* * * ? * 2,4" },
  triggerListV2: {
    relationship: "and",
    expression: [
      group("time", [NIGHTLY]),
      group("people", [sees("door", true), sees("hall", false)], "and"),
      group("light", [darker]),
      group("unknow", [unlocked("1"), unlocked("2", "3")]),
    ],
  },
  // A save keeps a zone and a scene that don't exist any more.
  actionList: [
    zone("disable"),
    zone("enable", "99"),
    turn("lamp", true),
    { ...turn("desk", false), cron: "* * * ? * 7", time: ["08:00:00,12:00:00"] },
    scene("501", "1", 30),
    scene("999", "2", 5),
    turn("lamp", false, "2", 5),
  ],
} satisfies SceneRecord;
/** The old format, in which conditions had no categories. */
const OLD = {
  sceneId: 602,
  houseId: 7,
  alias: "old",
  flag: 1,
  state: "enable",
  type: "1",
  triggerList: [{ sort: "0", type: "device", deviceKey: "door", cmd: "write", function: { people: true } }, NIGHTLY],
  actionList: [turn("lamp", true)],
} as SceneRecord;

const edit = (sceneId?: number) =>
  open(DeviceLinkNewAddEditPage, sceneId ? { sceneData: AppData.sceneMap.get(String(sceneId)) } : {});
const sent = (): Fields => vi.mocked(UpdateDeviceLink).mock.lastCall![0];
const groups = (): Fields[] => sent()["triggerListV2"].expression;
const choose = (name: string, text: string, at = 0) =>
  fireEvent.click(within(screen.getAllByRole("group", { name })[at]!).getByRole("button", { name: text }));
/** Deletes the row by a long press, and confirms that. */
function remove(name: RegExp, at = 0): void {
  pressAndHold(screen.getAllByRole("button", { name })[at]!);
  press("确定");
}

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  AppData.houseId = 7;
  const devices = { door: sensor, hall: sensor, lock, lamp, desk: lamp };
  for (const [deviceKey, attachInfo] of Object.entries(devices)) {
    AppData.deviceMap.set(deviceKey, { deviceKey, alias: deviceKey, roomId: 1, attachInfo } as DeviceRecord);
  }
  AppData.roomMap.set("1", { roomId: 1, roomName: "downstairs" });
  AppData.defenceMap.set("5", { defenceId: 5, alias: "garden" });
  AppData.sceneMap.set("501", { sceneId: 501, alias: "welcome", flag: 0 });
  for (const linkage of [HOMECOMING, OLD]) AppData.sceneMap.set(String(linkage.sceneId), structuredClone(linkage));
});

test("saving a linkage keeps what the user didn't edit, and the edits are kept if saving fails", () => {
  const { top } = edit(601);
  press("保存");
  expect(sent()).toEqual(HOMECOMING);
  answer(UpdateDeviceLink, "too many");
  expect([toasts, top().name]).toEqual([["too many"], "page"]);
  choose("garden", "布防");
  choose("hall", "有人");
  press("保存");
  expect(sent()["actionList"]).toEqual([zone("enable"), ...HOMECOMING.actionList.slice(1)]);
  expect(groups()[1]!["expression"]).toEqual([sees("door", true), sees("hall", true)]);
  expect(AppData.sceneMap.get("601")).toEqual(HOMECOMING);
  answer(UpdateDeviceLink);
  expect(top().name).toBe("below");
});

test("a save keeps the steps of another phone, but asks before it replaces conditions that both have changed", () => {
  edit(601);
  press("切换");
  const actionList = [turn("desk", true)];
  const triggerListV2 = { relationship: "and", expression: [group("light", [darker])] };
  AppData.sceneMap.set("601", { ...HOMECOMING, actionList, triggerListV2 });
  press("保存");
  press("取消");
  expect(UpdateDeviceLink).not.toHaveBeenCalled();
  press("保存");
  press("确定");
  expect(sent()).toEqual({
    ...HOMECOMING,
    actionList,
    triggerListV2: { ...HOMECOMING.triggerListV2, relationship: "or" },
  });
});

test("opening a linkage in the old format converts it, also in the model", () => {
  edit(602);
  const { triggerList: _old, ...rest } = OLD;
  const people = { ...OLD.triggerList![0], function: { people: true } };
  const triggerListV2 = {
    relationship: "and",
    expression: [group("people", [people], "and"), group("time", [NIGHTLY], "and")],
  };
  expect(AppData.sceneMap.get("602")).toEqual({ ...rest, triggerListV2 });
  choose("door", "无人");
  press("保存");
  expect(sent()).toEqual({
    ...rest,
    type: "0",
    mode: 0,
    sendType: 0,
    triggerListV2: {
      relationship: "and",
      expression: [group("people", [sees("door", false)], "and"), group("time", [NIGHTLY], "and")],
    },
  });
});

test("edits the delay of a step, adds steps, and renumbers them after one was emptied", () => {
  vi.useFakeTimers();
  const { top, stack } = edit(601);
  expect(screen.getAllByText(/^(执行|再执行|\d+s后执行)$/).map(({ textContent }) => textContent)).toEqual([
    ...["执行", "再执行", "30s后执行", "再执行", "5s后执行"],
  ]);
  remove(/^welcome/);
  remove(/^desk/);
  press("5s后执行");
  const { time, reloadAction } = top().params as unknown as DelayInputs;
  act(() => {
    reloadAction(7);
    stack.pop();
  });
  press("添加分组");
  act(() => (top().params as unknown as StepInputs).reloadAction([turn("desk", true)]));
  press("保存");
  expect([time, sent()["actionList"]]).toEqual([
    5,
    [...HOMECOMING.actionList.slice(0, 3), scene("999", "1", 7), turn("lamp", false, "1", 7), turn("desk", true, "2")],
  ]);
});

test("changes the relationship of conditions, deletes conditions, and edits the users of a lock in its picker", async () => {
  edit(601);
  press("同时满足");
  press("切换");
  fireEvent.click(screen.getAllByRole("button", { name: /^lock/ })[0]!);
  fireEvent.click(await screen.findByText("one more"));
  fireEvent.click(screen.getAllByRole("button", { name: /^lock/ })[0]!);
  fireEvent.click(await screen.findByText("nobody"));
  vi.useFakeTimers();
  pressAndHold(screen.getByRole("button", { name: "定时" }));
  // The second one is the light condition.
  remove(/^door/, 1);
  press("保存");
  expect(sent()["triggerListV2"]).toEqual({
    relationship: "or",
    expression: [
      group("people", [sees("door", true), sees("hall", false)]),
      group("unknow", [unlocked("1", "9"), unlocked("2", "3")]),
    ],
  });
});

test("removes devices that are deleted while the editor is open; a step without existing devices can be deleted", () => {
  vi.useFakeTimers();
  edit(601);
  AppData.deviceMap.delete("door");
  AppData.deviceMap.delete("desk");
  AppData.sceneMap.delete("501");
  act(() => emit("device", { topic: "", data: "" }));
  expect([/^door/, /^desk/, /^welcome/].map((name) => screen.queryAllByRole("button", { name }).length)).toEqual([
    0, 0, 0,
  ]);
  remove(/^未知设备/);
  choose("hall", "有人");
  press("保存");
  expect(groups().map(({ category }) => category)).toEqual(["time", "people", "unknow"]);
  expect(sent()["actionList"].map(({ sort }: Fields) => sort)).toEqual(["0", "0", "0", "0", "1", "1"]);
});

test("a dialog about a step still works after the home has changed", () => {
  vi.useFakeTimers();
  edit(601);
  pressAndHold(screen.getByRole("button", { name: /^desk/ }));
  act(() => emit("device", { topic: "", data: "" }));
  press("确定");
  expect(screen.queryByRole("button", { name: /^desk/ })).toBe(null);
});

test("a new linkage shows what is missing one by one, and changed conditions cause the unsaved-changes prompt", () => {
  const { top, stack } = edit();
  const lacks = (text: string) => {
    press("保存");
    expect(toasts.at(-1)).toBe(text);
  };
  lacks("请输入设备联动名称");
  type("名称", "一二三四五六七八九");
  lacks("联动名称最大长度为8个汉字或16个字母");
  type("名称", "一二三四五六七八");
  lacks("请添加执行条件");
  expect(isTextShown("未添加条件")).toBe(true);
  press("所有条件");
  const { relationship, saveAction } = top().params as unknown as TriggerChoiceInputs;
  act(() => {
    saveAction(new Map([["time", { relationship: "or", items: [], times: [NIGHTLY as never] }]]));
    stack.pop();
  });
  expect([relationship, isTextShown("任意条件"), isTextShown("未添加条件")]).toEqual(["and", false, false]);
  lacks("请添加执行设备");
  press("点击添加结果");
  act(() => {
    (top().params as unknown as StepInputs).reloadAction([turn("lamp", true)]);
    stack.pop();
  });
  press("返回");
  expect(isTextShown("您将要退出此(设备联动)页面，是否保存对此页面的修改？")).toBe(true);
  fireEvent.click(within(screen.getByRole("alertdialog")).getByRole("button", { name: "保存" }));
  expect(vi.mocked(AddDeviceLink).mock.lastCall![0]).toEqual({
    houseId: 7,
    alias: "一二三四五六七八",
    flag: 1,
    state: "enable",
    mode: 0,
    sendType: 0,
    type: "0",
    triggerListV2: { relationship: "and", expression: [group("time", [NIGHTLY])] },
    actionList: [turn("lamp", true)],
  });
});

test("opening the selection of conditions alone doesn't cause the unsaved-changes prompt", () => {
  const { top, stack } = edit();
  press("任意条件");
  act(() => stack.pop());
  press("返回");
  expect(top().name).toBe("below");
});

test("deletes a linkage after a confirmation", () => {
  const { top } = edit(601);
  press("删除");
  press("确定");
  expect(isTextShown("正在保存")).toBe(true);
  answer(DelScene);
  expect(top().name).toBe("below");
});

test("a linkage's switch shows the requested state, then that reported by the cloud", () => {
  const { top } = open(DeviceLinkagePage);
  const isOn = () => screen.getByRole("switch", { name: "homecoming" }).getAttribute("aria-checked") === "true";
  const flip = () => fireEvent.click(screen.getByRole("switch", { name: "homecoming" }));
  expect([isOn(), isTextShown("welcome"), screen.getAllByText("执行").length]).toEqual([false, false, 1]);
  flip();
  expect(isOn()).toBe(true);
  answer(UpdateDeviceLinkState, "too late");
  expect([isOn(), toasts]).toEqual([false, ["失败"]]);
  flip();
  answer(UpdateDeviceLinkState);
  expect([isOn(), toasts.at(-1)]).toEqual([true, "成功"]);
  fireEvent.click(screen.getByRole("switch", { name: "old" }));
  answer(UpdateDeviceLinkState);
  expect(isOn()).toBe(true);
  act(() => emit("scene"));
  expect(isOn()).toBe(false);

  render(<MessageDialogQueue />);
  press("执行");
  answer(StartScene, "the house sleeps");
  press("执行");
  answer(StartScene);
  expect([toasts.at(-1), isTextShown("执行成功 有防区已被删除")]).toEqual(["the house sleeps", true]);
  press("homecoming");
  expect(top()).toMatchObject({ component: "DeviceLinkNewAddEditPage", params: { sceneData: { sceneId: 601 } } });
});
