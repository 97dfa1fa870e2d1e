import { beforeEach, expect, test, vi } from "vitest";
import { AppData, cleanAppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import { configurationTouchControl, LoadLCDInfo } from "./DeviceOperationRequest";

const reply = vi.hoisted(() => ({ now: {} as object }));
vi.mock(import("../rest/endpoint"), () => ({
  standardHeaders: () => ({}),
  endpoint: () => ((...given: unknown[]) => (given.at(-2) as (reply: object) => void)(reply.now)) as never,
}));

const stored = { screen_list: [1, 2], sort: [2] };
beforeEach(() => {
  cleanAppData();
  for (const map of [AppData.deviceMap, AppData.gatewayMap]) {
    const deviceKey = map === AppData.deviceMap ? "panel" : "gateway";
    map.set(deviceKey, { deviceKey, stateInfo: JSON.stringify({ configuration: stored }) });
  }
});
const kept = (deviceKey: string) =>
  stateOf((AppData.deviceMap.get(deviceKey) ?? AppData.gatewayMap.get(deviceKey))!).configuration;

test("replaces complete parts of a panel's configuration, and keeps the others", () => {
  const [ok, fail] = [vi.fn(), vi.fn()];
  reply.now = { configuration: { screen_list: [3] } };
  for (const deviceKey of ["panel", "gateway"]) LoadLCDInfo(deviceKey, ok, fail);
  expect([kept("panel"), kept("gateway")]).toEqual([
    { screen_list: [3], sort: [2] },
    { screen_list: [3], sort: [2] },
  ]);
  reply.now = {};
  LoadLCDInfo("panel", ok, fail);
  LoadLCDInfo("gone", ok, fail);
  expect([kept("panel"), ok.mock.calls.length]).toEqual([{ screen_list: [3], sort: [2] }, 4]);
});

test("doesn't store the reply for a gateway, whose configuration is loaded again", () => {
  const ok = vi.fn();
  reply.now = { configuration: { sort: [] } };
  for (const deviceKey of ["panel", "gateway"])
    configurationTouchControl({ deviceKey, configuration: {} }, ok, vi.fn());
  expect([kept("panel"), kept("gateway"), ok.mock.calls.length]).toEqual([{ ...stored, sort: [] }, stored, 2]);
});
