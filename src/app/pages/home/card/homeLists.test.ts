import { beforeEach, expect, test } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import type { SceneRecord } from "#app/base/records";
import { AppData, cleanAppData } from "#app/model/AppData";
import {
  favoriteDevices,
  favoriteScenes,
  firstRoomScenes,
  meterCollectorOf,
  roomDevices,
  roomlessScenes,
  roomScenes,
} from "./homeLists";

const shown = { isShowHomePage: true } as AttachInfo;
const hidden = { isShowHomePage: false } as AttachInfo;
const room = (roomId: number | string, roomSenenDevSortList?: string) => {
  const record = { roomId, roomSenenDevSortList };
  AppData.roomMap.set(String(roomId), record);
  return record;
};
const device = (deviceKey: string, fields: object) =>
  AppData.deviceMap.set(deviceKey, { deviceKey, attachInfo: shown, ...fields });
const channel = (vdeviceId: number, fields: object) =>
  AppData.vDeviceMap.set(String(vdeviceId), { vdeviceId, masterDeviceKey: "m", attachInfo: shown, ...fields });
const scene = (sceneId: number, fields: Partial<SceneRecord>) =>
  AppData.sceneMap.set(String(sceneId), { sceneId, flag: 0, state: "enable", ...fields });
const names = (records: object[]) =>
  records.map((record) => Object.values(record).find((value) => typeof value !== "object")).join(" ");

beforeEach(() => {
  cleanAppData();
  AppData.commonDevMap.clear();
});

test("favorite devices: first those in the stored order, then the other devices, channels and meters", () => {
  device("a", { commonFlag: 2 });
  device("b", { commonFlag: "2" });
  device("no", { commonFlag: 1 });
  device("hidden", { commonFlag: 2, attachInfo: hidden });
  channel(7, { commonFlag: 2 });
  AppData.meterMap.set("n", { meterNo: "n", type: 2, commonFlag: 2, attachInfo: shown });
  expect(names(favoriteDevices({ withMeters: true }))).toBe("a b 7 n");

  AppData.commonDevMap.set(1, { id: 1, type: 4, keyword: "7" });
  AppData.commonDevMap.set(2, { id: 2, type: 1, keyword: "gone" });
  AppData.commonDevMap.set(3, { id: 3, type: 1, keyword: "b" });
  expect(names(favoriteDevices({ withMeters: true }))).toBe("7 b a n");
  expect(names(favoriteDevices())).toBe("7 b a");
  expect(favoriteDevices({ withMeters: true }).map(({ isVdevice }) => isVdevice)).toEqual([true, false, false, true]);
});

test("only a meter with a known collector has a card", () => {
  device("c", {});
  const meters = [
    { meterNo: "n", type: 2, deviceKey: "c" },
    { meterNo: "n", type: "2", deviceKey: "gone" },
    { meterNo: "n", type: 1, deviceKey: "c" },
  ];
  expect(meters.map((meter) => meterCollectorOf(meter)?.deviceKey)).toEqual(["c", undefined, undefined]);
});

test("favorite scenes: those marked as favorites, and those without a mark that are in no room", () => {
  room(1);
  scene(1, { commonFlag: "2", roomId: 1 });
  scene(2, { roomId: 1 });
  scene(3, { roomId: 99 });
  scene(4, { roomId: "", commonFlag: null });
  scene(5, { commonFlag: 1 });
  scene(6, { commonFlag: 2, state: "disable" });
  scene(7, { commonFlag: 2, flag: 1 });
  expect(names(favoriteScenes())).toBe("1 3 4");
  expect(names(favoriteScenes(2))).toBe("1 3");
  expect(names(roomlessScenes())).toBe("3 4 5");
  for (const id of ["3", "4", "5"]) AppData.sceneMap.delete(id);
  expect(names(roomlessScenes())).toBe("");
});

test("a room's devices: skips entries of the stored order that aren't in the room", () => {
  const order = [
    { type: 6, keyword: 7 },
    { type: 5, keyword: "elsewhere" },
    { type: "5", keyword: "b" },
  ];
  const own = room("1", JSON.stringify(order));
  device("a", { roomId: 1 });
  device("b", { roomId: "1" });
  device("elsewhere", { roomId: 2 });
  device("hidden", { roomId: 1, attachInfo: hidden });
  channel(7, { roomId: 1 });
  expect(names(roomDevices(own))).toBe("a b 7");
  expect(names(roomDevices(own, { ordered: true }))).toBe("7 b a");
  expect(own.roomSenenDevSortList).toEqual(order);
  expect(names(roomDevices(room("1", "no list"), { ordered: true }))).toBe("a b 7");
});

test("a room's scenes on the home tab: the first eight of the model, in the user's order", () => {
  const order = [10, 8, 3].map((keyword) => ({ type: 7, keyword }));
  const own = room(1, JSON.stringify(order));
  for (let id = 1; id <= 10; id++) scene(id, { roomId: "1", state: id === 2 ? "disable" : "enable" });
  expect(names(firstRoomScenes(own, 8))).toBe("8 3 1 2 4 5 6 7");
  expect(names(roomScenes(own))).toBe("1 3 4 5 6 7 8 9 10");
});
