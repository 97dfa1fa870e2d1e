// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import type { ComponentType } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields, RoomRecord } from "#app/base/records";
import { addRoom, deleteRoom, updateRoom } from "#app/communication/requests/RoomRequests";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { session } from "#app/model/session";
import type { Route } from "#app/navigation/stack";
import { fakeStorage as store } from "#app/testing/fakeStorage";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, answerDialog, open as openPage, press, toasts } from "#app/testing/page";
import { AddRoomPages } from "./AddRoomPages";
import { DeviceOfRoom } from "./DeviceOfRoom";
import { RoomOverviewPage } from "./RoomOverviewPage";

vi.mock(import("#app/communication/requests/RoomRequests"));

const HALL: RoomRecord = { roomId: 1, roomName: "hall", imageId: 5 };
const DELETED = "该房间已经被删除，请返回。";

const open = (Page: ComponentType<never>, { params, ...more }: Partial<Route> = {}) => openPage(Page, params, more);
const shows = (text: string) => screen.queryAllByText(text).length;
const notice = (cmd: string, data: Fields) =>
  act(() => emit("room", { topic: "", data: JSON.stringify({ cmd, data }) }));

function device(deviceKey: string, on: unknown, more: Partial<AttachInfo> = {}) {
  const attachInfo = { isShowHomePage: true, isCountDevice: true, onOffState: () => on, ...more } as AttachInfo;
  AppData.deviceMap.set(deviceKey, { deviceKey, alias: deviceKey, roomId: "1", stateInfo: "{}", attachInfo });
}

beforeEach(() => {
  logInToEmptyHome();
  vi.clearAllMocks();
  AppData.houseId = 7;
  AppData.roomMap.set("1", { ...HALL });
});

test("the rooms tab shows how many devices are on, and updates this after reports", async () => {
  AppData.roomMap.set("2", { roomId: 2, roomName: "attic", imageId: -1 });
  device("lit", true);
  device("dark", false);
  device("silent", undefined);
  device("curtain", true, { isCountDevice: false });
  device("gateway", true, { isShowHomePage: false });
  const { top } = open(RoomOverviewPage);
  const rows = () => screen.getAllByRole("button", { name: /\/\d+$/ }).map(({ textContent }) => textContent);
  expect(rows()).toEqual(["hall2/4", "attic0/0"]);
  device("dark", true);
  notifyRecordChanged("d:dark");
  await act(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done))));
  expect(rows()).toEqual(["hall3/4", "attic0/0"]);
  fireEvent.click(screen.getByText("hall"));
  expect(top()).toMatchObject({ name: "hall", component: "DeviceOfRoom", data: { roomId: 1 } });
  AppData.roomMap.clear();
  notice("delRoomNew", { roomId: 1 });
  expect([shows("未创建房间"), shows("可快速查看房间中设备的运行状态")]).toEqual([1, 0]);
  press("添加房间");
  expect(top().component).toBe("AddRoomPages");
});

test("the rooms tab offers a retry if the home couldn't be loaded, instead of reporting no rooms", () => {
  AppData.roomMap.clear();
  Object.assign(session, { loaded: false, failed: true });
  open(RoomOverviewPage);
  expect([shows("未创建房间"), shows("重试")]).toEqual([0, 1]);
});

test("a room's page shows when the room is renamed or deleted", () => {
  const { top } = open(DeviceOfRoom, { data: AppData.roomMap.get("1") });
  expect([shows("该房间没有任何情景模式"), shows("该房间没有任何设备")]).toEqual([1, 1]);
  // A new connection replaces the record object.
  AppData.roomMap.set("1", { ...HALL, roomName: "salon" });
  notice("updateRoom", { roomId: 1 });
  notice("delRoomNew", { roomId: 2 });
  expect([shows("salon"), shows(DELETED), toasts]).toEqual([1, 0, []]);
  const addDevice = () => {
    press("添加");
    fireEvent.click(screen.getByRole("menuitem", { name: "添加设备" }));
  };
  addDevice();
  expect(top()).toMatchObject({ component: "ScanandInputPage", params: { roomId: 1, roomName: "salon" } });

  const before = top();
  AppData.roomMap.delete("1");
  notice("delRoomNew", { roomId: "1" });
  expect([shows(DELETED), toasts.splice(0)]).toEqual([2, ["该房间已经被删除， 请返回。"]]);
  addDevice();
  expect([toasts, top()]).toEqual([[DELETED], before]);
});

