// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord, MeterRecord } from "#app/base/records";
import { updateDeviceRoom, updateElecMeter } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answerDialog, nextPaint, open as openPage, press, pressedButtons, toasts } from "#app/testing/page";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { ChangeRoomPage } from "./ChangeRoomPage";
import { DeviceManagerView } from "./DeviceManagerView";

vi.mock(import("#app/communication/requests/DeviceRequests"));
vi.mock(import("#app/widgets/lists/CommonCell_PTP"), { spy: true });

const message = { topic: "", data: "{}" };
const open = (...page: Parameters<typeof openPage>) => openPage(...page).top;

const kind = (group: string) => ({ groupFilterType: `groupFilter${group}` }) as AttachInfo;
function add(alias: string, roomId?: number | string, group = "Lamp"): DeviceRecord {
  const record: DeviceRecord = { deviceKey: alias, alias, attachInfo: kind(group) };
  if (roomId !== undefined) record.roomId = roomId;
  (group === "Gateway" ? AppData.gatewayMap : AppData.deviceMap).set(alias, record);
  return record;
}

beforeEach(() => {
  logInToEmptyHome();
  vi.clearAllMocks();
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  AppData.roomMap.set("2", { roomId: "2", roomName: "attic" });
  AppData.roomMap.set("3", { roomId: 3, roomName: "cellar" });
});

/** Texts of the list, with headings in brackets. */
const list = () =>
  [...document.querySelectorAll(".sectionhead, .row")].map(({ className, textContent }) =>
    className === "sectionhead" ? `[${textContent}]` : textContent,
  );

test("lists all devices by type and room, filters them, and opens their pages", () => {
  add("lamp", "1");
  add("fan", 2, "Air");
  add("lost", 9);
  add("gate", undefined, "Gateway");
  const meter = (meterNo: string, type: number): MeterRecord => ({ meterNo, type, alias: meterNo });
  for (const entry of [meter("rail", 0), meter("plain", 1), meter("read", 2)])
    AppData.meterMap.set(entry.alias!, entry);
  const top = open(DeviceManagerView);
  const all = [
    "[路由器或网关]",
    "gate",
    "[门口机]",
    "门口机",
    "[电表]",
    "plain",
    "read",
    "[hall]",
    "lamp",
    "[attic]",
    "fan",
  ];
  expect(list()).toEqual(all);

  const choose = (group: string) => {
    fireEvent.click(document.querySelector(".filterbar button")!);
    fireEvent.click(screen.getByRole("option", { name: group }));
    return list();
  };
  expect(choose("其它类型")).toEqual(["[门口机]", "门口机"]);
  expect(choose("网关")).toEqual(["[路由器或网关]", "gate"]);
  expect(choose("音乐")).toEqual([]);
  expect(screen.queryByText("没有匹配的设备")).not.toBeNull();
  expect(choose("全部类型")).toEqual(all);

  press("lamp");
  expect(top()).toMatchObject({ name: "lamp", component: "DeviceInfoView", data: AppData.deviceMap.get("lamp") });
  fireEvent.click(screen.getAllByRole("button", { name: "门口机" })[1]!);
  expect(top()).toMatchObject({ name: "门口机", component: "DoorStationMonitorPage" });
  press("添加");
  fireEvent.click(screen.getByRole("menuitem", { name: "添加房间" }));
  expect(top()).toMatchObject({ component: "AddRoomPages", params: { isAddRoom: true } });
});

test("a collapsed section stays collapsed when devices change, until the filter changes", async () => {
  const lamp = add("lamp", 1);
  add("fan", 2);
  open(DeviceManagerView);
  press("hall");
  expect(list()).toEqual(["[门口机]", "门口机", "[hall]", "[attic]", "fan"]);
  // Another section before it, and another device in it.
  add("gate", undefined, "Gateway");
  add("new", 1);
  act(() => emit("intercom", message));
  act(() => emit("device", message));
  notifyRecordChanged("d:fan");
  await nextPaint();
  expect(list()).toEqual(["[路由器或网关]", "gate", "[门口机]", "门口机", "[hall]", "[attic]", "fan"]);
  press("hall");
  expect(list()).toContain("new");
  press("hall");
  lamp.alias = "LAMP";
  press("全部名称");
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "lam" } });
  press("确定");
  expect(list()).toEqual(["[hall]", "LAMP"]);
});

