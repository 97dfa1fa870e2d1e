// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { creatObjForDefence, creatObjForDevice, type EditorItem, type SceneListItem } from "#app/automation/editorItem";
import { emit } from "#app/base/events";
import type { ActionListEntry, DeviceRecord, Fields, Id } from "#app/base/records";
import { describe } from "#app/catalogue/describe";
import { intercomDNAKEObj, intercomObj } from "#app/catalogue/kinds/intercoms";
import { AppData } from "#app/model/AppData";
import type { Route } from "#app/navigation/stack";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answerDialog, open, press, pressedButtons, toasts } from "#app/testing/page";
import type { ItemChoiceInputs } from "./openItemChoice";
import { SceneSelectDevice } from "./SceneSelectDevice";
import { TouchControlSceneSelectPage } from "./TouchControlSceneSelectPage";

const START = { type: 1, level: 100 };
const attachInfo = describe({ group: "lamp", scene: { supportCommon: true, jsonDefault: () => ({ ...START }) } });
const heater = describe({ group: "heating", scene: { supportCommon: true, jsonDefault: () => ({ ...START }) } });

function device(deviceKey: string, roomId: Id, more: Partial<DeviceRecord> = {}): DeviceRecord {
  const record = { deviceKey, alias: deviceKey, roomId, gatewayDeviceKey: "G", attachInfo, ...more };
  AppData.deviceMap.set(deviceKey, record);
  return record;
}
const action = (deviceKey: string, type = "controlDevice") =>
  ({ type, deviceKey, function: { level: 7 } }) as ActionListEntry;
const scene = (sceneId: number, roomId: Id, actionList: ActionListEntry[] = [], flag = 0) =>
  AppData.sceneMap.set(String(sceneId), { sceneId, alias: `scene ${sceneId}`, roomId, flag, actionList });

const pressNth = (name: string, place: number) => fireEvent.click(screen.getAllByRole("button", { name })[place]!);
const actions = (items: EditorItem[]) => items.map(({ name, function: action }) => [name, action]);

beforeEach(() => {
  logInToEmptyHome();
  for (const roomId of [1, 2]) AppData.roomMap.set(String(roomId), { roomId, roomName: `room ${roomId}` });
  device("lamp", 1);
  device("spot", "1");
  device("heater", 2, { attachInfo: heater });
  AppData.defenceMap.set("5", { defenceId: 5, alias: "zone", defaultDefence: 1 });
});

function choose(more: Partial<ItemChoiceInputs> = {}) {
  const getDeviceArray = vi.fn<ItemChoiceInputs["getDeviceArray"]>();
  const page = open(SceneSelectDevice, { selectedDevice: [], getDeviceArray, ...more });
  return { ...page, saved: () => getDeviceArray.mock.lastCall?.map(actions) };
}

test("returns all selected items, also those hidden by a filter, and keeps their earlier actions", () => {
  const before = creatObjForDevice(AppData.deviceMap.get("lamp")!, { level: 40 });
  const zone = creatObjForDefence(AppData.defenceMap.get("5")!);
  const { saved, top } = choose({ selectedDevice: [before], selectedDefence: [zone] });
  press("zone");
  press("heater");
  pressNth("选择全部", 0);
  expect(pressedButtons()).toEqual(["zone", "lamp", "spot", "heater"]);
  press("room 1");
  press("全部类型");
  fireEvent.click(screen.getByRole("option", { name: "暖通" }));
  expect(pressedButtons()).toEqual(["heater"]);
  press("取消全部");
  press("保存");
  expect(saved()).toEqual([
    [
      ["lamp", { level: 40, ch: 1 }],
      ["spot", START],
    ],
    [["zone", { defenceState: "enable" }]],
    [],
  ]);
  expect([before.function, top().name]).toEqual([{ level: 40, ch: 1 }, "below"]);
});

test("shows selected indoor stations as selected, and keeps the selection when a scene is copied", () => {
  for (const [deviceKey, attachInfo] of [
    ["hall unit", intercomObj],
    ["attic unit", intercomDNAKEObj],
  ] as const) {
    AppData.intercomMap.set(deviceKey, { deviceKey, alias: deviceKey, attachInfo });
  }
  const before = creatObjForDevice(AppData.intercomMap.get("attic unit")!, { switch_ch1: true });
  const { saved, top } = choose({ selectedIndoor: [before], isShowScene: true });
  expect(pressedButtons()).toEqual(["attic unit"]);
  press("attic unit");
  press("保存");
  expect([toasts, saved()]).toEqual([["请选择设备"], undefined]);
  press("hall unit");
  press("选择存在的情景模式");
  act(() => (top().params as { sceneCallBack(items: SceneListItem[]): void }).sceneCallBack([]));
  press("保存");
  expect(saved()).toEqual([[], [], [["hall unit", { switch_ch1: true }]]]);
});

