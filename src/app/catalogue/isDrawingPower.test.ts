import { expect, test } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { addTestDevice } from "#app/testing/addTestDevice";
import { isDrawingPower } from "./isDrawingPower";

const { TYPE_SOCKET_WIFI_16A: WIFI, TYPE_SOCKET_BLE_16A: BLE } = DeviceType;

test.each([
  ["above standby", BLE, { minuteFreezeData: [{ current: 0 }, { current: "0.3" }] }, true],
  ["exactly standby", BLE, { minuteFreezeData: [{ current: 3 }, { current: 0.256 }] }, false],
  ["no current in the last minute", BLE, { minuteFreezeData: [{ current: 3 }, {}] }, false],
  ["no readings", BLE, {}, false],
  ["a Wi-Fi socket as the cloud lists it", WIFI, { minuteFreezeData: [{ current: 3 }] }, true],
  ["a Wi-Fi socket that has reported", WIFI, { current: 3 }, true],
])("detects from the socket's current whether the appliance is running: %s", (_, deviceType, measured, runs) => {
  const stateInfo = JSON.stringify({ function: measured });
  addTestDevice("S", deviceType, { stateInfo });
  expect(isDrawingPower("S")).toBe(runs);
});

test("returns false for a deleted socket", () => expect(isDrawingPower("gone")).toBe(false));
