// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { reportKeys } from "#app/automation/panel/reportKeys";
import { DeviceType } from "#app/base/DeviceType";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { AppData } from "#app/model/AppData";
import { type SettingsViewProps, settingsViews } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { ChoiceDeviceView } from "#app/pages/device/choice/ChoiceDeviceView";
import { addTestDevice } from "#app/testing/addTestDevice";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, isTextShown, open, press, toasts } from "#app/testing/page";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import { SixTouchControl } from "./SixTouchControl";
import "./screens";
import { TouchDeviceLinkPage } from "./TouchDeviceLinkPage";
import { TouchPanel } from "./TouchPanel";
import { TouchPanelEditPage } from "./TouchPanelEditPage";

vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/DeviceOperationRequest"));

/** The channels of a switch, which are saved by their own view. */
function Channels() {
  useDeviceConfigSave({ title: "", run: (ok) => ok({}), okToast: "channels" });
  return <p>射灯</p>;
}
settingsViews.add({ VirtualConfigView: async () => Channels });

const report = (channel: number | string) => ({ channel, slave_deviceKey: "", slave_channel: 1 });
const scene = (channel: number) => ({ channel, scene_mode_ctrl_collection: [] });
const bound = (channel: number, slave_deviceKey: string, slave_channel = 1) => ({
  channel,
  slave_deviceKey,
  slave_channel,
});

const add = (deviceKey: string, deviceType: string, alias: string, more: Fields = {}) =>
  addTestDevice(deviceKey, deviceType, { alias, ...more });
const panel = (deviceType: string, configlist?: Fields[], more?: Fields) =>
  add("p", deviceType, "面板", { stateInfo: JSON.stringify({ configuration: { configlist } }), ...more });

/** Opens the settings view. `top` returns the page that it has opened. */
function settings(View: typeof TouchPanel, deviceData: DeviceRecord) {
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "edit", component: "edit" });
  const leave = vi.fn();
  const inputs = { navigator: stack, deviceData } as unknown as SettingsViewProps & { deviceData: DeviceRecord };
  render(
    <FakeEditPage leave={leave}>
      <View {...inputs} />
    </FakeEditPage>,
  );
  return { leave, top: () => stack.routes().at(-1)! };
}
const plate = () => [...document.querySelectorAll(".plate > *")].map(({ textContent }) => textContent);
const written = () => vi.mocked(publishToConfigWithResult).mock.calls.map(([, , , { configlist }]) => configlist);

beforeEach(() => {
  logInToEmptyHome();
  vi.clearAllMocks();
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
});

test.each([
  ["oneKeyTouchPanel", ["1"]],
  ["twoKeyTouchPanel", ["1", "", "", "2"]],
  ["threeKeySagacityTouchPanel", ["1", "", "3", "2"]],
  ["threeTouchSwitchLampControl", ["1", "3", "", "2"]],
  ["threeTouchSwitchSagacityLampControl", ["1", "", "2", "3"]],
  ["fourKeyTouchPanel", ["1", "2", "3", "4"]],
])("the buttons of a %s are arranged as on the wall, each with the name of its device: %j", (type, places) => {
  const lamps = [1, 2, 3, 4].map((key) => add(`l${key}`, DeviceType.TYPE_SWITCH_CONTROL, String(key)));
  settings(
    TouchPanel,
    panel(
      type,
      lamps.map(({ deviceKey }, index) => bound(index + 1, deviceKey)),
    ),
  );
  expect(plate()).toEqual(places);
});

test("a button shows the name of its device, otherwise its function", () => {
  add("far", DeviceType.TYPE_SWITCH_CONTROL, "远灯", { gatewayDeviceKey: "other" });
  const vdeviceList = [{ channel: "2", alias: "射灯" }];
  add("m", DeviceType.TYPE_FOUR_WAY_SWITCH, "执行器", { vdeviceList });
  const list = [scene(1), report("2"), report(1), bound(3, "m", 2), bound(4, "far")];
  const { top } = settings(TouchPanel, panel(DeviceType.TYPE_FOUR_KEY_TOUCH_PANEL, list));
  expect(plate()).toEqual(["情景模式", "上报平台", "射灯", "未配置"]);
  press("射灯");
  open(TouchPanelEditPage, top().params);
  expect(screen.getByRole("button", { pressed: true }).textContent).toBe("单个设备射灯");
});

