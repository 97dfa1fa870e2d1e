import { afterEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { Fields, HouseRecord } from "#app/base/records";
import { loadTestHouse, SN } from "#app/testing/testHouse";
import { AppData, cleanMobileMemory, DataHandle } from "./AppData";
import { DataClassification, DataClassificationBySQL } from "./modelLoading";
import { recordRevision } from "./recordChanges";
import { endSession } from "./session";
import { replaceTables, saveUserInfo } from "./sqlCache";

vi.mock(import("./sqlCache"));

afterEach(() => {
  vi.useRealTimers();
  delete flags.__login__;
  delete flags.__loginWay__;
  vi.clearAllMocks();
});

const keys = (map: Map<unknown, unknown>): string => [...map.keys()].join();

const home = {
  name: "",
  location: "",
  defenceList: [
    { defenceId: 1, defenceType: "1" },
    { defenceId: 2, defenceType: 0 },
  ],
  gatewayList: [{ deviceKey: "g", sn: SN.gateway, vdeviceList: [{ vdeviceId: 3, masterDeviceKey: "g" }] }],
  intercomList: null,
  roomList: [
    {
      roomId: 1,
      deviceList: [
        { deviceKey: "s", sn: SN.lamp, alias: "old" },
        { deviceKey: "l", sn: SN.lamp, vdeviceList: [{ vdeviceId: 9 }] },
      ],
      meterList: [
        { type: 0, deviceKey: "m", meterNo: "1" },
        { type: 2, deviceKey: "m", meterNo: "2" },
        { type: "1", meterNo: "3" },
      ],
    },
    {
      roomId: 2,
      deviceList: [
        { deviceKey: "s", sn: SN.switches, offline: true, vdeviceList: [{ vdeviceId: 4, masterDeviceKey: "s" }] },
      ],
    },
  ],
};

test("fills the maps from the first house and links channels to their masters", () => {
  const writes = recordRevision("d:s");
  loadTestHouse(home);
  expect(AppData).toMatchObject({ houseId: 5, houseName: "", location: "未知地点", flag: 0 });
  expect([AppData.defenceMap, AppData.deviceMap, AppData.vDeviceMap, AppData.meterMap].map(keys)).toEqual([
    "2",
    "s,l",
    "4,3",
    "m,2",
  ]);
  expect(AppData.vDeviceMap.get("4")).toMatchObject({ offlineState: true });
  expect(AppData.vDeviceMap.get("4")?.deviceInfo).toBe(AppData.deviceMap.get("s"));
  expect(AppData.vDeviceMap.get("3")?.deviceInfo).toBe(AppData.gatewayMap.get("g"));
  expect(recordRevision("d:s"), "notifies all cards").toBeGreaterThan(writes);

  DataClassification([{ houseId: 5 }, { houseId: "", name: "新家" }] as HouseRecord[]);
  expect(AppData).toMatchObject({ houseId: "", houseName: "新家" });
  DataClassification(undefined);
  expect(AppData).toMatchObject({ houseId: undefined, houseName: "我的家庭", location: "未知地点" });
  expect(AppData.deviceMap.size).toBe(0);
});

test("replaces the cache, except the favorites, only after a load from the cloud, and not if the login has ended", () => {
  vi.useFakeTimers();
  flags.__login__ = false;
  loadTestHouse(home);
  flags.__login__ = true;
  flags.__loginWay__ = "loacl";
  loadTestHouse(home);
  flags.__loginWay__ = "internet";
  loadTestHouse(home);
  endSession();
  vi.runAllTimers();
  expect(replaceTables).not.toHaveBeenCalled();
  loadTestHouse(home);
  vi.runAllTimers();
  const [[contents]] = vi.mocked(replaceTables).mock.calls;
  expect(Object.entries(contents).map(([name, records]) => `${name} ${[...records].length}`)).toEqual([
    ...["t_user 1", "t_house 1", "t_gateway 1", "t_intercom 0", "t_room 2", "t_meter 2"],
    ...["t_defence 1", "t_scene 0", "t_device 2", "t_vdevice 2"],
  ]);
});

test("links records from the cache by their keys", () => {
  loadTestHouse(home);
  const channel = { vdeviceId: 7, masterDeviceKey: "s" };
  AppData.vDeviceMap = new Map([["7", channel]]);
  AppData.meterMap = new Map([["1", { type: 0, deviceKey: "m", meterNo: "1" }]]);
  AppData.defenceMap.set("1", { defenceId: 1, defenceType: 1 });
  DataClassificationBySQL();
  expect(AppData.deviceMap.get("s")?.vdeviceList).toEqual([channel]);
  expect(AppData.vDeviceMap.get("7")?.deviceInfo).toBe(AppData.deviceMap.get("s"));
  expect([AppData.meterMap, AppData.defenceMap].map(keys)).toEqual(["m", "2"]);
});

test("the alarm inputs of an indoor station are virtual devices, loaded from the cloud or from the cache", () => {
  const unit: Fields = { deviceKey: "u", vdeviceList: [{ vdeviceId: 8, type: "54", channel: 1 }] };
  loadTestHouse({ ...home, intercomList: [unit] } as never);
  const input = AppData.vDeviceMap.get("8");
  expect([input?.masterDeviceKey, input?.deviceInfo]).toEqual(["u", AppData.intercomMap.get("u")]);
  AppData.intercomMap = new Map([["u", { deviceKey: "u" }]]);
  DataClassificationBySQL();
  expect(input?.deviceInfo).toBe(AppData.intercomMap.get("u"));
});

test("a login reply replaces all fields of the previous login, a token refresh only the tokens", () => {
  const reply: Fields = { token: "t", refreshToken: "r", id: 1, brokerName: "b", email: "a@b", userName: "u" };
  DataHandle(reply);
  DataHandle({ token: "", refreshToken: "" }, "refreshToken");
  expect(AppData).toMatchObject({ token: "", refreshToken: "r", userId: 1, brokerName: "b", email: "a@b" });
  expect(saveUserInfo).toHaveBeenCalledOnce();
  DataHandle({ token: "t2", id: 2 });
  expect(AppData).toMatchObject({ token: "t2", userId: 2, brokerName: undefined, email: undefined });
});

test("clears all data of the house at the end of a login", () => {
  loadTestHouse(home);
  AppData.commonDevMap.set(1, { type: 1, id: 1, keyword: "s" });
  AppData.replaceList.add("s");
  DataClassification([{ houseId: 5 }]);
  expect(AppData.commonDevMap.size, "a reload keeps the favorites until their order arrives").toBe(1);
  cleanMobileMemory();
  expect(AppData).toMatchObject({ houseId: undefined, houseName: undefined, location: undefined });
  expect([AppData.houseMap.size, AppData.commonDevMap.size, AppData.replaceList.size]).toEqual([0, 0, 1]);
});
