// @vitest-environment happy-dom
import { act, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { addableKinds } from "#app/catalogue/adding/addableKinds";
import { startSearchBleDevice } from "#app/communication/command/Mqtt";
import { addDevice, getDeviceInfo } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { getWifiName } from "#app/platform/hotspots";
import { advanceTimers, answer, isTextShown, open, press, toasts, type } from "#app/testing/page";
import { AddBlueToothSocketPage } from "./AddBlueToothSocketPage";
import { ConfigDeviceFirstPage } from "./ConfigDeviceFirstPage";
import { DevicesofScanDevice } from "./DevicesofScanDevice";

vi.mock(import("#app/communication/command/Mqtt"), async (original) => ({
  ...(await original()),
  startSearchBleDevice: vi.fn(),
}));
vi.mock(import("#app/communication/requests/DeviceRequests"), () => ({ addDevice: vi.fn(), getDeviceInfo: vi.fn() }));
vi.mock(import("#app/platform/hotspots"), () => ({ getWifiName: vi.fn() }));
vi.mock(import("#app/platform/hostSettings"), () => ({ hostSettings: { socketPassword: "7" } }));

const endLook = vi.fn();
const gateway = (deviceKey: string, more: object = {}) =>
  AppData.gatewayMap.set(deviceKey, {
    deviceKey,
    alias: deviceKey,
    deviceType: "blueToothGateway",
    ...more,
  } as DeviceRecord);
const kindOf = (type: string) =>
  addableKinds()
    .flatMap(({ kinds }) => kinds)
    .find(({ deviceType }) => deviceType === type)!;

beforeEach(() => {
  flags.__login__ = true;
  vi.clearAllMocks();
  vi.mocked(getWifiName).mockReturnValue(endLook);
  AppData.gatewayMap.clear();
  AppData.roomMap.clear();
});

test.each([
  ["", "网关 插座 传感器 电表 背景音乐 其他"],
  ["gatewayorindoor", "网关"],
  ["socketBle10A", "插座"],
  ["sosButton", "传感器"],
  ["guidewayAmmeter", "电表"],
  ["infraredTransponderWifi", "其他"],
  ["diraruGateway", ""],
])("for a code of the type %j, shows the sections: %s", (deviceType, headings) => {
  open(DevicesofScanDevice, { deviceType });
  expect(screen.queryAllByRole("heading", { level: 2 }).map(({ textContent }) => textContent)).toEqual(
    headings.split(" ").filter(Boolean),
  );
});

const ANYWHERE = { sn: "", gatewayDeviceKey: "", isReplace: false, roomId: "", roomName: "" };
const scanResult = { deviceKey: "K" };
test.each([
  ["智能网关", "AddDiraruGatewayPage", { type: "scanDevice", gatewayType: "diraruGateway", ...ANYWHERE }],
  ["多功能网关", "AddDiraruGatewayPage", { type: "scanDevice", gatewayType: "multifunctionalGateway", ...ANYWHERE }],
  ["蓝牙网关", "AddDiraruGatewayPage", { type: "scanDevice", gatewayType: "diraruGateway", ...ANYWHERE }],
  ["WiFi智能插座", "ConfigDeviceFirstPage", { deviceData: kindOf("socketWiFi10A"), scanResult }],
  ["紧急按钮", "ConfigDeviceFirstPage", { deviceData: kindOf("sosButton"), scanResult }],
  ["电表", "AddElectricityMeter", ANYWHERE],
  ["采集器电表", "AddCollectorMeter", ANYWHERE],
  ["载波电能表", "page", { scanResult }],
  ["背景音乐", "DevicesofBackgroundMusicDevice", { type: "backgroundMusicDevice", ...ANYWHERE }],
])("%s opens %s", (tile, name, params) => {
  const { top } = open(DevicesofScanDevice, { scanResult });
  press(tile);
  expect(top()).toMatchObject({ name, params });
});

test("only online Bluetooth gateways can search for a Bluetooth socket; without one, the user can add one first", () => {
  gateway("away", { offline: true });
  gateway("plain", { deviceType: "diraruGateway" });
  const { top } = open(DevicesofScanDevice, { scanResult });
  press("蓝牙智能插座");
  expect([isTextShown("没有在线的蓝牙网关"), isTextShown("请选择插座所属网关")]).toEqual([true, false]);
  press("添加网关");
  expect([top().name, isTextShown("没有在线的蓝牙网关")]).toEqual(["ScanandInputPage", false]);

  gateway("near");
  gateway("nearer");
  press("蓝牙智能插座");
  expect(isTextShown("away") || isTextShown("plain")).toBe(false);
  press("nearer");
  expect(isTextShown("请选择插座所属网关")).toBe(false);
  const params = { currentGatewayDk: "nearer", deviceData: kindOf("socketBle10A"), scanResult };
  expect(top()).toMatchObject({ name: "ConfigDeviceFirstPage", params });
});

function search(deviceType: string, more: object = {}) {
  vi.useFakeTimers();
  const page = open(ConfigDeviceFirstPage, { deviceData: kindOf(deviceType), ...more });
  press("下一步");
  expect(isTextShown("搜索中")).toBe(false);
  press("我已经了解该设备使用方法");
  press("下一步");
  return page;
}
const found = (aid: number) => act(() => emit("bleSocketGateway", { aid }));

test("uses the first socket that a gateway reports before the timeout", () => {
  const { top, stack } = search("socketBle16A", { currentGatewayDk: "G" });
  expect(startSearchBleDevice).toHaveBeenCalledWith("G");
  advanceTimers(30_000);
  expect(toasts).toEqual(["超时，请尝试重试上述操作"]);
  found(1);
  expect(top().name).toBe("page");

  press("下一步");
  advanceTimers(29_000);
  found(4711);
  found(4712);
  advanceTimers(30_000);
  const params = { deviceAid: "4711", currentGatewayDk: "G", deviceType: "socketBle16A", imgUrl: "ble_socket_16" };
  expect(top()).toMatchObject({ name: "AddBlueToothSocketPage", params });
  expect(stack.getCurrentRoutes()).toHaveLength(2);
  expect(toasts).toHaveLength(1);
});

test("reads the key of a Wi-Fi device from the end of its hotspot's name", () => {
  const { top, stack } = search("gas");
  const tell = (name: string) => act(() => vi.mocked(getWifiName).mock.lastCall![2](name));
  tell("");
  advanceTimers(5000);
  expect(getWifiName).toHaveBeenCalledTimes(2);
  tell("VORNAKIT_GASSEN_abc");
  expect(top()).toMatchObject({ name: "AddWifiDevice", params: { deviceKey: "abc", isCanEdit: false } });
  expect(stack.getCurrentRoutes()).toHaveLength(2);
  advanceTimers(20_000);
  expect(getWifiName).toHaveBeenCalledTimes(2);
  expect(isTextShown("提示")).toBe(false);
});

test.each([
  ["socketWiFi16A", "32042010302", true],
  ["socketWiFi16A", "32042010301", false],
  ["socketWiFi10A", "32042010301", true],
])("a search for a %s accepts the hotspot of %s: %s", (kind, sn, isTaken) => {
  search(kind);
  const hotspot = { cmd: "hotspot", ssid: "VORNAKIT_PLUG_7", sn, deviceKey: "7" } as const;
  expect(vi.mocked(getWifiName).mock.lastCall![3]!(hotspot)).toBe(isTaken);
});

test("the user can enter the key if no hotspot is found", () => {
  const { top } = search("water");
  advanceTimers(11_000);
  expect(getWifiName).toHaveBeenCalledTimes(3);
  press("取消");
  expect(top().name).toBe("page");
  press("下一步");
  advanceTimers(11_000);
  press("确定");
  expect(top()).toMatchObject({ name: "AddWifiDevice", params: { deviceKey: "", isCanEdit: true } });
});

test("doesn't search if the code contains the key", () => {
  const { top } = search("socketWiFi16A", { scanResult });
  expect(getWifiName).not.toHaveBeenCalled();
  expect(top()).toMatchObject({ name: "AddWifiDevice", params: { deviceKey: "K", isCanEdit: false } });
});

test("leaving the page cancels the search", () => {
  const { unmount, top } = search("socketBle10A");
  unmount();
  found(1);
  advanceTimers(60_000);
  expect([top().name, toasts]).toEqual(["page", []]);
});

test("adds the socket whose aid is in the form, even if another one was found", () => {
  AppData.houseId = 5;
  AppData.roomMap.set("3", { roomId: 3, roomName: "Study" });
  const params = { imgUrl: "ble_socket_16", deviceAid: "11", currentGatewayDk: "G", deviceType: "socketBle16A" };
  const { stack } = open(AddBlueToothSocketPage, params);
  answer(getDeviceInfo, { sn: "S1", deviceKey: "K1", typeName: "Socket 16A" });
  type("名称：", "");
  press("完成");
  type("名称：", "Desk");
  type("A：", "");
  press("完成");
  expect(toasts).toEqual(["名称不能为空", "aid不能为空"]);

  type("A：", "22");
  press("完成");
  expect(addDevice).not.toHaveBeenCalled();
  expect(vi.mocked(getDeviceInfo).mock.lastCall![0]).toEqual({ aid: "22" });
  answer(getDeviceInfo, { sn: "S2", deviceKey: "K2", typeName: "Another" });
  expect(vi.mocked(addDevice).mock.lastCall![0]).toEqual({
    ...{ alias: "Desk", aid: "22", sn: "S2", deviceKey: "K2", password: "7", gatewayDeviceKey: "G" },
    ...{ roomId: 3, channel: "ble", houseId: 5, typeCode: "32042010304" },
  });
  answer(addDevice, "refused");
  expect(stack.getCurrentRoutes()).toHaveLength(2);
  press("完成");
  expect(getDeviceInfo).toHaveBeenCalledTimes(2);
  answer(addDevice);
  expect(toasts.slice(2)).toEqual(["refused", "添加设备成功"]);
  expect(stack.getCurrentRoutes()).toHaveLength(1);
});

test("adds a socket that the cloud doesn't know only if the gateway has found it", () => {
  open(AddBlueToothSocketPage, { imgUrl: "", deviceAid: "11", currentGatewayDk: "G", deviceType: "socketBle10A" });
  answer(getDeviceInfo, { sn: "S" });
  type("名称：", "Desk");
  type("A：", "22");
  press("完成");
  answer(getDeviceInfo, { sn: "S" });
  expect([toasts, vi.mocked(addDevice).mock.calls]).toEqual([["信息不全", "信息不全"], []]);
  type("A：", "11");
  press("完成");
  expect(vi.mocked(addDevice).mock.lastCall![0]).toMatchObject({ aid: "11", sn: "", deviceKey: "" });
});
