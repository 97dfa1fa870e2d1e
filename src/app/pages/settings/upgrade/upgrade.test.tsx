// @vitest-environment happy-dom
import { fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { DeviceRecord, Fields } from "#app/base/records";
import { publishSocketUpgrade, publishUpgrade } from "#app/communication/command/Mqtt";
import { getDevicePromotion } from "#app/communication/requests/DeviceRequests";
import { setClient } from "#app/communication/sync/broker";
import { AppData } from "#app/model/AppData";
import { answer, isTextShown, open, press, toasts } from "#app/testing/page";
import { UpdateDevicePage } from "./UpdateDevicePage";

vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/DeviceRequests"));

const [LAMP, THREE_KEYS, ONE_KEY, SOCKET, WATER] = [
  "31712010001",
  "31712030002",
  "31712030004",
  "32042010301",
  "32021040003",
];

const device = (deviceKey: string, code: string, more: Partial<DeviceRecord> = {}): DeviceRecord => ({
  deviceKey,
  sn: `${code}00001`,
  alias: deviceKey,
  typeName: `type ${code}`,
  swVersion: "1.0",
  gatewayDeviceKey: "g1",
  ...more,
});

const offer = (deviceKey: string, deviceType: string, versionName = "2.0"): Fields => ({
  deviceKey,
  promotionItemList: [{ deviceType, versionName, promotionId: 9 }, { deviceType: "another" }],
});

function openWith(devices: DeviceRecord[], promotionList: Fields[]): void {
  AppData.deviceMap = new Map(devices.map((each) => [each.deviceKey, each]));
  open(UpdateDevicePage);
  answer(getDevicePromotion, { promotionList });
}

const entry = (deviceKey: string, type: string, currentVersion = "1.0") => ({
  ...{ deviceKey, type, currentVersion },
  manufacturer: "FFFF",
  promotionId: 9,
});

const tick = (name: string) => fireEvent.click(screen.getByText(name));
/** Taps the button in the header of the section with this index. */
const startSection = (place: number) => fireEvent.click(screen.getAllByRole("button", { name: "立即升级" })[place]!);

beforeEach(() => {
  vi.resetAllMocks();
  setClient({ connected: true } as never);
  AppData.gatewayMap = new Map([["g1", device("g1", "31730010001", { gatewayDeviceKey: undefined })]]);
});

test("requests updates for each device and each of its parts", () => {
  const versionCollection = [{ type: "zigbee", version: "7" }, {}] as DeviceRecord["versionCollection"];
  openWith([device("lamp", LAMP!, { versionCollection })], []);
  const asked = vi.mocked(getDevicePromotion).mock.lastCall![0] as Fields;
  const list: Fields[] = asked["devicesList"];
  expect(list.map(({ deviceKey, type, currentVersion }) => [deviceKey, type, currentVersion])).toEqual([
    ["g1", "31730010001", "1.0"],
    ["lamp", LAMP, "1.0"],
    ["lamp", "zigbee", "7"],
  ]);
  expect(isTextShown("暂无可升级设备")).toBe(true);
});

test("lists only devices that are online and older than their update", () => {
  openWith(
    [device("old", LAMP!), device("new", LAMP!, { swVersion: "2.0" }), device("away", LAMP!, { offline: true })],
    ["old", "new", "away"].map((key) => offer(key, LAMP!)),
  );
  expect([isTextShown("old"), isTextShown("new"), isTextShown("away")]).toEqual([true, false, false]);
  expect(isTextShown("2.0"), "the new version").toBe(true);
});

test("shows an error instead of an empty list if the request fails, and can retry", () => {
  AppData.deviceMap = new Map([["lamp", device("lamp", LAMP!)]]);
  open(UpdateDevicePage);
  answer(getDevicePromotion, "no network");
  expect([isTextShown("暂无可升级设备"), isTextShown("no network")]).toEqual([false, true]);
  press("重试");
  answer(getDevicePromotion, { promotionList: [offer("lamp", LAMP!)] });
  expect([isTextShown("lamp"), isTextShown("no network")]).toEqual([true, false]);
});

test("shows an error instead of an upgrade if there is no connection", () => {
  openWith([device("lamp", LAMP!)], [offer("lamp", LAMP!)]);
  tick("lamp");
  setClient(undefined);
  startSection(0);
  expect(publishUpgrade).not.toHaveBeenCalled();
  expect([isTextShown("lamp"), toasts]).toEqual([true, ["网络开小差了，请检查您的网络"]]);
});

test("sends one command per gateway, and a separate one with the new version to a Wi-Fi socket", () => {
  const versionCollection = [
    { type: "module", version: "5" },
    { type: "module", version: "6" },
  ];
  openWith(
    [
      device("lamp1", LAMP!, { versionCollection }),
      device("lamp2", LAMP!),
      device("lamp3", LAMP!, { gatewayDeviceKey: "g2" }),
      device("plug", SOCKET!, { gatewayDeviceKey: "WIFIPLUG" }),
      device("water", WATER!, { gatewayDeviceKey: "WATERSEN" }),
    ],
    [
      ...["lamp1", "lamp2", "lamp3"].map((key) => offer(key, LAMP!)),
      offer("lamp1", "module", "8"),
      offer("plug", SOCKET!),
      offer("water", WATER!),
    ],
  );
  startSection(0);
  expect(toasts).toEqual(["请选中任意当前类型的设备"]);
  for (const name of ["lamp1", "lamp2", "lamp3", "plug", "water"]) tick(name);
  startSection(0);
  const modules = [entry("lamp1", "module", "6"), entry("lamp1", "module", "5")];
  expect(vi.mocked(publishUpgrade).mock.calls).toEqual([
    ["g1", [...modules, entry("lamp1", LAMP!), entry("lamp2", LAMP!)]],
    ["g2", [entry("lamp3", LAMP!)]],
  ]);
  expect(isTextShown("lamp1")).toBe(false);
  startSection(0);
  expect(publishSocketUpgrade).toHaveBeenCalledExactlyOnceWith("WIFIPLUG", [entry("plug", SOCKET!, "2.0")]);
  startSection(0);
  expect(publishUpgrade).toHaveBeenLastCalledWith("WATERSEN", [entry("water", WATER!)]);
  expect(isTextShown("暂无可升级设备")).toBe(true);
});

test("upgrades a single-wire switch together with all others of the same master, after a confirmation", () => {
  const under = (key: string, code: string, masterAid: string) => device(key, code, { masterAid });
  const switches = [
    under("a", THREE_KEYS!, "m1"),
    under("b", THREE_KEYS!, "m2"),
    under("c", ONE_KEY!, "m1"),
    under("d", THREE_KEYS!, "m1"),
  ];
  openWith(
    switches,
    switches.map(({ deviceKey, sn }) => offer(deviceKey, sn!.slice(0, 11))),
  );
  startSection(0);
  press("确定");
  expect(toasts).toEqual(["请选中任意当前类型的设备"]);
  press("取消");
  tick("a");
  startSection(0);
  expect(publishUpgrade).not.toHaveBeenCalled();
  press("确定");
  const [[, list]] = vi.mocked(publishUpgrade).mock.calls as [[string, Fields[]]];
  expect(list.map(({ deviceKey }) => deviceKey)).toEqual(["a", "d", "c"]);
  expect([isTextShown("b"), isTextShown(`type ${ONE_KEY}`)]).toEqual([true, false]);
});
