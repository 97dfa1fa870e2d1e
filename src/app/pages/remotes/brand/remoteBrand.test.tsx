// @vitest-environment happy-dom
import { fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { answer, isTextShown, open, press, toasts, type } from "#app/testing/page";
import { AddNewVirtualInfraredPage } from "./AddNewVirtualInfraredPage";
import { AddSocketRemotePage } from "./AddSocketRemotePage";
import { SocketChooseBrandPage } from "./SocketChooseBrandPage";

const cloud = vi.hoisted(() => ({
  getGrandList: vi.fn(),
  getIrextList: vi.fn(),
  addRemote: vi.fn(),
  getSocketDeviceInfo: vi.fn(),
}));
const devices = vi.hoisted(() => ({ addInfraredVirtualDevice: vi.fn(), updateInfraredVirtualDevice: vi.fn() }));
vi.mock(import("#app/communication/requests/SocketHttpAddRemote"), () => cloud);
vi.mock(import("#app/communication/requests/DeviceRequests"), () => devices);

const { addRemote, getGrandList, getIrextList, getSocketDeviceInfo } = cloud;
const { addInfraredVirtualDevice, updateInfraredVirtualDevice } = devices;
const SOCKET = { deviceKey: "S", roomId: 3 };
const REMOTE = { id: 8, vdeviceId: 8, masterDeviceKey: "M", type: 62, controlType: 0 };
const BRANDS = [
  { id: 4, name: "Nord" },
  { id: 2, name: "海岚" },
  { id: 3, name: "北海" },
];
const LEARN = "找不到我的品牌，立即学习遥控器";

/** Enters the name of the new remote. */
const called = (name: string) => {
  fireEvent.change(screen.getByPlaceholderText("请输入名称"), { target: { value: name } });
  press("确定");
};

beforeEach(() => vi.clearAllMocks());

test.each([
  [[], "热水器", 1, "60", 2],
  [[2, 3], "空调", 1, "61", 0],
  [[1, "2", 3, 4, 6], "机顶盒", 5, "63", 0],
  [[1, 2, 3, 4, 5, 6], "自定义", 7, "65", 2],
])("an IR blaster with remotes on the channels %j gets one for %s", (taken, alias, channel, kind, controlType) => {
  const selectDeviceList = taken.map((used) => ({ channel: used, type: 1 }));
  const callBack = vi.fn();
  const inputs = { selectDeviceList, callBack, maxNumber: 6, roomId: 3, deviceData: { deviceKey: "M" } };
  const { top } = open(AddNewVirtualInfraredPage, inputs);
  const remote = { alias, channel, roomId: 3, commonFlag: 1 };
  press(alias);
  expect(addInfraredVirtualDevice.mock.lastCall![0]).toEqual({
    ...remote,
    type: kind,
    masterDeviceKey: "M",
    controlType,
  });
  answer(addInfraredVirtualDevice, "网络请求失败");
  expect([toasts, selectDeviceList.length, top().name]).toEqual([["网络请求失败"], taken.length, "page"]);
  press(alias);
  answer(addInfraredVirtualDevice, { id: 70 });
  expect(selectDeviceList.at(-1)).toEqual({ ...remote, id: 70, type: Number(kind) });
  expect(callBack).toHaveBeenCalledExactlyOnceWith(selectDeviceList);
  expect(top().name).toBe("below");
});

test("the remote of a socket's water heater needs a name, and is taught immediately", () => {
  const { top, stack } = open(AddSocketRemotePage, { rowData: SOCKET });
  press("热水器");
  called("五个汉字了");
  expect(addInfraredVirtualDevice).not.toHaveBeenCalled();
  called("四个汉字");
  expect(addInfraredVirtualDevice.mock.lastCall![0]).toEqual({
    alias: "四个汉字",
    channel: 1,
    roomId: 3,
    type: "60",
    commonFlag: 1,
    masterDeviceKey: "S",
    controlType: 2,
    category: "2",
  });
  answer(addInfraredVirtualDevice, "网络请求失败");
  press("热水器");
  press("确定");
  answer(addInfraredVirtualDevice, { id: 70 });
  expect([toasts.at(-1), addInfraredVirtualDevice.mock.lastCall![0].alias]).toEqual(["添加遥控器成功", "四个汉字"]);
  const params = { deviceKey: "S", remoteId: 70, remoteName: "四个汉字", type: "60" };
  expect(top()).toMatchObject({ component: "SocketWaterEditPage", params });
  expect(stack.routes()).toHaveLength(3);
});

test("selecting an air conditioner for a socket replaces the page with the list of brands", () => {
  const { top, stack } = open(AddSocketRemotePage, { rowData: SOCKET });
  press("空调");
  expect(top()).toMatchObject({ component: "SocketChooseBrandPage", params: { rowData: SOCKET, rowType: "1" } });
  expect(stack.routes()).toHaveLength(2);
});

const choose = (rowData: Fields, rowType: string) => {
  const opened = open(SocketChooseBrandPage, { rowData, rowType });
  answer(getGrandList, BRANDS);
  return opened;
};

test("brands can be loaded again after an error, and filtered by a part of their name", () => {
  open(SocketChooseBrandPage, { rowData: SOCKET, rowType: "1" });
  answer(getGrandList, "网络请求失败");
  press("点击获取品牌列表");
  answer(getGrandList, BRANDS);
  const names = () => screen.getAllByRole("button").map(({ textContent }) => textContent);
  const shown = () => names().filter((name) => BRANDS.some((brand) => brand.name === name));
  expect(shown()).toEqual(["Nord", "海岚", "北海"]);
  for (const [text, matches] of [
    ["海", ["海岚", "北海"]],
    ["nord", []],
  ] as const) {
    type("点击输入搜索品牌", text);
    expect(shown()).toEqual(matches);
  }
  expect(isTextShown("点击获取品牌列表")).toBe(false);
});

test.each([
  ["1", "选择空调品牌", "SocketAirMatchPage", "InfraredAirEditPage"],
  ["2", "选择电视机品牌", "NewTVMatchPage", "NewTVConPage"],
  ["11", "选择机顶盒品牌", "NewTVBoxMatchPage", "NewTVBoxConPage"],
  ["7", "选择风扇品牌", "NewFanMatchPage", "NewFanConPage"],
])(
  "category %s: a brand opens its code sets, one without any changes nothing, and teaching needs a confirmation",
  (rowType, title, match, learn) => {
    const { top, stack, unmount } = choose(REMOTE, rowType);
    expect(isTextShown(title)).toBe(true);
    press("海岚");
    // The loading overlay blocks further taps.
    expect(isTextShown("请稍后")).toBe(true);
    expect(getIrextList).toHaveBeenCalledOnce();
    expect(getIrextList.mock.lastCall!.slice(0, 2)).toEqual([rowType, 2]);
    answer(getIrextList, [{ id: 11 }]);
    expect(top()).toMatchObject({ component: match, params: { rowData: REMOTE, rowType, irextList: [{ id: 11 }] } });
    expect([stack.routes().length, updateInfraredVirtualDevice.mock.calls.length]).toEqual([2, 0]);
    unmount();

    const other = choose(REMOTE, rowType);
    press("北海");
    answer(getIrextList, []);
    expect(toasts).toEqual(["此品牌没有相关码库"]);
    press(LEARN);
    press("取消");
    expect([updateInfraredVirtualDevice.mock.calls, isTextShown("北海")]).toEqual([[], true]);
    press(LEARN);
    press("确定");
    answer(updateInfraredVirtualDevice, "网络请求失败");
    expect(other.top().name).toBe("page");
    press(LEARN);
    press("确定");
    expect(updateInfraredVirtualDevice.mock.lastCall![0]).toEqual({ vdeviceList: [{ id: 8, controlType: 2 }] });
    answer(updateInfraredVirtualDevice);
    const params = { data: { ...REMOTE, controlType: 2 }, showType: "learn" };
    expect(other.top()).toMatchObject({ component: learn, params });
    expect(addInfraredVirtualDevice).not.toHaveBeenCalled();
  },
);

test("a socket gets a remote for teaching if its brand has no code sets", () => {
  const { top, stack } = choose(SOCKET, "1");
  press("Nord");
  answer(getIrextList, []);
  called("空调");
  expect(addInfraredVirtualDevice.mock.lastCall![0]).toMatchObject({ type: "61", controlType: 2, category: "1" });
  answer(addInfraredVirtualDevice, { id: 70 });
  const params = { deviceKey: "S", remoteId: 70, remoteName: "空调", type: "61" };
  expect(top()).toMatchObject({ component: "SocketAirEditPage", params });
  expect(stack.routes()).toHaveLength(2);
});

test("an older socket stores its remotes separately", () => {
  const rowData = { ...SOCKET, channel: 1 };
  const { top } = open(SocketChooseBrandPage, { rowData, rowType: "2", isOlder: true });
  expect(isTextShown("选择热水器品牌")).toBe(true);
  press(LEARN);
  called("空调");
  const body = { type: "2", deviceKey: "S", name: "空调", channel: 1, remoteIndexId: null, category: "1" };
  expect(addRemote.mock.lastCall![0]).toEqual(body);
  answer(addRemote, { id: 70, name: "空调", status: null, type: "2" });
  const params = { deviceKey: "S", remoteId: 70, remoteName: "空调", remoteStatus: null, type: "2" };
  expect(top()).toMatchObject({ component: "CustomEditPage", params });
});

test("an older socket doesn't get a second remote if the reply to the first request was lost", () => {
  const { top } = open(SocketChooseBrandPage, { rowData: SOCKET, rowType: "1", isOlder: true });
  const remote = { id: 71, name: "空调", status: null, type: "2" };
  const retryWith = (remotes: Fields[]) => {
    answer(addRemote, "网络请求失败");
    press(LEARN);
    called("空调");
    answer(getSocketDeviceInfo, remotes);
  };
  press(LEARN);
  called("空调");
  retryWith([{ ...remote, id: 70, name: "电视" }]);
  expect(addRemote).toHaveBeenCalledTimes(2);
  retryWith([remote]);
  expect(addRemote).toHaveBeenCalledTimes(2);
  expect(top()).toMatchObject({ component: "CustomEditPage", params: { deviceKey: "S", remoteId: 71 } });
});
