import { beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { readKeptRows } from "#app/platform/keptRows";
import { runTransaction } from "#app/platform/sqliteFile";
import { openHomeCache } from "./openHomeCache";
import * as cache from "./sqlCache";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("#app/platform/database"), async () => (await import("#app/testing/databaseFake")).databaseOn(store));
vi.mock(import("#app/platform/sqlite"), () => import("#app/platform/sqliteFile"));

type Read<R> = (ok: (result: R) => void, fail: (text: string) => void) => void;
type Write = (record: never, ok?: () => void, fail?: (text: string) => void) => void;

const write = (op: Write, record: Fields) => new Promise<string>((end) => op(record as never, () => end("ok"), end));
const read = <R>(op: Read<R>) => new Promise<R>(op);

beforeEach(async () => {
  store.clear();
  await new Promise<void>(cache.openDataBase);
});

const FAILED = "数据库操作失败";
const device = { deviceKey: "d", roomId: 1, gatewayDeviceKey: "g", sn: "1", channel: "plc", typeName: "t" };
const lamp = { ...device, alias: "灯", commonFlag: 2, vdeviceList: [], password: "door code" };
const unit = { deviceKey: "i", sn: "1", alias: "玄关", offline: false, leaveHome: 1 };
const zone = { houseId: 5, defenceId: 7, defenceCode: "c", defenceType: 0, delayTime: "0", sensorList: [{ a: 1 }] };
const room = { roomId: 3_000_000_000, roomName: "客厅", houseId: 5, imageId: 1 };

test.each<[name: string, save: Write, select: Read<Fields[]>, records: Fields[], end: string, rows: Fields[]]>([
  [
    "saving a device doesn't change the fields that the new record lacks",
    cache.saveDeviceWithObject,
    cache.selectAllDeviceFromSQL,
    [lamp, { deviceKey: "d", roomId: 2, sn: "other" }],
    "ok",
    [{ ...lamp, roomId: "2", vdeviceList: "" }],
  ],
  [
    "saving an indoor station's scene doesn't change its name",
    cache.saveIndoorWithObject,
    cache.selectAllIndoor,
    [unit, { deviceKey: "i", goHome: 2 }],
    "ok",
    [{ ...unit, leaveHome: "1", goHome: "2" }],
  ],
  [
    "saving a new device without a room fails",
    cache.saveDeviceWithObject,
    cache.selectAllDeviceFromSQL,
    [{ ...lamp, roomId: null }],
    FAILED,
    [],
  ],
  [
    "saving a zone changes its state",
    cache.saveDefenceWithObject,
    cache.selectAllDefence,
    [zone, { defenceId: "7", defenceType: 0, state: "enable", alias: null }],
    "ok",
    [{ ...zone, state: "enable" }],
  ],
  [
    "a zone of type 1 isn't stored",
    cache.saveDefenceWithObject,
    cache.selectAllDefence,
    [{ ...zone, defenceType: "1" }],
    "ok",
    [],
  ],
  [
    "a room without a sort order has an empty one",
    cache.saveRoomWithObject,
    cache.selectAllRoom,
    [room, { roomId: room.roomId, roomName: "厅" }],
    "ok",
    [{ ...room, roomId: "3000000000", roomName: "厅", roomSenenDevSortList: [] }],
  ],
  [
    "saving a scene replaces the whole scene",
    cache.saveSceneWithObject,
    cache.selectAllScene,
    [
      { sceneId: 1, actionList: [{ a: 1 }] },
      { sceneId: "1", alias: "回家" },
    ],
    "ok",
    [{ sceneId: "1", alias: "回家" }],
  ],
  [
    "meters without a number are stored by their device keys",
    cache.saveMeterWithObject,
    cache.selectAllMeter,
    ["m", "n"].map((deviceKey) => ({ deviceKey, type: 0, meterNo: "", alias: deviceKey, meterId: 1, state: 1 })),
    "ok",
    ["m", "n"].map((key) => ({ deviceKey: key, type: 0, meterNo: key, alias: key, meterId: 1, state: 1 })),
  ],
])("%s", async (_name, save, select, records, end, rows) => {
  const ends = await Promise.all(records.map((record) => write(save, record)));
  expect(ends.at(-1)).toBe(end);
  expect(await read(select)).toEqual(rows);
});

