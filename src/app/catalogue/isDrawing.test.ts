import { expect, test } from "vitest";
import type { DeviceRecord } from "../base/records";
import { AppData } from "../model/AppData";
import { isDrawing } from "./isDrawing";

test.each([
  ["more than it needs to wait", { minuteFreezeData: [{ current: 0 }, { current: "0.3" }] }, true],
  ["just what it needs to wait", { minuteFreezeData: [{ current: 3 }, { current: 0.256 }] }, false],
  ["no current in the last minute", { minuteFreezeData: [{ current: 3 }, {}] }, false],
  ["nothing measured", {}, false],
])("an appliance runs or waits: %s", (_, measured, runs) => {
  AppData.deviceMap.set("S", { deviceKey: "S", stateInfo: JSON.stringify({ function: measured }) } as DeviceRecord);
  expect(isDrawing("S")).toBe(runs);
});

test("a socket that the home has lost has no running appliance", () => expect(isDrawing("gone")).toBe(false));
