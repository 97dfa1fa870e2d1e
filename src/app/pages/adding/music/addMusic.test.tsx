// @vitest-environment happy-dom
import { act, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { addDevice } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { backgroundMusicSearchHost } from "#app/platform/BackgroundMusicModule";
import { answer, open, press, toasts, type } from "#app/testing/page";
import { AddBackgroundMusic } from "./AddBackgroundMusic";
import { DevicesofBackgroundMusicDevice } from "./DevicesofBackgroundMusicDevice";

vi.mock(import("#app/communication/requests/DeviceRequests"));
vi.mock(import("#app/platform/BackgroundMusicModule"));

const found = (arg: object = {}) => act(() => emit(EmittertType.kHostIPDidReceiveNotification, { arg }));
const hosts = () =>
  screen
    .getAllByRole("button")
    .slice(1)
    .map(({ textContent }) => textContent);

beforeEach(() => {
  vi.resetAllMocks();
  flags.__login__ = true;
  AppData.BackgroundMusicDevList = [];
  AppData.houseId = 5;
  AppData.gatewayMap = new Map([
    ["g1", { deviceKey: "g1", alias: "away", offline: true }],
    ["g2", { deviceKey: "g2", alias: "here" }],
  ]);
  AppData.roomMap = new Map([["1", { roomId: 1, roomName: "Hall" }]]);
});

test("lists each music host once when it replies, and still shows it on the next visit", () => {
  const { top, unmount } = open(DevicesofBackgroundMusicDevice, { roomId: 3, roomName: "Bath" });
  press("重新搜索");
  expect(backgroundMusicSearchHost).toHaveBeenCalledTimes(2);
  found();
  found({ deviceName: "nameless" });
  expect(hosts()).toEqual(["重新搜索"]);
  found({ deviceId: "a", deviceName: { text: "A" } });
  found({ deviceId: "b", deviceName: "B" });
  expect(hosts()).toEqual(["", "B"]);
  found({ deviceId: "a", deviceName: "A2" });
  expect(hosts()).toEqual(["A2", "B"]);
  press("B");
  expect(top()).toMatchObject({
    component: "AddBackgroundMusic",
    params: { deviceInfo: { deviceId: "b" }, roomId: 3 },
  });
  unmount();
  const host = { deviceKey: "b" } as DeviceRecord;
  AppData.deviceMap.set("b", host);
  const again = open(DevicesofBackgroundMusicDevice);
  expect(hosts()).toEqual(["A2", "B已添加", "B · 添加房间"]);
  press("B · 添加房间");
  expect(again.top()).toMatchObject({ component: "DeviceInfoView", data: host });
  AppData.deviceMap.clear();
});

test.each([
  ["the first online gateway", true, "g2"],
  ["no gateway if all are offline", false, null],
])("adds a music host to %s", (_, isOnline, gatewayDeviceKey) => {
  if (!isOnline) AppData.gatewayMap.delete("g2");
  const { top } = open(AddBackgroundMusic, { deviceInfo: { deviceId: "b" }, roomId: "", roomName: "" });
  press("添加");
  type("名称：", "中".repeat(14));
  press("添加");
  expect(toasts).toEqual(["名称不能为空", "名称过长"]);
  type("名称：", `${"中".repeat(13)}a`);
  press("添加");
  const body = { alias: `${"中".repeat(13)}a`, sn: "BA-b", deviceKey: "b", roomId: 1, channel: "wifi-w", houseId: 5 };
  expect(vi.mocked(addDevice).mock.calls.map(([sent]) => sent)).toEqual([{ ...body, gatewayDeviceKey }]);
  answer(addDevice);
  expect([toasts.at(-1), top().name]).toEqual(["添加设备成功", "below"]);
});