test("a report re-renders only the row of its device", async () => {
  const lamp = add("lamp", 1);
  add("fan", 1);
  open(DeviceManagerView);
  vi.mocked(CommonCell_PTP).mockClear();
  lamp.offline = true;
  notifyRecordChanged("d:lamp");
  act(() => emit("deviceState", message));
  await nextPaint();
  expect(vi.mocked(CommonCell_PTP).mock.calls.map(([{ title, isOffLine }]) => [title, isOffLine])).toEqual([
    ["lamp", true],
  ]);
  expect(screen.getByRole("button", { name: "lamp" }).getAttribute("aria-description")).toBe("离线");
});

test("deleting the last device resets the filter", () => {
  add("lamp", 1);
  add("gate", undefined, "Gateway");
  open(DeviceManagerView);
  press("全部类型");
  fireEvent.click(screen.getByRole("option", { name: "照明" }));
  expect(list()).toEqual(["[hall]", "lamp"]);
  AppData.deviceMap.clear();
  act(() => emit("device", message));
  expect(list()).toEqual(["[路由器或网关]", "gate", "[门口机]", "门口机"]);
});

test("without the cloud no device can be added, and a home without devices has no filter", () => {
  flags.__login__ = false;
  open(DeviceManagerView);
  expect(list()).toEqual(["[门口机]", "门口机"]);
  expect(screen.queryByRole("button", { name: "添加" })).toBeNull();
  expect(screen.queryByRole("button", { name: "全部类型" })).toBeNull();
});

test("without a save button a tap returns the room immediately, even if it was already selected", () => {
  const changeRoomIdAction = vi.fn();
  const top = open(ChangeRoomPage, { roomId: "1", isShowSave: false, changeRoomIdAction });
  expect(pressedButtons()).toEqual(["hall"]);
  expect(screen.queryByRole("button", { name: "保存" })).toBeNull();
  press("hall");
  expect(changeRoomIdAction).toHaveBeenCalledExactlyOnceWith(1);
  expect(top().name).toBe("below");
});

test.each([
  [{ deviceType: "switchControl" }, updateDeviceRoom, { deviceKey: "k", roomId: "2" }],
  [{ deviceType: "elecMeter", meterId: 7 }, updateElecMeter, { meterId: 7, roomId: "2" }],
  [{ meterNo: "n", type: 2, meterId: 7 }, updateElecMeter, { meterId: 7, roomId: "2" }],
  [undefined, updateDeviceRoom, { deviceKey: "k", roomId: "2" }],
])("saves the selected room for a device with the record %j", (data, request, body) => {
  const top = open(ChangeRoomPage, { roomId: 1, deviceKey: "k", isShowSave: true, data });
  press("attic");
  expect(pressedButtons()).toEqual(["attic"]);
  expect(request).not.toHaveBeenCalled();
  press("保存");
  const [sent, , fail] = vi.mocked(request).mock.lastCall!;
  expect(sent).toEqual(body);
  screen.getByText("请稍后");
  act(() => fail("no"));
  expect([toasts, pressedButtons(), top().name]).toEqual([["no"], ["attic"], "page"]);
  expect(screen.queryByText("请稍后")).toBeNull();
  press("保存");
  act(() => vi.mocked(request).mock.lastCall![1]({}));
  expect([toasts.at(-1), top().name]).toEqual(["更改房间成功", "below"]);
});

test("going back asks whether to save a new room, but not if the original one is selected again", () => {
  const params = { roomId: 1, deviceKey: "k", isShowSave: true };
  const top = open(ChangeRoomPage, params);
  press("attic");
  press("返回");
  expect(top().name).toBe("page");
  answerDialog("保存");
  expect(vi.mocked(updateDeviceRoom).mock.lastCall![0]).toEqual({ deviceKey: "k", roomId: "2" });
  act(() => vi.mocked(updateDeviceRoom).mock.lastCall![2]("no"));
  press("hall");
  press("返回");
  expect(top().name).toBe("below");
});
