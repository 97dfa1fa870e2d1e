import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { Fields, HomeRecord } from "#app/base/records";
import { addAttachInfo, addAttachInfos, addDeviceState } from "#app/catalogue/DataConvertCenter";
import { AppData, cleanMobileMemory, DataHandle } from "#app/model/AppData";
import { DataClassification, setLoadingSteps } from "#app/model/modelLoading";
import { endSession, session } from "#app/model/session";
import { claimCache, isCacheOwner, replaceTables } from "#app/model/sqlCache";
import { stateOf } from "#app/model/stateInfo";
import { sent } from "#app/testing/httpFake";
import { homeRequests } from "../../../demo/cloud/home";
import { buildHouse } from "../../../demo/house/buildHouse";
import { showcaseHouse } from "../../../demo/house/showcaseHouse";
import { cachedSortOrder, getAppDataFromSQLite, getGatewayFromSQLite } from "./cachedHome";
import { requestSortOrder, roomSortAction } from "./SortOrderSync";
import { syncDeviceState } from "./syncDeviceState";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("#app/model/Storage"), () => ({
  Storage: { get: (_key: string, answer: () => void) => answer() } as never,
}));
vi.mock(import("#app/platform/database"), async () => (await import("#app/testing/databaseFake")).databaseOn(store));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/platform/sqlite"), () => import("#app/platform/sqliteFile"));

const user = { id: 7, token: "t", refreshToken: "r", brokerName: "b", brokerPassword: "p", domain: "d", wechat: "138" };
const house = buildHouse(showcaseHouse);
for (const { record } of house.devices.values()) {
  // Devices without a gateway report themselves that they are offline.
  record.offline = record.channel === "wifi";
  // Icons that the user selected.
  for (const vdevice of record.vdeviceList ?? []) vdevice.icon = 3;
}
const favourites = house.common.filter(({ type }) => type !== 3);

/** Returns what the cards of these records show. */
const cards = (map: Map<unknown, HomeRecord>) =>
  Array.from(map, ([key, record]) => ({
    key,
    kind: record.attachInfo,
    alias: record.alias,
    place: [String(record.roomId), Number(record.commonFlag)],
    offline: Boolean(record.offlineState),
    state: stateOf(record),
    reading: (record as Fields)["meterValue"],
  }));
const home = () => ({
  names: [AppData.houseId, AppData.houseName, AppData.location],
  rooms: Array.from(AppData.roomMap, ([key, { roomName, imageSource }]) => [key, roomName, imageSource]),
  scenes: [...AppData.sceneMap],
  favourites: Array.from(AppData.commonDevMap, ([key, { type, keyword }]) => [key, type, String(keyword)]),
  cards: [AppData.deviceMap, AppData.vDeviceMap, AppData.meterMap, AppData.gatewayMap, AppData.intercomMap].map(cards),
});

const load = (read: (ok: () => void, fail: (text: string) => void) => void) =>
  new Promise<string>((end) => read(() => end("ok"), end));

beforeAll(() => setLoadingSteps({ addAttachInfo, addDeviceState, addAttachInfos, roomSortAction() {} }));

/** Loads the cloud's home, which has no sort order. */
function moveIn(sort?: () => void): void {
  const request = homeRequests.find(({ name }) => name === "INIT_DATA")!;
  DataClassification(JSON.parse(JSON.stringify(request.handle({ home: { house } } as never))).houseList, sort);
}

/** Loads the cloud's home, and waits until it is cached. */
function loadFromCloud(meanwhile = () => {}): void {
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  moveIn();
  meanwhile();
  vi.runAllTimers();
  vi.useRealTimers();
}

beforeEach(() => {
  endSession();
  Object.assign(flags, { __login__: true, __loginWay__: "internet" });
  DataHandle(user);
  loadFromCloud();
  AppData.commonDevMap = new Map(favourites.map((entry) => [entry.id, entry]));
  replaceTables({ t_commondev: favourites });
});

test("the cached home and login are the same as those from the cloud", async () => {
  const before = home();
  expect(before.cards.map(({ length }) => length > 0)).toEqual([true, true, true, true, true]);
  cleanMobileMemory();
  DataHandle({});
  expect(await load(getAppDataFromSQLite)).toBe("ok");
  expect(home()).toEqual(before);
  const { id: userId, ...login } = user;
  expect(AppData).toMatchObject({ userId, ...login });
});

