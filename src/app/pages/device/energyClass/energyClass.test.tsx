// @vitest-environment happy-dom

import { screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { flags } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { energyClassOf, replaceClassInTag } from "#app/catalogue/classTag";
import {
  addClassInfo,
  deleteClassInfo,
  getClassInfo,
  updateClassInfo,
  updateDevice,
} from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { settingsViews } from "#app/navigation/screenRegistries";
import { DeviceInfoView } from "#app/pages/device/edit/DeviceInfoView";
import { fakeStorage } from "#app/testing/fakeStorage";
import { advanceTimers, answer, isTextShown, open, press, pressedButtons, toasts, type } from "#app/testing/page";
import { ChooseDeviceClass } from "./ChooseDeviceClass";
import { ClassManagePage } from "./ClassManagePage";
import { EditClassManagePage } from "./EditClassManagePage";
import "./screens";

vi.mock(import("#app/communication/requests/DeviceRequests"));
beforeEach(() => {
  vi.resetAllMocks();
  vi.useFakeTimers();
  flags.__login__ = true;
  session.loaded = true;
});

const classEntry = (categoryname: string) => ({ group_id: 1, categoryname });
const other = { group_id: 2, categoryname: "一层" };
const tagOf = (...energy: object[]) => JSON.stringify({ energy });

function addDevice(tag?: string): DeviceRecord {
  const record = { deviceKey: "S", tag };
  AppData.deviceMap.set("S", record);
  return record;
}

test.each<[tag: string | undefined, name: string, next: string]>([
  [undefined, "未选择", tagOf(classEntry("空调"))],
  ["no tag", "未选择", tagOf(classEntry("空调"))],
  ['{"energy":7}', "未选择", tagOf(classEntry("空调"))],
  [tagOf(other), "未选择", tagOf(classEntry("空调"), other)],
  [tagOf(other, classEntry("冰箱"), classEntry("照明")), "冰箱", tagOf(other, classEntry("空调"), classEntry("照明"))],
])("the tag %s contains the class %s, and changing the class keeps the other entries", (tag, name, next) => {
  const device = { deviceKey: "S", tag };
  expect([energyClassOf(device), replaceClassInTag(device, "空调")]).toEqual([name, next]);
});

const written = () => vi.mocked(updateDevice).mock.calls.map(([{ tag }]) => tag);

test("a selected class is marked immediately, and saved after 2 s", () => {
  open(ChooseDeviceClass, { deviceData: addDevice(tagOf(classEntry("旧名"))) });
  expect(screen.getByRole("status").textContent).toBe("请稍后");
  answer(getClassInfo, { tagList: ["照明", "空调"] });
  expect([isTextShown("旧名"), fakeStorage.get("tagList")]).toEqual([true, '["照明","空调"]']);
  press(/选择分项/);
  expect(pressedButtons()).toEqual([]);
  press("空调");
  // Another phone has changed the tag in the meantime.
  addDevice(tagOf(other, classEntry("旧名")));
  advanceTimers(1999);
  expect([pressedButtons(), written()]).toEqual([["空调"], []]);
  advanceTimers(1);
  expect(written()).toEqual([tagOf(other, classEntry("空调"))]);
  answer(updateDevice);
  expect(AppData.deviceMap.get("S")).toMatchObject({ tag: tagOf(other, classEntry("空调")) });
});

test("tapping the marked class removes it, and an error restores it", () => {
  open(ChooseDeviceClass, { deviceData: addDevice(tagOf(classEntry("空调"))) });
  answer(getClassInfo, { tagList: ["照明", "空调"] });
  press(/选择分项/);
  press("空调");
  expect(pressedButtons()).toEqual([]);
  advanceTimers(2000);
  expect(written()).toEqual([tagOf(classEntry("未选择"))]);
  answer(updateDevice, "网络请求失败");
  expect([pressedButtons(), toasts]).toEqual([["空调"], ["网络请求失败"]]);
});

test("nothing is saved while only the cached home is loaded, because it contains no tags", () => {
  session.loaded = false;
  open(ChooseDeviceClass, { deviceData: addDevice() });
  answer(getClassInfo, { tagList: ["照明"] });
  press(/选择分项/);
  press("照明");
  advanceTimers(2000);
  expect([written(), toasts, pressedButtons()]).toEqual([[], ["设置失败"], []]);
});

test("the list of classes is passed on whenever it is loaded, also after a change whose page was closed early", () => {
  const changeBlock = vi.fn();
  const { stack, top } = open(ClassManagePage, { changeBlock });
  answer(getClassInfo, { tagList: ["照明"] });
  press("照明");
  expect(top().params).toMatchObject({ chooseInfo: "照明" });
  const editor = open(EditClassManagePage, top().params);
  press("删除");
  editor.unmount();
  answer(deleteClassInfo);
  answer(getClassInfo, { tagList: [] });
  expect([changeBlock.mock.calls, toasts]).toEqual([[[["照明"]], [[]]], ["已删除"]]);
  expect(isTextShown("暂无数据")).toBe(true);
  stack.pop();
  press("新增");
  expect(top().params).toMatchObject({ chooseInfo: "" });
});

test("classes that can't be loaded are neither passed on nor stored", () => {
  const changeBlock = vi.fn();
  open(ClassManagePage, { changeBlock });
  answer(getClassInfo, "网络请求失败");
  expect([toasts, isTextShown("暂无数据"), changeBlock.mock.calls, [...fakeStorage]]).toEqual([[], false, [], []]);
});

test.each<[chooseInfo: string, name: string, told: string | undefined, body?: object]>([
  ["", " ", "请输入名称"],
  ["", "一二三四", undefined, { tagList: ["一二三四"] }],
  ["", "一二三四a", "分项名称最大长度为4个汉字或8个字母"],
  ["旧名", "一二三四a", undefined, { oldTag: "旧名", newTag: "一二三四a" }],
  ["旧名", "一二三四五a", "分项名称最大长度为5个汉字或10个字母"],
])("saving the class %j as %j shows the error %s", (chooseInfo, name, toast, body) => {
  const [send, done, failed] = chooseInfo
    ? ([updateClassInfo, "修改成功", "修改失败"] as const)
    : ([addClassInfo, "添加成功", "添加失败"] as const);
  const editBlock = vi.fn();
  const { top } = open(EditClassManagePage, { chooseInfo, editBlock });
  type("名称：", name);
  press("完成");
  expect([toasts, vi.mocked(send).mock.calls.map(([sent]) => sent)]).toEqual([
    toast ? [toast] : [],
    body ? [body] : [],
  ]);
  if (!body) return;
  answer(send, "发生错误");
  // Perhaps only the reply was lost.
  expect([toasts, top().name, editBlock.mock.calls.length]).toEqual([[failed], "page", 1]);
  press("完成");
  answer(send);
  expect([toasts.at(-1), top().name, editBlock.mock.calls.length]).toEqual([done, "below", 2]);
});

test.each([
  [DeviceType.TYPE_POWER_MONITOR, true],
  [DeviceType.TYPE_SOCKET_BLE_10A, true],
  [DeviceType.TYPE_SOCKET_BLE_16A, false],
])("the edit page of %s contains the energy class: %j", async (deviceType, asks) => {
  vi.useRealTimers();
  await settingsViews.prepare("ChooseDeviceClass");
  AppData.deviceMap.set("S", { deviceKey: "S", deviceType });
  open(DeviceInfoView, {}, { data: { deviceKey: "S" } });
  expect(isTextShown("选择分项：")).toBe(asks);
});
