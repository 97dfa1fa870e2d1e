// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "../../../base/DeviceType";
import { flags } from "../../../base/flags";
import type { DeviceRecord, Fields, Id } from "../../../base/records";
import { publishToConfigWithResult } from "../../../communication/command/Mqtt";
import { AppData, cleanAppData } from "../../../model/AppData";
import type { SettingsViewProps } from "../../../navigation/registers";
import { ScreenStack } from "../../../navigation/stack";
import { answer, open, press, toasts } from "../../../testing/page";
import { TestEditPage } from "../edit/TestEditPage";
import { ElecFloorHeatingTemControlPanelChoicePage } from "./ElecFloorHeatingTemControlPanelChoicePage";
import { ElecFloorHeatingTemControlPanelConfig } from "./ElecFloorHeatingTemControlPanelConfig";
import type { ChannelChoice } from "./openChannelChoice";

vi.mock("../../../communication/command/Mqtt");

const bound = (slave_deviceKey: string, slave_channel: Id) => ({ channel: 1, slave_deviceKey, slave_channel });

function addActuator(deviceKey: string, deviceType: string, gatewayDeviceKey = "g", roomId = 1): void {
  const vdeviceList = [1, "2"].map((channel) => ({
    vdeviceId: deviceKey + channel,
    masterDeviceKey: deviceKey,
    alias: deviceKey + channel,
    channel,
    roomId,
  }));
  AppData.deviceMap.set(deviceKey, { deviceKey, deviceType, gatewayDeviceKey, vdeviceList });
}

beforeEach(() => {
  cleanAppData();
  vi.clearAllMocks();
  flags.__login__ = true;
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  AppData.roomMap.set("2", { roomId: 2, roomName: "attic" });
  addActuator("a", DeviceType.TYPE_FOUR_WAY_SWITCH);
  addActuator("b", DeviceType.TYPE_FOUR_WAY_SWITCH_SMALL);
  addActuator("far", DeviceType.TYPE_FOUR_WAY_SWITCH_CT, "other");
  addActuator("two", DeviceType.TYPE_SWITCH_CONTROL_2WAY, "g", 2);
  addActuator("lost", DeviceType.TYPE_FOUR_WAY_SWITCH, "g", 9);
});

const panel = (configuration: Fields = {}): DeviceRecord => ({
  deviceKey: "p",
  gatewayDeviceKey: "g",
  stateInfo: JSON.stringify({ configuration }),
});

function choose(...configList: Fields[]) {
  const saveDeviceListAction = vi.fn();
  const { top } = open(ElecFloorHeatingTemControlPanelChoicePage, {
    deviceData: panel(),
    configList,
    saveDeviceListAction,
  });
  return { top, saveDeviceListAction };
}
const chosen = () => screen.queryAllByRole("button", { pressed: true }).map(({ textContent }) => textContent);

test("a panel takes the channels of one actuator on its gateway", () => {
  const { top, saveDeviceListAction } = choose();
  const rows = [...document.querySelectorAll(".sectionhead, .row")].map(({ textContent }) => textContent);
  expect(rows).toEqual(["hall", "a1", "a2", "b1", "b2"]);
  press("完成");
  press("a2");
  press("b1");
  expect([toasts, chosen()]).toEqual([["请选择设备", "请选择相同四路开关执行器所属通道"], ["a2"]]);
  press("a2");
  press("b2");
  press("b1");
  press("完成");
  const channels = [
    { slave_deviceKey: "b", slave_channel: "2" },
    { slave_deviceKey: "b", slave_channel: 1 },
  ];
  expect([saveDeviceListAction.mock.calls, top().name]).toEqual([[[channels]], "below"]);
});

test.each([
  ["without a channel", bound("a", 0)],
  ["to a channel that is gone", bound("a", 4)],
  ["to an actuator that is gone", bound("gone", 1)],
  ["to a channel whose room is gone", bound("lost", 1)],
])("a binding %s bars no other actuator", (_, stale) => {
  const { saveDeviceListAction } = choose(stale);
  expect(chosen()).toEqual([]);
  press("b1");
  press("完成");
  expect(saveDeviceListAction).toHaveBeenCalledWith([{ slave_deviceKey: "b", slave_channel: 1 }]);
});

function openSettings(list?: Fields[]) {
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "edit", component: "edit" });
  const leave = vi.fn();
  const inputs = { navigator: stack, deviceData: panel({ slave_device_configlist: list }) };
  const View = ElecFloorHeatingTemControlPanelConfig;
  render(
    <TestEditPage leave={leave}>
      <View {...(inputs as unknown as SettingsViewProps & { deviceData: DeviceRecord })} />
    </TestEditPage>,
  );
  return { top: () => stack.routes().at(-1)!, leave };
}
const sent = () => vi.mocked(publishToConfigWithResult).mock.lastCall?.[3];

test("保存 writes the binding whole, as it was until another is chosen", () => {
  const { top, leave } = openSettings([bound("a", "2"), bound("a", 0)]);
  press("保存");
  expect(sent()).toEqual({ slave_device_configlist: [bound("a", 2), bound("a", 0)] });
  answer(publishToConfigWithResult, "发生错误");
  expect([toasts, leave.mock.calls]).toEqual([["超时"], []]);

  press("配置通道");
  const { configList, saveDeviceListAction } = top().params as unknown as ChannelChoice;
  expect(configList).toEqual([bound("a", "2"), bound("a", 0)]);
  act(() => saveDeviceListAction([{ slave_deviceKey: "b", slave_channel: "1" }]));
  press("保存");
  expect(sent()).toEqual({ slave_device_configlist: [bound("b", 1)] });
  answer(publishToConfigWithResult);
  expect([toasts.at(-1), leave.mock.calls.length]).toEqual(["保存成功", 1]);
});

test("a panel without a binding keeps none; under a gateway login none can be chosen", () => {
  flags.__login__ = false;
  const { top } = openSettings();
  press("配置通道");
  expect(top().name).toBe("edit");
  press("保存");
  expect(sent()).toEqual({ slave_device_configlist: [] });
});