test.each([
  ["", "请输入房间名称"],
  ["hall😀", "名称不能包含Emoji表情"],
  ["一二三四五六七八九十一二三四五", "房间名称过长"],
  ["一二三四五六七八九十一二三四", undefined],
  ["hall🦉", undefined],
])("the error after saving a room named '%s' is: %s", (roomName, fault) => {
  open(AddRoomPages, { params: { isAddRoom: false, roomData: { ...HALL, roomName } } });
  press("保存");
  expect(toasts).toEqual(fault ? [fault] : []);
  const sent = vi.mocked(updateRoom).mock.calls.map(([body]) => body);
  expect(sent).toEqual(fault ? [] : [{ roomId: 1, roomName, imageId: 5 }]);
});

test("saves unchanged fields of a room with the current values of the model", () => {
  const { top } = open(AddRoomPages, { params: { isAddRoom: false, roomData: AppData.roomMap.get("1") } });
  press("房间图标");
  act(() => (top().params!["getImageId"] as (place: number) => void)(1));
  AppData.roomMap.set("1", { ...HALL, roomName: "salon", imageSource: "hall" });
  act(() => emit("room"));
  expect(shows("salon")).toBe(1);
  press("保存");
  expect(vi.mocked(updateRoom).mock.lastCall![0]).toEqual({ roomId: 1, roomName: "salon", imageId: 6 });
});

test("adds a room, keeps the input after an error, and closes only the editor after a success", () => {
  const { stack, top } = open(AddRoomPages, { params: { isAddRoom: true } });
  press("房间名称 客厅1");
  const name = screen.getByRole("textbox");
  fireEvent.change(name, { target: { value: "一二三四五六七八九" } });
  press("确定");
  expect(toasts.splice(0)).toEqual(["最大长度为8个汉字或16个字母"]);
  fireEvent.change(name, { target: { value: "阁楼" } });
  press("确定");
  press("房间图标");
  expect(top()).toMatchObject({ component: "RoomSelectPicture", params: { imageId: 0 } });
  act(() => (top().params!["getImageId"] as (place: number) => void)(4));

  press("保存");
  const [body, ok, fail] = vi.mocked(addRoom).mock.lastCall!;
  expect(body).toEqual({ houseId: 7, roomName: "阁楼", imageId: 0 });
  act(() => fail("房间操作失败"));
  expect([toasts.splice(0), shows("阁楼"), shows("正在添加")]).toEqual([["房间操作失败"], 1, 0]);
  // The icon grid is still on top, as a page opened by a notification could be.
  const grid = top();
  press("保存");
  act(() => ok({ data: { roomId: 9 } }));
  expect([toasts.splice(0), top() === grid]).toEqual([["添加房间成功"], true]);
  stack.pop();
  press("保存");
  act(() => ok({ data: { roomId: 9 } }));
  expect(top().name).toBe("below");
});

test("a retry after a lost reply doesn't add the room twice", () => {
  const onAdded = vi.fn();
  open(AddRoomPages, { params: { isAddRoom: true, onAdded } });
  press("保存");
  const [{ roomName, imageId }, , fail] = vi.mocked(addRoom).mock.lastCall!;
  AppData.roomMap.set("9", { roomId: 9, roomName, imageId });
  act(() => fail("网络请求失败"));
  press("保存");
  expect(addRoom).toHaveBeenCalledOnce();
  expect(vi.mocked(updateRoom).mock.lastCall![0]).toEqual({ roomId: 9, roomName, imageId });
  answer(updateRoom);
  expect(onAdded.mock.calls).toEqual([[{ roomId: 9, roomName }]]);
});