test("transactions run in the order of the calls, also those requested in a callback", async () => {
  const log: string[] = [];
  const note = (name: string) => () => log.push(name);
  cache.saveMeterWithObject({}, note("saved"), () => {
    log.push("refused");
    cache.deleteRoomWithObject({ roomId: 1 }, note("from inside"));
  });
  cache.saveSceneWithObject({ sceneId: 1 }, note("first"));
  cache.saveSceneWithObject({ sceneId: 2 });
  cache.deleteSceneWithObject({ sceneId: 1 }, note("second"));
  expect(await read(cache.selectAllScene)).toEqual([{ sceneId: 2 }]);
  await read(cache.selectAllScene);
  expect(log).toEqual(["refused", "first", "second", "from inside"]);
});

test("deleting a record deletes those that depend on it, but moves a room's devices to the default room", async () => {
  const vdevice = { roomId: 2, alias: "a", channel: 1, type: 1 };
  cache.replaceTables({
    t_gateway: [{ deviceKey: "g", sn: "1", alias: "网关" }],
    t_room: [room, { ...room, roomId: 1, status: "1" }],
    t_device: ["d", "e", "f"].map((key) => ({ ...device, deviceKey: key, gatewayDeviceKey: key === "f" ? "h" : "g" })),
    t_vdevice: ["d", "d", "e", "f", "g", "f"].map((key, id) => ({ ...vdevice, masterDeviceKey: key, vdeviceId: id })),
  });
  const left = async () => {
    const vdevices = await read(cache.selectAllVirtualDeviceFromSQL);
    return vdevices.map(({ vdeviceId }) => vdeviceId).join();
  };
  expect(await left()).toBe("0,1,2,3,4,5");
  await write(cache.deleteVirtualDeviceWithObject, { vdeviceId: 5 });
  await write(cache.deleteVirtualDeviceWithObject, { vdeviceId: 0, masterDeviceKey: "d" });
  expect(await left()).toBe("2,3,4");
  await write(cache.deleteGatewayWithObject, { deviceKey: "g" });
  expect(await left()).toBe("3");
  expect(await read(cache.selectAllDeviceFromSQL)).toMatchObject([{ deviceKey: "f", roomId: "1" }]);

  expect(await write(cache.deleteRoomWithObject, { roomId: 1 }), "there is no other default room").toBe(FAILED);
  await write(cache.saveDeviceWithObject, { deviceKey: "f", roomId: room.roomId });
  expect(await write(cache.deleteRoomWithObject, { roomId: room.roomId })).toBe("ok");
  expect(await read(cache.selectAllRoom)).toMatchObject([{ roomId: "1" }]);
  expect(await read(cache.selectAllDeviceFromSQL)).toMatchObject([{ roomId: "1" }]);
});

const user = { userId: 7, brokerName: "b", brokerPassword: "broker secret", domain: "d", token: "t-secret" };

test("replaces only the passed tables, and omits only the records that lack a required column", async () => {
  const favourites = [{ type: 1, id: 901, keyword: "d" }];
  cache.replaceTables({ t_commondev: favourites, t_device: [lamp] });
  cache.replaceTables({ t_user: [user], t_house: [{ houseId: 5 }, { houseId: 6, name: "" }], t_device: [] });
  expect(await read(cache.selectAllHouse)).toEqual([{ houseId: 6, name: "" }]);
  expect(await read(cache.selectAllDeviceFromSQL)).toEqual([]);
  expect(await read(cache.selectAllCommonDevice)).toEqual(favourites);
  cache.claimCache("7", true);
  expect(await read(cache.selectAllHouse)).toHaveLength(1);
  cache.claimCache(7, false);
  expect(await read(cache.selectAllHouse)).toEqual([]);
  expect(await read(cache.selectAlluserInfo)).toMatchObject({ userId: 0, userName: "未知用户", token: "" });
});

