import { beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "../../base/records";
import { paintToasts } from "../../base/toast";
import { configurationTouchControl, LoadLCDInfo } from "../../communication/requests/DeviceOperationRequest";
import { AppData, cleanAppData } from "../../model/AppData";
import { configureTerminal } from "./terminalCommands";

vi.mock("../../communication/requests/DeviceOperationRequest");

beforeEach(() => {
  vi.clearAllMocks();
  cleanAppData();
});

test.each([
  { panel: "a terminal", reply: { configuration: {} }, reads: [], told: [] },
  { panel: "a terminal", reply: {}, reads: [true], told: [] },
  { panel: "a gateway", reply: { configuration: {} }, reads: [false, true], told: [] },
  { panel: "a gateway", reply: {}, reads: [false, false], told: ["已更改，但未能读取最新配置"] },
])("$panel answers $reply: the outcome is read ($reads) before the change is done", ({ panel, reply, reads, told }) => {
  if (panel === "a gateway") AppData.gatewayMap.set("p", { deviceKey: "p" });
  const toasts: string[] = [];
  paintToasts((text) => toasts.push(text));
  const [ok, fail] = [vi.fn(), vi.fn()];
  configureTerminal("p", { cmd: "add_button" }, ok, fail);
  (vi.mocked(configurationTouchControl).mock.lastCall![1] as (reply: Fields) => void)(reply);
  for (const [call, succeeds] of reads.entries()) {
    expect(ok).not.toHaveBeenCalled();
    const [, done, failed] = vi.mocked(LoadLCDInfo).mock.calls[call]!;
    succeeds ? done({}) : failed("超时");
  }
  expect(LoadLCDInfo).toHaveBeenCalledTimes(reads.length);
  expect([ok.mock.calls.length, fail.mock.calls.length, toasts]).toEqual([1, 0, told]);
});