test("with a gateway login a button can't be changed to reporting", () => {
  flags.__login__ = false;
  const done = vi.fn();
  open(TouchPanelEditPage, {
    panel: panel(DeviceType.TYPE_FOUR_KEY_TOUCH_PANEL, []),
    channel: 1,
    entry: scene(1),
    done,
  });
  press("上报平台");
  expect(done).not.toHaveBeenCalled();
});

test("saving writes the buttons one after another, and stops at the first error", () => {
  const list = [report(0), report(3), scene(1), report(2), report(4)];
  const { leave } = settings(TouchPanel, panel(DeviceType.TYPE_THREE_KEY_TOUCH_PANEL, list));
  answer(LoadLCDInfo, "no");
  press("保存");
  expect(written()).toEqual([[scene(1)]]);
  answer(publishToConfigWithResult);
  answer(publishToConfigWithResult, "no");
  expect([toasts, written().length, leave.mock.calls.length]).toEqual([["数据加载失败", "超时"], 2, 0]);
  press("保存");
  for (const _ of [1, 2, 3]) answer(publishToConfigWithResult);
  expect(written().slice(2)).toEqual([[scene(1)], [report(2)], [report(3)]]);
  expect([toasts.at(-1), leave.mock.calls.length]).toEqual(["保存成功", 1]);
});

test("a button gets a new function, and keeps nothing of the old one", () => {
  add("l", DeviceType.TYPE_SWITCH_CONTROL, "灯");
  const { top } = settings(TouchPanel, panel(DeviceType.TYPE_ONE_KEY_SAGACITY_TOUCH_PANEL));
  answer(LoadLCDInfo);
  press("保存");
  expect([toasts, written()]).toEqual([["请配置设备"], []]);
  press("未配置");
  const editor = open(TouchPanelEditPage, { ...top().params, entry: scene(1) });
  expect(screen.getAllByRole("button", { pressed: true }).map((row) => row.textContent)).toEqual(["情景模式"]);
  press("单个设备");
  const chooser = open(ChoiceDeviceView, editor.top().params);
  press("灯");
  press("完成");
  expect([chooser.top().name, editor.stack.routes().map(({ name }) => name)]).toEqual([
    "below",
    ["below", "ChoiceDeviceView"],
  ]);
  press("保存");
  expect(written()).toEqual([[bound(1, "l")]]);
});

test("a function that another phone has given to a button is only replaced by a second save", () => {
  const record = panel(DeviceType.TYPE_TWO_KEY_TOUCH_PANEL, [report(1), report(2)]);
  const { top } = settings(TouchPanel, record);
  answer(LoadLCDInfo);
  act(() => screen.getAllByRole("button", { name: "上报平台" })[0]!.click());
  const select = top().params!["done"] as (entry: Fields) => void;
  const store = (...configlist: Fields[]) => {
    record.stateInfo = JSON.stringify({ configuration: { configlist } });
  };
  store(bound(1, "l"), bound(2, "l"));
  act(() => select(scene(1)));
  press("保存");
  expect([toasts, written()]).toEqual([["已在其他手机上修改，再次保存将覆盖"], []]);
  press("保存");
  answer(publishToConfigWithResult);
  expect(written()).toEqual([[scene(1)], [bound(2, "l")]]);
  // This phone has changed the first button itself.
  store(scene(1), bound(2, "l"));
  answer(publishToConfigWithResult, "no");
  press("保存");
  expect(written()).toHaveLength(3);
});

test("a switch whose buttons have no function can still save its channels, once they were shown", async () => {
  const { leave } = settings(TouchPanel, panel(DeviceType.TYPE_TWO_TOUCH_SWITCH_LAMP_CONTROL));
  answer(LoadLCDInfo);
  press("保存");
  press("虚拟设备");
  await screen.findByText("射灯");
  press("配置");
  expect([toasts, leave.mock.calls.length, plate()]).toEqual([["请配置设备"], 0, ["未配置", "未配置"]]);
  press("保存");
  expect([toasts.slice(1), leave.mock.calls.length, written()]).toEqual([["channels"], 1, []]);
});