test("a tab can't change the cache after another user has logged in in another tab", async () => {
  const load = (tab: typeof cache, userId: number) => {
    tab.saveUserInfo({ ...user, userId });
    tab.replaceTables({ t_user: [{ ...user, userId }], t_house: [{ houseId: userId, name: "" }] });
  };
  cache.claimCache(7, true);
  load(cache, 7);
  expect(await write(cache.saveDeviceWithObject, lamp)).toBe("ok");
  vi.resetModules();
  const other: typeof cache = await import("./sqlCache");
  other.claimCache(8, true);
  load(other, 8);
  await read(other.selectAllHouse);
  load(cache, 7);
  expect(await write(cache.saveDeviceWithObject, lamp)).toBe(FAILED);
  expect(await read(cache.selectAlluserInfo)).toMatchObject({ userId: 8 });
  expect(await read(cache.selectAllHouse)).toEqual([{ houseId: 8, name: "" }]);
  expect(await read(cache.selectAllDeviceFromSQL)).toEqual([]);
});

const fileText = () => new Blob([(store.get("settings modelDB") as { file: Uint8Array<ArrayBuffer> }).file]).text();

test("returns secrets as plain text, but encrypts them in the file", async () => {
  cache.saveUserInfo(user);
  cache.saveDeviceWithObject(lamp);
  const camera = { ...device, deviceKey: "c", stateInfo: '{"configuration":{"icon":"1","code":"QMXKTA"}}' };
  cache.saveDeviceWithObject(camera);
  expect(await read(cache.selectAlluserInfo)).toEqual(user);
  expect(await read(cache.selectAllDeviceFromSQL)).toMatchObject([
    { password: lamp.password },
    { stateInfo: camera.stateInfo },
  ]);
  const text = await fileText();
  expect(text).toContain("灯");
  for (const secret of ["broker secret", "t-secret", "door code", "QMXKTA"]) expect(text).not.toContain(secret);
});

test("stores the rows of the last change next to the file, with the secrets encrypted", async () => {
  await write(cache.saveDeviceWithObject, lamp);
  await write(cache.saveDeviceWithObject, { ...device, deviceKey: "e", alias: "扇" });
  await write(cache.deleteDeviceWithObject, { deviceKey: "e" });
  expect(JSON.stringify(store.get("settings modelRows"))).not.toContain(lamp.password);
  const kept = Object.entries((await readKeptRows()) ?? {});
  expect(kept.flatMap(([, rows]) => rows)).toMatchObject([{ deviceKey: "d", password: lamp.password }]);
  for (const [sql, rows] of kept) expect(await runTransaction([{ sql }])).toEqual(rows);
  // An earlier version of the app has changed only the file.
  store.set("settings modelDB", { ...(store.get("settings modelDB") as object), version: "other" });
  expect(await readKeptRows()).toBeUndefined();
});

test("replacing a table also erases the old values from the file", async () => {
  const keys = Array.from({ length: 200 }, (_, place) => `d${place}`);
  cache.replaceTables({ t_device: keys.map((deviceKey) => ({ ...device, deviceKey, remark: "QMXKTA" })) });
  await read(cache.selectAllDeviceFromSQL);
  expect(await fileText()).toContain("QMXKTA");
  cache.replaceTables({ t_device: [lamp] });
  await read(cache.selectAllDeviceFromSQL);
  expect(await fileText()).not.toContain("QMXKTA");
});

test("encrypts a camera's code that an earlier version stored as plain text", async () => {
  const stateInfo = '{"configuration":{"code":"QMXKTA"}}';
  await write(cache.saveDeviceWithObject, lamp);
  await runTransaction([{ sql: "UPDATE t_device SET stateInfo = ?", rows: [[stateInfo]] }]);
  expect(await fileText()).toContain("QMXKTA");
  await openHomeCache();
  expect(await fileText()).not.toContain("QMXKTA");
  expect(await read(cache.selectAllDeviceFromSQL)).toMatchObject([{ deviceKey: "d", stateInfo }]);
});