test("a sensor that was offline is offline in the cached home, after a gateway login until its first report", async () => {
  const [gatewayKey] = house.gateways.keys();
  const { record } = [...house.devices.values()].find((device) => device.record.gatewayDeviceKey === gatewayKey)!;
  const said = () => AppData.deviceMap.get(record.deviceKey)?.saysOffline;
  record.offline = true;
  loadFromCloud(() => {
    // Its gateway sends a report before the home is cached.
    AppData.deviceMap.get(record.deviceKey)!.offline = false;
  });
  record.offline = false;
  expect(said()).toBe(true);
  cleanMobileMemory();
  expect([await load(getAppDataFromSQLite), said()]).toEqual(["ok", true]);
  flags.__login__ = false;
  expect([await load((ok, fail) => getGatewayFromSQLite(gatewayKey, ok, fail)), said()]).toEqual(["ok", true]);
  syncDeviceState({ deviceKey: record.deviceKey });
  expect(said()).toBe(false);
});

test("keeps the cached order if the request for the order fails", async () => {
  roomSortAction();
  const roomList = [...AppData.roomMap.keys()].reverse().map((id) => ({ id }));
  const [first] = roomList;
  const contents = [{ type: 5, keyword: "a" }];
  const scenes = house.common.filter(({ type }) => type === 3);
  const commonList = [...favourites, ...scenes].reverse();
  sent.at(-1)!.answer(undefined, { roomList, commonList, roomContentSortMap: { [first!.id]: contents } });
  const { cards: _, ...before } = home();
  expect(before.rooms[0]![0]).toBe(first!.id);

  const { houseId } = AppData;
  cleanMobileMemory();
  AppData.houseId = houseId;
  const order = requestSortOrder(cachedSortOrder);
  sent.at(-1)!.break();
  await new Promise<void>((come) => order.whenReady(come));
  moveIn(order.apply);
  expect(home()).toMatchObject(before);
  expect(AppData.roomMap.get(first!.id)!.roomSenenDevSortList).toEqual(contents);
});

test("loading the cached home doesn't replace the current login's tokens, which may be newer", async () => {
  cleanMobileMemory();
  Object.assign(AppData, { token: "newer" });
  session.hasBegunConnecting = true;
  expect(await load(getAppDataFromSQLite)).toBe("ok");
  expect([AppData.token, AppData.deviceMap.size > 0]).toEqual(["newer", true]);
});

test("a gateway login loads only that gateway's records, and keeps the login fields", async () => {
  const [gatewayKey] = house.gateways.keys();
  const behind = [...AppData.deviceMap.values()].filter((device) => device.gatewayDeviceKey === gatewayKey);
  cleanMobileMemory();
  AppData.token = "newer";
  expect(await load((ok, fail) => getGatewayFromSQLite(gatewayKey, ok, fail))).toBe("ok");
  expect([...AppData.gatewayMap.keys()]).toEqual([gatewayKey]);
  expect([...AppData.deviceMap.keys()]).toEqual(behind.map(({ deviceKey }) => deviceKey));
  const masters = new Set(Array.from(AppData.vDeviceMap.values(), ({ deviceInfo }) => deviceInfo?.gatewayDeviceKey));
  expect([...masters]).toEqual([gatewayKey]);
  expect([AppData.roomMap.size, AppData.intercomMap.size, AppData.token]).toEqual([house.rooms.size, 0, "newer"]);
});

test.each([
  ["the gateway is unknown", (ok, fail) => getGatewayFromSQLite("?", ok, fail), () => {}],
  ["another login has begun", getAppDataFromSQLite, endSession],
  [
    "the phone is connected to another user's home",
    (...ends) => {
      session.hasBegunConnecting = true;
      AppData.userId = 8;
      getAppDataFromSQLite(...ends);
    },
    () => {},
  ],
  ["the home from the cloud was loaded first", getAppDataFromSQLite, () => Object.assign(session, { loaded: true })],
  ["another user has logged in", (...ends) => claimCache(8, true, () => getAppDataFromSQLite(...ends)), () => {}],
] satisfies [string, Parameters<typeof load>[0], () => void][])(
  "loading the cached home fails without changing the model if %s",
  async (_, read, meanwhile) => {
    const before = home();
    const end = load(read);
    meanwhile();
    expect(await end).toBe("数据库操作失败");
    expect(home()).toEqual(before);
  },
);

test("logging in again doesn't load the home that another user has cached in another tab", async () => {
  claimCache(7, true);
  const again = (ok: () => void, fail: (text: string) => void) => getAppDataFromSQLite(ok, fail, isCacheOwner);
  expect(await load(again)).toBe("ok");
  vi.resetModules();
  const otherTab = await import("#app/model/sqlCache");
  otherTab.claimCache(8, true);
  otherTab.replaceTables({ t_user: [{ ...user, userId: 8 }], t_house: [{ houseId: 8, name: "" }] });
  expect(await load(again)).toBe("数据库操作失败");
  expect(AppData.userId).toBe(7);
  expect(await load(getAppDataFromSQLite)).toBe("ok");
  expect(AppData.userId).toBe(8);
});
