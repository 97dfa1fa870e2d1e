import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import {
  callCloud,
  createTestHouse,
  findByName,
  home,
  loadedRecord,
  loadHouse,
  sendCommand,
  takeNotices,
} from "../cloud/testCloud";

beforeEach(() => createTestHouse());
afterEach(() => vi.useRealTimers());

/** Returns the firmware that the cloud offers, by the name of the device. */
function offers(): Record<string, Fields> {
  const { gatewayList, roomList } = loadHouse();
  const all = [...gatewayList, ...roomList.flatMap(({ deviceList }: Fields) => deviceList)];
  const devicesList = all.map(({ deviceKey, sn, swVersion }: Fields) => ({
    ...{ currentVersion: swVersion, deviceKey, type: sn.slice(0, 11) },
    ...{ deviceTypeId: 0, manufacturer: "FFFF", promotionType: 1 },
  }));
  const { promotionList } = callCloud("POST promotionlist", { devicesList });
  return Object.fromEntries(
    promotionList.map(({ deviceKey, promotionItemList: [item] }: Fields) => {
      const { alias, sn, swVersion } = loadedRecord("deviceKey", deviceKey)!;
      expect([sn.startsWith(item.deviceType), item.versionName > swVersion], alias).toEqual([true, true]);
      return [alias, item];
    }),
  );
}

/** Makes the device's gateway upgrade it, or another gateway. */
function upgrade(device: string, offer: Fields, gatewayKey = findByName(device)["gatewayDeviceKey"]): void {
  const { deviceType: type, versionName: currentVersion, promotionId } = offer;
  const entry = { deviceKey: findByName(device)["deviceKey"], type, currentVersion, manufacturer: "FFFF", promotionId };
  const command = { deviceKey: gatewayKey, cmd: "upgrade", upgradeList: [entry] };
  home.receive(`${gatewayKey}/${gatewayKey}/command`, JSON.stringify(command));
}

const versions = () => takeNotices().flatMap(({ deviceKey, metadata }) => (metadata ? [[deviceKey, metadata]] : []));

test("devices behind a gateway, gateways and Wi-Fi devices install an upgrade, which isn't offered again", async () => {
  const { 渐变调光: lamp, 插座: socket, 一楼网关: gateway } = offers();
  upgrade("餐厅渐变调光", lamp);
  upgrade("一楼网关", gateway, findByName("一楼网关")["deviceKey"]);
  expect(sendCommand("书房插座", { function: { action: "upgrade", version: socket["versionName"] } })).toEqual({});
  expect(versions(), "it takes a while").toEqual([]);
  await vi.advanceTimersByTimeAsync(5000);
  expect(versions()).toEqual([
    [findByName("餐厅渐变调光")["deviceKey"], { softwareVersion: lamp["versionName"] }],
    [findByName("一楼网关")["deviceKey"], { softwareVersion: gateway["versionName"] }],
    [findByName("书房插座")["deviceKey"], { softwareVersion: socket["versionName"] }],
  ]);
  const left = Object.keys(offers());
  expect(left.filter((name) => ["渐变调光", "插座", "一楼网关"].includes(name))).toEqual([]);
  expect(home.house.devices.get(findByName("书房插座")["deviceKey"])!.state.function).not.toHaveProperty("action");
});

test.each<[string, (key: string) => unknown]>([
  ["stops responding", (key) => home.faults.set(key, { silent: true })],
  ["fails", (key) => home.faults.set(key, { errorCode: 5 })],
  ["goes offline", (key) => Object.assign(home.house.devices.get(key)!.record, { offline: true })],
])("a device that %s during an upgrade keeps its version, and is offered the new one again", async (_, spoil) => {
  const { 渐变调光: lamp } = offers();
  upgrade("餐厅渐变调光", lamp);
  await vi.advanceTimersByTimeAsync(1000);
  spoil(findByName("餐厅渐变调光")["deviceKey"]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect([versions(), offers()["渐变调光"]]).toEqual([[], lamp]);
});

test("a gateway upgrades only its own devices, and only to the version that the cloud offers", async () => {
  const { 渐变调光: lamp } = offers();
  upgrade("餐厅渐变调光", lamp, findByName("二楼网关")["deviceKey"]);
  upgrade("餐厅渐变调光", { ...lamp, promotionId: 99 });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(versions()).toEqual([]);
});

test("a gateway backs up its log or database without changing its state", () => {
  const gateway = home.house.gateways.get(findByName("一楼网关")["deviceKey"])!;
  const { deviceKey } = gateway.record;
  const before = JSON.stringify(gateway.state);
  for (const order of [
    { logBackup: "" },
    { logBackup: "2027-01-04 07:30:00" },
    { logBackup: "soon" },
    { databaseBackup: "" },
  ])
    home.receive(`${deviceKey}/${deviceKey}/command`, JSON.stringify({ cmd: "write", function: order }));
  const at = expect.any(String);
  expect(gateway.memory["backups"]).toEqual([
    { what: "log", at },
    { what: "log", at, until: "2027-01-04 07:30:00" },
    { what: "database", at },
  ]);
  expect(JSON.stringify(gateway.state)).toBe(before);
});
