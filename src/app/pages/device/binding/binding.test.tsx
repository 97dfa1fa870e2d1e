// @vitest-environment happy-dom
import { render } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields, Id } from "#app/base/records";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { ChoiceDeviceView } from "#app/pages/device/choice/ChoiceDeviceView";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, asksToSave, open, press, pressedButtons, toasts } from "#app/testing/page";
import { ElecFloorHeatingTemControlPanelConfig, HeatPanel } from "./HeatingPanelConfig";

vi.mock(import("#app/communication/command/Mqtt"));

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
  logInToEmptyHome();
  vi.clearAllMocks();
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  AppData.roomMap.set("2", { roomId: 2, roomName: "attic" });
  addActuator("a", DeviceType.TYPE_FOUR_WAY_SWITCH);
  addActuator("b", DeviceType.TYPE_FOUR_WAY_SWITCH_SMALL);
  addActuator("far", DeviceType.TYPE_FOUR_WAY_SWITCH_CT, "other");
  addActuator("two", DeviceType.TYPE_SWITCH_CONTROL_2WAY, "g", 2);
  addActuator("lost", DeviceType.TYPE_FOUR_WAY_SWITCH, "g", 9);
});

function openSettings(list?: Fields[]) {
  return openView(ElecFloorHeatingTemControlPanelConfig, { slave_device_configlist: list });
}
function openView(View: typeof HeatPanel, configuration: Fields) {
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "edit", component: "edit" });
  const [leave, changed] = [vi.fn(), vi.fn()];
  const stateInfo = JSON.stringify({ configuration });
  const inputs = { navigator: stack, deviceData: { deviceKey: "p", gatewayDeviceKey: "g", stateInfo } };
  render(
    <FakeEditPage leave={leave} changed={changed}>
      <View {...(inputs as unknown as SettingsViewProps & { deviceData: DeviceRecord })} />
    </FakeEditPage>,
  );
  return { top: () => stack.routes().at(-1)!, leave, changed };
}
/** Opens the settings of a panel, then the page for selecting its channels. */
function choose(...list: Fields[]) {
  const settings = openSettings(list);
  press("配置通道");
  return { ...open(ChoiceDeviceView, settings.top().params), changed: settings.changed };
}
const sent = () => vi.mocked(publishToConfigWithResult).mock.lastCall?.[3]["slave_device_configlist"];

test("a panel can use the channels of one actuator on its gateway", () => {
  const { top } = choose();
  const rows = [...document.querySelectorAll(".longlist :is(.sectionhead, .row)")].map((row) => row.textContent);
  expect(rows).toEqual(["hall", "a1", "a2", "b1", "b2"]);
  press("完成");
  press("a2");
  press("b1");
  expect([toasts, pressedButtons()]).toEqual([["请选择设备", "请选择相同四路开关执行器所属通道"], ["a2"]]);
  press("a2");
  press("b2");
  press("b1");
  press("完成");
  press("保存");
  expect([sent(), top().name]).toEqual([[bound("b", 2), bound("b", 1)], "below"]);
});

test.each([
  ["without a channel", bound("a", 0)],
  ["to a deleted channel", bound("a", 4)],
  ["to a deleted actuator", bound("gone", 1)],
  ["to a channel whose room was deleted", bound("lost", 1)],
])("a binding %s doesn't block the other actuators", (_, stale) => {
  choose(stale);
  expect(pressedButtons()).toEqual([]);
  press("b1");
  press("完成");
  press("保存");
  expect(sent()).toEqual([bound("b", 1)]);
});

test("selecting a channel causes the unsaved-changes prompt", () => {
  const { changed } = choose();
  expect(asksToSave()).toBe(false);
  press("a2");
  expect([asksToSave(), changed.mock.calls.length]).toEqual([true, 0]);
  press("完成");
  expect(changed).toHaveBeenCalled();
});

test("saving writes the complete binding, which only changes if other channels are selected", () => {
  const { leave } = openSettings([bound("a", "2"), bound("a", 0)]);
  press("保存");
  expect(sent()).toEqual([bound("a", 2), bound("a", 0)]);
  answer(publishToConfigWithResult, "发生错误");
  expect([toasts, leave.mock.calls]).toEqual([["超时"], []]);
  press("保存");
  answer(publishToConfigWithResult);
  expect([toasts.at(-1), leave.mock.calls.length]).toEqual(["保存成功", 1]);
});

test("a panel without a binding is saved without one, and channels can't be selected with a gateway login", () => {
  flags.__login__ = false;
  const { top } = openSettings();
  press("配置通道");
  expect(top().name).toBe("edit");
  press("保存");
  expect(sent()).toEqual([]);
});

test("a heating panel can use the zones of one controller, and also reads the old format", () => {
  flags.__login__ = true;
  const zone = (masterDeviceKey: string, channel: number, gatewayDeviceKey = "g", type = "24") =>
    AppData.vDeviceMap.set(masterDeviceKey + channel, {
      vdeviceId: masterDeviceKey + channel,
      masterDeviceKey,
      alias: masterDeviceKey + channel,
      channel,
      type,
      deviceInfo: { deviceKey: masterDeviceKey, gatewayDeviceKey },
    });
  for (const [master, channel] of [
    ["A", 1],
    ["A", 3],
    ["B", 1],
  ] as const)
    zone(master, channel);
  zone("far", 1, "other");
  zone("lamp", 1, "g", "1");

  const { top } = openView(HeatPanel, { slave_deviceKey: "A", slave_channel: "3" });
  press("保存");
  press("配置通道");
  open(ChoiceDeviceView, top().params);
  expect([...document.querySelectorAll(".longlist .row")].map((row) => row.textContent)).toEqual(["A1", "A3", "B1"]);
  press("B1");
  press("A3");
  press("完成");
  press("B1");
  press("完成");
  press("保存");
  expect(toasts).toEqual(["请选择相同地暖集中控制器中的关联设备", "请选择通道"]);
  const lists = vi.mocked(publishToConfigWithResult).mock.calls.map((call) => call[3]["configlist"]);
  expect(lists[0]).toEqual([bound("A", 3)]);
});

test("a heating panel can't be saved without a zone", () => {
  openView(HeatPanel, {});
  press("保存");
  expect([toasts, sent()]).toEqual([["请选择通道"], undefined]);
});