/** Opens the bottom sheet for selecting the buttons that trigger a linkage. */
function sheet(device: DeviceRecord, chosen?: number[]) {
  const okButton = vi.fn();
  const condition = chosen && { enum: chosen };
  const inputs = { device, category: "touch", condition, okButton, cancelButton() {} };
  render(<TouchDeviceLinkPage {...inputs} />);
  return { result: () => okButton.mock.lastCall };
}
const NO_KEY = "当前设备无可用于上报的按键，请到设备管理中将设备模式改为上报平台之后到当前页面选择对应按键";
const NOT_THIS = "当前按键不可用于上报，请到设备管理中将设备模式改为上报平台之后到当前页面选择对应按键";

test("buttons that report can trigger a linkage, in the order of the taps", async () => {
  add("l", DeviceType.TYPE_SWITCH_CONTROL, "灯");
  const list = [report(1), bound(2, "l"), report(3)];
  const { result } = sheet(panel(DeviceType.TYPE_THREE_KEY_TOUCH_PANEL, list), [7]);
  await screen.findByText("灯");
  expect(LoadLCDInfo).not.toHaveBeenCalled();
  press("确定");
  expect(result()).toEqual([undefined]);
  const [first, third] = screen.getAllByRole("button", { name: "上报平台" });
  for (const key of [third!, first!, third!]) act(() => key.click());
  press("灯");
  expect(isTextShown(NOT_THIS)).toBe(true);
  act(() => screen.getAllByRole("button", { name: "确定" }).at(-1)!.click());
  act(() => screen.getAllByRole("button", { name: "确定" })[0]!.click());
  expect(result()).toEqual([{ enum: [7, 1] }]);
});

test("a linkage can't be triggered by a panel without a selected button: the bottom sheet stays open", async () => {
  const { result } = sheet(panel(DeviceType.TYPE_ONE_KEY_TOUCH_PANEL, [report(1)]), [1]);
  (await screen.findByRole("button", { name: "上报平台" })).click();
  await screen.findByRole("button", { name: "上报平台", pressed: false });
  press("确定");
  expect([result(), toasts]).toEqual([undefined, ["请选择一项"]]);
});

test("with a gateway login a switch shows its cached buttons", async () => {
  flags.__login__ = false;
  sheet(panel(DeviceType.TYPE_ONE_TOUCH_SWITCH_LAMP_CONTROL, [report(1)]));
  await screen.findByText("上报平台");
});

test("a switch shows its buttons once they are loaded from the cloud", async () => {
  const record = panel(DeviceType.TYPE_ONE_TOUCH_SWITCH_LAMP_CONTROL, []);
  sheet(record);
  await screen.findByRole("status");
  answer(LoadLCDInfo, "no");
  expect([toasts, isTextShown(NO_KEY)]).toEqual([["数据加载失败"], true]);
  press("点击此处刷新");
  record.stateInfo = JSON.stringify({ configuration: { configlist: [report(1)] } });
  answer(LoadLCDInfo);
  await screen.findByText("上报平台");
  expect([isTextShown(NO_KEY), isTextShown("点击此处刷新")]).toEqual([false, false]);
});

test("the buttons of a six-button panel control tracks of curtains", () => {
  add("c", DeviceType.TYPE_DOUBLE_TRACK_CURTAIN, "窗帘");
  add("l", DeviceType.TYPE_SWITCH_CONTROL, "灯");
  const list = [bound(1, ""), bound(2, "gone")];
  const { top, leave } = settings(SixTouchControl, panel(DeviceType.TYPE_SIX_CURTAINS_KEY_TOUCH_PANEL, list));
  expect(plate()).toEqual(["未配置", "未配置"]);
  act(() => screen.getAllByRole("button", { name: "未配置" })[0]!.click());
  open(ChoiceDeviceView, top().params);
  expect(isTextShown("灯")).toBe(false);
  press("窗帘2路");
  press("完成");
  expect(plate()).toEqual(["窗帘2路", "未配置"]);
  press("保存");
  expect(written()).toEqual([[bound(1, "c", 2), bound(2, "gone")]]);
  answer(publishToConfigWithResult);
  expect(leave).toHaveBeenCalledOnce();
});

test("an LCD panel has no view for selecting buttons that report", () => {
  expect(reportKeys.get(DeviceType.TYPE_LCD)).toBeUndefined();
});