test("going back from a new room offers to save it; without the cloud the room can't be edited", () => {
  const { top, unmount } = open(AddRoomPages, { params: { isAddRoom: true } });
  press("房间名称 客厅1");
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "阁楼" } });
  press("确定");
  press("返回");
  expect(top().name).toBe("page");
  answerDialog("保存");
  expect(vi.mocked(addRoom).mock.lastCall![0]).toMatchObject({ roomName: "阁楼" });
  unmount();
  flags.__login__ = false;
  open(AddRoomPages, { params: { isAddRoom: true } });
  expect(screen.getByText("房间名称").closest("[inert]")).not.toBeNull();
});

test.each([
  // The record; then, if nothing is changed: index in the icon grid, sent `imageId`, photos stored on the phone.
  [{ imageId: 40 }, 0, 40, {}],
  [{ imageId: "5" }, 12, 5, {}],
  [{ imageId: -1 }, -1, -1, { 1: "house/room_icon_01.png" }],
  [{ imageId: 5, imageSource: { uri: "photo" } }, -1, -1, { 1: { uri: "photo" } }],
])("keeps or replaces the icon of a room with %o", (picture, place, imageId, kept) => {
  store.set("roomLocalImage", JSON.stringify({ 1: { uri: "photo" }, 2: "other" }));
  const roomData = { ...HALL, ...picture };
  AppData.roomMap.set("1", roomData);
  const { top } = open(AddRoomPages, { params: { isAddRoom: false, roomData } });
  press("保存");
  const [body, ok] = vi.mocked(updateRoom).mock.lastCall!;
  act(() => ok({}));
  expect([body.imageId, JSON.parse(store.get("roomLocalImage")!)]).toEqual([imageId, { 2: "other", ...kept }]);
  press("房间图标");
  expect(top().params!["imageId"]).toBe(place);
  act(() => (top().params!["getImageId"] as (place: number) => void)(1));
  press("保存");
  act(() => vi.mocked(updateRoom).mock.lastCall![1]({}));
  expect([vi.mocked(updateRoom).mock.lastCall![0].imageId, store.get("roomLocalImage")]).toEqual([6, '{"2":"other"}']);
});

test.each([
  ["stays open if a room can't be deleted", [HALL], ["操作失败，请重试"], "page"],
  ["closes if another phone has already deleted the room", [], ["删除房间成功"], "below"],
])("the room page %s", (_, rooms, messages, shown) => {
  vi.useFakeTimers();
  AppData.roomMap = new Map(rooms.map((room) => [String(room.roomId), room]));
  const { top } = open(AddRoomPages, { params: { isAddRoom: false, roomData: HALL } });
  press("删除房间");
  press("确定");
  act(() => vi.advanceTimersByTime(1000));
  act(() => vi.mocked(deleteRoom).mock.lastCall![2]("操作失败，请重试"));
  expect([toasts, top().name]).toEqual([messages, shown]);
});

test("deletes a room 1 s after the confirmation, even if the page has closed, and never the default room", () => {
  vi.useFakeTimers();
  const { unmount, top } = open(AddRoomPages, { params: { isAddRoom: false, roomData: HALL } });
  press("删除房间");
  press("确定");
  act(() => vi.advanceTimersByTime(999));
  expect([vi.mocked(deleteRoom).mock.calls, shows("正在删除")]).toEqual([[], 1]);
  unmount();
  vi.advanceTimersByTime(1);
  const [body, ok] = vi.mocked(deleteRoom).mock.lastCall!;
  ok({});
  expect([body, toasts, top().name]).toEqual([{ houseId: 7, roomId: 1 }, ["删除房间成功"], "page"]);

  open(AddRoomPages, { params: { isAddRoom: false, roomData: { ...HALL, status: 1 } } });
  expect(screen.queryByText("删除房间")).toBe(null);
});
