// @vitest-environment happy-dom
import { act, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import { scanningDevice_wifiSocket, sensorCLassDevice } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import { addDevice } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { joinDeviceToNetwork } from "#app/platform/hotspots";
import { fakeStorage } from "#app/testing/fakeStorage";
import { answer, isTextShown, open, press, toasts, type } from "#app/testing/page";
import { AddWifiDevice } from "./AddWifiDevice";
import { CommonWifiConfigPage } from "./CommonWifiConfigPage";

vi.mock(import("#app/communication/requests/DeviceRequests"));
vi.mock(import("#app/platform/hotspots"));

const [, socket] = scanningDevice_wifiSocket;
const [water] = sensorCLassDevice;

beforeEach(() => {
  vi.resetAllMocks();
  flags.__login__ = true;
  Object.assign(AppData, { houseId: 5, domain: "d", roomMap: new Map() });
});

test.each([
  ["socket", socket!, { tag: '{"energy":[{"group_id":1,"categoryname":"未分类"}]}' }],
  ["sensor", water!, {}],
])("registers a Wi-Fi %s, then opens the network setup above the first page", (_, deviceData, more) => {
  const { stack, top } = open(AddWifiDevice, { deviceKey: "7", deviceData, isCanEdit: false });
  type("名称：", "Desk");
  press("添加");
  const { gatewayDeviceKey } = deviceData;
  const own = { deviceKey: "7", roomId: null, alias: "Desk", channel: "wifi-m", houseId: 5, gatewayDeviceKey };
  expect(vi.mocked(addDevice).mock.lastCall![0]).toEqual({ ...own, ...more });

  answer(addDevice, { brokerInfo: '{"brokerName":"n"}' });
  press("取消");
  expect(top().name).toBe("page");
  press("添加");
  answer(addDevice, { brokerInfo: '{"brokerName":"n"}' });
  press("下一步");
  expect(stack.getCurrentRoutes().map(({ name }) => name)).toEqual(["below"]);
  const { component, params } = top();
  expect(component).toBe("CommonWifiConfigPage");
  expect(params).toMatchObject({ deviceData, deviceKey: "7", broker: { domain: "d", brokerName: "n" } });
  expect(toasts).toEqual([]);
  params!["done"]({});
  expect(toasts).toEqual(["添加设备成功，设备正在联网中"]);
});

test("shows an error and stays open if the cloud returns no broker for the device", () => {
  const { top } = open(AddWifiDevice, { deviceKey: "", deviceData: socket, isCanEdit: true });
  type("名称：", "Desk");
  type("DK：", "8");
  press("添加");
  expect(vi.mocked(addDevice).mock.lastCall![0]).toMatchObject({ deviceKey: "8" });
  answer(addDevice, {});
  expect([toasts, top().name]).toEqual([["设备注册未返回broker信息"], "page"]);
});

test("the network setup shows errors itself, and calls `done` only after a success", () => {
  const done = vi.fn();
  const { top } = open(CommonWifiConfigPage, { deviceData: socket, deviceKey: "7", broker: { brokerName: "n" }, done });
  const goOn = (...step: Parameters<Parameters<typeof joinDeviceToNetwork>[1]>) =>
    act(() => vi.mocked(joinDeviceToNetwork).mock.lastCall![1](...step));
  vi.mocked(joinDeviceToNetwork).mockReturnValue(() => {});

  press("连接");
  expect(joinDeviceToNetwork).not.toHaveBeenCalled();
  type("WIFI名称", "Home");
  type("WIFI密码", "secret123");
  press("连接");
  expect(vi.mocked(joinDeviceToNetwork).mock.lastCall![0]).toMatchObject({
    ...{ deviceKey: "7", broker: { brokerName: "n" } },
    network: { ssid: "Home", password: "secret123" },
  });
  expect(isTextShown("搜索中")).toBe(true);
  goOn("found");
  goOn("refused");
  expect(screen.getByRole("alert").textContent).toBe("设备无法加入网络，请检查WiFi名称和密码");
  expect([done.mock.calls.length, top().name, fakeStorage.size]).toEqual([0, "page", 0]);

  press("重试");
  goOn("joined", { cmd: "hotspot", ssid: "", sn: "1", deviceKey: "7" });
  expect(done.mock.calls).toEqual([[{ SN: "1", DK: "7" }]]);
  expect(top().name).toBe("below");
  expect([...fakeStorage]).toEqual([["wifiName", "Home"]]);
});

test.each([
  ["diraruGateway", "32031010003000000000000001", true],
  ["multifunctionalGateway", "32031010003000000000000001", false],
  ["multifunctionalGateway", "32031010004000000000000001", true],
])("a search for a %s accepts the serial number %s: %s", (gatewayType, sn, fits) => {
  vi.mocked(joinDeviceToNetwork).mockReturnValue(() => {});
  open(CommonWifiConfigPage, { gatewayType, done() {} });
  type("WIFI名称", "Home");
  press("连接");
  expect(
    vi.mocked(joinDeviceToNetwork).mock.lastCall![0].matches({ cmd: "hotspot", ssid: "", sn, deviceKey: "" }),
  ).toBe(fits);
});