test("doesn't save an empty selection, and removes devices that are deleted while the page is open", () => {
  const { saved, top } = choose();
  expect(screen.queryByText("防区")).toBeNull();
  press("lamp");
  AppData.deviceMap.delete("lamp");
  device("new", 2);
  act(() => emit("device", { topic: "", data: "" }));
  press("保存");
  expect([toasts, saved(), top().name]).toEqual([["选择设备"], undefined, "page"]);
  press("new");
  press("保存");
  expect(saved()).toEqual([[["new", START]], [], []]);
});

test.each<[isContainType: boolean, copied: Fields, expected: Fields]>([
  [false, { level: 7 }, { level: 7, ch: 1 }],
  [true, { level: 7 }, { type: 1, level: 7, ch: 1 }],
  [true, { switch_ch1_reverse: 1 }, START],
])("a copied scene replaces the selection (isContainType %s, action %j)", (isContainType, action, expected) => {
  const { saved, top } = choose({ isShowScene: true, isContainType });
  press("heater");
  press("选择存在的情景模式");
  const copied = creatObjForDevice(AppData.deviceMap.get("spot")!, action);
  act(() => (top().params as { sceneCallBack(items: SceneListItem[]): void }).sceneCallBack([copied]));
  expect(pressedButtons()).toEqual(["spot"]);
  press("保存");
  expect(saved()).toEqual([[["spot", expected]], [], []]);
});

test("for a panel's button, scenes are limited to its gateway", () => {
  const { top } = choose({ deviceType: "touchControl", gatewayDeviceKey: "G", isShowScene: true });
  press("选择存在的情景模式");
  expect(top().params).toMatchObject({ gatewayDeviceKey: "G" });
  press("保存");
  expect(toasts).toEqual(["请选择设备"]);
});

test("a changed selection causes the unsaved-changes prompt", () => {
  const { saved } = choose();
  press("lamp");
  press("返回");
  expect(saved()).toBeUndefined();
  answerDialog("保存");
  expect(saved()).toEqual([[["lamp", START]], [], []]);
});

test.each<[gateway: string | undefined, copied: string[]]>([
  [undefined, ["lamp", "far"]],
  ["G", ["lamp", "spot"]],
])("copies a scene's actions for devices behind the gateway %s, after a confirmation", (gatewayDeviceKey, names) => {
  device("far", 1, { gatewayDeviceKey: "H" });
  device("wifi", 1, { gatewayDeviceKey: "" });
  const zone = { type: "defence", defenceId: 5, defenceState: "enable" } as const;
  const list = [
    action("lamp"),
    zone,
    action("spot", "controlMqttDevice"),
    action("far"),
    action("wifi"),
    action("gone"),
  ];
  scene(1, 1, list);
  scene(2, 1, [], 1);
  const sceneCallBack = vi.fn<(items: SceneListItem[]) => void>();
  const { top } = open(TouchControlSceneSelectPage, { sceneCallBack, gatewayDeviceKey });
  press("保存");
  expect([toasts, screen.queryByText("scene 2")]).toEqual([["请选择一个情景模式"], null]);
  press("scene 1");
  press("保存");
  press("取消");
  expect(sceneCallBack).not.toHaveBeenCalled();
  press("保存");
  press("确定");
  expect(actions(sceneCallBack.mock.lastCall![0])).toEqual(names.map((name) => [name, { level: 7, ch: 1 }]));
  expect(top().name).toBe("below");
});

test.each<[taps: string[], chosen: Id]>([
  [[], 1],
  [["scene 1"], ""],
  [["scene 3"], 3],
])("selects one scene of a room, or none: taps on %j select %j", (taps, chosen) => {
  scene(1, 1);
  scene(2, 2);
  scene(3, "1");
  const sceneCallBack = vi.fn();
  open(TouchControlSceneSelectPage, { isNeedId: true, selectedId: "1", roomId: 1, sceneCallBack } as Route["params"]);
  expect(screen.queryByText("scene 2")).toBeNull();
  taps.forEach(press);
  press("保存");
  expect(sceneCallBack.mock.calls).toEqual([[chosen]]);
});
