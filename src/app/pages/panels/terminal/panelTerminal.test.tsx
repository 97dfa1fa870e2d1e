// @vitest-environment happy-dom
import { act, fireEvent, render, screen, within } from "@testing-library/react";
import type { ComponentType } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { terminalCapacity } from "#app/catalogue/panels/terminalCapacity";
import { configurationTouchControl, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { changeState } from "#app/model/stateInfo";
import { type Route, ScreenStack } from "#app/navigation/stack";
import { ChoiceDeviceView } from "#app/pages/device/choice/ChoiceDeviceView";
import { ButtonAddEditDevicePage } from "#app/pages/panels/key/ButtonAddEditDevicePage";
import { ButtonAddEditScenePage } from "#app/pages/panels/key/ButtonAddEditScenePage";
import { ButtonAddEditSceneReportPage } from "#app/pages/panels/key/ButtonAddEditSceneReportPage";
import { ChooseButtonTypePage } from "#app/pages/panels/key/ChooseButtonTypePage";
import { ButtonSortGridPage } from "#app/pages/panels/screens/ButtonSortGridPage";
import { ScreenAddEditPage } from "#app/pages/panels/screens/ScreenAddEditPage";
import { ScreenSettingPage } from "#app/pages/panels/screens/ScreenSettingPage";
import { addTestDevice } from "#app/testing/addTestDevice";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, answerDialog, asksToSave, isTextShown, nextPaint, open, press, toasts, type } from "#app/testing/page";
import { reverseItems } from "#app/testing/reverseItems";
import { LCDTouchControlForReport } from "./LCDTouchControlForReport";
import { LCDTouchControlPage } from "./LCDTouchControlPage";

vi.mock(import("#app/communication/requests/DeviceOperationRequest"));
vi.mock(import("#app/widgets/lists/SortableList"), { spy: true });

const key = (button_id: number | string, button_type: number | string, more: Fields = {}) => ({
  button_id,
  button_type,
  button_name: `键${button_id}`,
  icon_id: 0,
  ...more,
});
const HOME = {
  screen_id: 1,
  screen_name: "主页",
  screen_icon_id: 1,
  button_list: [
    key(1, 0),
    key("2", "255"),
    key(3, 4, { button_deviceKey: "curtain", button_channel: 1, icon_id: 3, button_subtype: 3 }),
    key(4, 1, { button_deviceKey: "lamp", button_channel: 1, icon_id: 4 }),
  ],
  button_sort_list: [4, "2", 9, 2],
};
const BED = { screen_id: "2", screen_name: "主卧", screen_icon_id: 0, button_list: [key(7, 255)] };
const configured = (configuration: Fields) => JSON.stringify({ configuration });
const panel = (configuration: Fields = { screen_list: [BED, HOME], screen_sort_list: [1, 2] }) =>
  addTestDevice("p", DeviceType.TYPE_LCD_TOUCH_CONTROL, { stateInfo: configured(configuration) });
const sent = () => vi.mocked(configurationTouchControl).mock.calls.map(([body]) => body.configuration);
/** Saves a button, which first loads what other phones have changed. */
const saveKey = () => {
  press("保存");
  answer(LoadLCDInfo);
};
const place = (buttonId?: number) => ({ family: "sevenInch", deviceKey: "p", screenId: 1, buttonId });
const names = () =>
  screen.getAllByRole("button").map((button) => button.textContent || button.getAttribute("aria-label"));

function show(device: DeviceRecord) {
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "below", component: "below" });
  const Any = LCDTouchControlPage as ComponentType<never> as ComponentType<Fields>;
  render(<Any navigator={stack} deviceData={device} />);
  return () => stack.routes().at(-1)!;
}
const change = async (configuration: Fields) => {
  changeState(AppData.deviceMap.get("p")!, (state) => Object.assign(state.configuration, configuration));
  notifyRecordChanged("d:p");
  await nextPaint();
};

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  AppData.roomMap.set("1", { roomId: 1, roomName: "客厅" });
  addTestDevice("lamp", DeviceType.TYPE_SWITCH_CONTROL);
  addTestDevice("dimmer", DeviceType.TYPE_DIMING_LAMP);
  addTestDevice("curtain", DeviceType.TYPE_DOUBLE_TRACK_CURTAIN, {
    stateInfo: JSON.stringify({ function: { rollingCurtain: "2" } }),
  });
  addTestDevice("elsewhere", DeviceType.TYPE_DIMING_LAMP, { gatewayDeviceKey: "other" });
});

test("a terminal shows its first screen, with each button in its section, and keeps it while others change", async () => {
  const top = show(panel());
  answer(LoadLCDInfo);
  expect(names()).toEqual(["主页", "主卧", "更多", "键2", "键1", "添加按键", "键4", "键3", "添加按键"]);
  press("键1");
  expect(top().params).toMatchObject({
    family: "sevenInch",
    deviceKey: "p",
    screenId: 1,
    buttonId: 1,
    closesAfterSave: true,
  });
  press("键3");
  expect([top().name, top().params!["buttonId"]]).toEqual(["ButtonAddEditDevicePage", 3]);
  await change({ screen_sort_list: [2, 1] });
  expect(screen.getByRole("button", { pressed: true }).textContent).toBe("主页");
  await change({ screen_list: [BED] });
  expect(names()).toEqual(["主卧", "更多", "键7", "添加按键", "添加按键"]);
});

test("a terminal without screens offers to add one, and shows it once it exists", async () => {
  const top = show(panel({}));
  expect(names()).toEqual(["更多"]);
  answer(LoadLCDInfo, "超时");
  expect(toasts.filter(Boolean)).toEqual([]);
  press("点击添加屏幕");
  expect(top().name).toBe("ScreenAddEditPage");
  await change({ screen_list: [HOME] });
  fireEvent.click(screen.getAllByRole("button", { name: "添加按键" })[1]!);
  expect(top().params).toMatchObject({ screenId: 1, buttonId: undefined });
});

test.each([
  [0, 0, true, true],
  [0, 6, true, true],
  [0, 7, false, true],
  [0, 12, false, false],
  [3, 6, true, false],
  [6, 3, true, true],
  [6, 4, false, true],
  [6, 6, false, false],
  [11, 3, true, false],
  [12, 0, true, true],
  [12, 1, false, true],
  [17, 0, true, false],
  [18, 0, false, false],
  [20, 0, false, false],
])(
  "a screen with %i buttons for scenes and %i for devices can take another scene: %j, another device: %j",
  (scenes, devices, scene, device) => {
    expect(terminalCapacity(scenes, devices)).toEqual({ scene, device });
  },
);

test("a button can control the devices behind the terminal's gateway, and needs a valid name", () => {
  panel();
  const { top, stack } = open(ButtonAddEditDevicePage, place());
  press("保存");
  type("请输入名称", "七个汉字的名称");
  press("保存");
  type("请输入名称", " 六个字的灯- ");
  press("保存");
  expect(toasts).toEqual(["请输入按键名称", "按键名称最大长度为6个汉字或12个字母", "请配置条件"]);
  press(/^选择设备/);
  const choice = top().params as { offered(): DeviceRecord[]; done(chosen: DeviceRecord[]): void };
  expect(choice.offered().map(({ alias }) => alias)).toEqual(["lamp", "dimmer", "curtain"]);
  act(() => choice.done([AppData.deviceMap.get("dimmer")!]));
  stack.pop();
  saveKey();
  const common = { button_screen_id: 1, button_channel: 1 };
  expect(sent()).toEqual([
    {
      cmd: "add_button",
      button_name: "六个字的灯-",
      button_type: 11,
      icon_id: 0,
      button_deviceKey: "dimmer",
      ...common,
    },
  ]);
});

/** Selects a device for the editor on screen: taps `tapped`, or confirms the current one if it is omitted. */
function choose(top: () => Route, tapped?: string): void {
  press(/^选择设备/);
  const { unmount } = open(ChoiceDeviceView, top().params);
  if (tapped) press(tapped);
  press("完成");
  unmount();
}

test.each([
  ["sevenInch", "", "客厅 大-灯2"],
  ["fourInch", "", "客厅大灯"],
  ["fourInch", "夜灯", "夜灯"],
])("a new %s button with the name '%s' is called '%s' after a device was selected", (family, name, expected) => {
  panel();
  const dimmer = addTestDevice("dimmer", DeviceType.TYPE_DIMING_LAMP, { alias: "客厅 大-灯2号和3号" });
  const { top, stack } = open(ButtonAddEditDevicePage, { ...place(), family });
  if (name) type("请输入名称", name);
  press(/^选择设备/);
  const choice = top().params as { done(chosen: DeviceRecord[]): void };
  act(() => choice.done([dimmer]));
  stack.pop();
  saveKey();
  expect(sent()[0]!["button_name"]).toBe(expected);
});

test("a renamed button keeps its kind of curtain, until its device is selected again", () => {
  panel();
  const { top, stack } = open(ButtonAddEditDevicePage, place(3));
  choose(top);
  stack.pop();
  type("请输入名称", "窗");
  saveKey();
  expect(sent()).toEqual([
    {
      cmd: "update_button",
      button_id: 3,
      button_name: "窗",
      button_screen_id: 1,
      button_type: 4,
      icon_id: 3,
      button_deviceKey: "curtain",
      button_channel: 1,
      button_subtype: 3,
    },
  ]);
  answer(configurationTouchControl, "超时");
  expect([toasts, top().name]).toEqual([["超时"], "page"]);
  choose(top, "curtain");
  stack.pop();
  saveKey();
  expect(sent()[1]).toMatchObject({ button_type: 10, icon_id: 2, button_subtype: 2 });
  answer(configurationTouchControl, "超时");
  press("删除");
  answer(LoadLCDInfo);
  expect(sent()[2]).toEqual({ cmd: "delete_button", button_id: 3, button_screen_id: 1 });
  answer(configurationTouchControl);
  answer(LoadLCDInfo);
  expect(top().name).toBe("below");
});

test("saving a button keeps the name that another phone has given it since the editor was opened", () => {
  panel();
  const { top, stack } = open(ButtonAddEditDevicePage, place(4));
  panel({ screen_list: [{ ...HOME, button_list: [{ ...HOME.button_list[3], button_name: "夜灯" }] }] });
  // The second time, only the reply to the first one got lost.
  for (const [device, button_type] of [
    ["dimmer", 11],
    ["lamp", 1],
  ] as const) {
    choose(top, device);
    stack.pop();
    saveKey();
    expect(sent().at(-1)).toMatchObject({ button_id: 4, button_name: "夜灯", button_type, button_deviceKey: device });
    panel({ screen_list: [{ ...HOME, button_list: [sent().at(-1)] }] });
    answer(configurationTouchControl, "网络请求失败");
  }
});

test("renaming a button removes its actions for deleted devices", () => {
  const action = (deviceKey: string) => ({ deviceKey, function: { switch_ch1: true } });
  const scene_mode_ctrl_collection = ["lamp", "gone"].map(action);
  panel({ screen_list: [{ ...HOME, button_list: [key(1, 0, { scene_mode_ctrl_collection })] }] });
  open(ButtonAddEditScenePage, place(1));
  type("请输入名称", "夜灯");
  saveKey();
  expect(sent()[0]).toMatchObject({ button_name: "夜灯", scene_mode_ctrl_collection: [action("lamp")] });
});

test("renaming a button keeps the actions of another phone, even if a device was deleted in the meantime", () => {
  const action = (deviceKey: string) => ({ deviceKey, function: { switch_ch1: true } });
  const withActions = (...keys: string[]) =>
    panel({ screen_list: [{ ...HOME, button_list: [key(1, 0, { scene_mode_ctrl_collection: keys.map(action) })] }] });
  const lamp = AppData.deviceMap.get("lamp")!;
  for (const deviceKey of ["fan", "heater"]) AppData.deviceMap.set(deviceKey, { ...lamp, deviceKey, alias: deviceKey });
  withActions("lamp", "fan");
  open(ButtonAddEditScenePage, place(1));
  type("请输入名称", "夜灯");
  AppData.deviceMap.delete("fan");
  act(() => emit("device", { topic: "", data: "" }));
  withActions("lamp", "heater");
  saveKey();
  expect(sent()[0]).toMatchObject({ button_name: "夜灯", scene_mode_ctrl_collection: ["lamp", "heater"].map(action) });
});

test("actions that another phone has saved are only replaced by a second save", () => {
  const action = (deviceKey: string, isOn = true) => ({ deviceKey, function: { switch_ch1: isOn } });
  const store = (...actions: Fields[]) =>
    panel({ screen_list: [{ ...HOME, button_list: [key(1, 0, { scene_mode_ctrl_collection: actions })] }] });
  addTestDevice("fan", DeviceType.TYPE_SWITCH_CONTROL);
  store(action("lamp"));
  open(ButtonAddEditScenePage, place(1));
  fireEvent.click(within(screen.getByRole("group", { name: "lamp" })).getByRole("button", { name: "关" }));
  store(action("lamp"), action("fan"));
  saveKey();
  expect([toasts, sent()]).toEqual([["已在其他手机上修改，再次保存将覆盖"], []]);
  saveKey();
  expect(sent()).toMatchObject([{ scene_mode_ctrl_collection: [action("lamp", false)] }]);
});

test("a button that another phone has moved to another screen is saved and deleted there, unless it was deleted", () => {
  panel();
  open(ButtonAddEditDevicePage, place(4));
  panel({
    screen_list: [
      { ...HOME, button_list: [] },
      { ...BED, button_list: [{ ...HOME.button_list[3], button_type: "1" }] },
    ],
  });
  type("请输入名称", "夜灯");
  saveKey();
  const command = { button_id: 4, button_screen_id: 2 };
  expect(sent()[0]).toMatchObject({ cmd: "update_button", button_name: "夜灯", button_type: 1, ...command });
  answer(configurationTouchControl, "超时");
  press("删除");
  answer(LoadLCDInfo);
  expect(sent()[1]).toEqual({ cmd: "delete_button", ...command });
  answer(configurationTouchControl, "超时");
  panel({ screen_list: [HOME, BED].map((screen) => ({ ...screen, button_list: [] })) });
  saveKey();
  expect([sent().length, toasts.at(-1)]).toEqual([2, "该按键已被删除"]);
});

test.each([
  ["new", undefined, "add_button"],
  ["moved", 2, "update_button"],
])("a %s button whose screen another phone has deleted can be saved on another screen", (_, id, cmd) => {
  panel();
  open(ButtonAddEditSceneReportPage, place(id));
  type("请输入名称", "晚安");
  press(/^屏幕/);
  press("主卧");
  panel({ screen_list: [HOME] });
  saveKey();
  expect([sent(), toasts, isTextShown("主卧")]).toEqual([[], ["该屏幕已被删除"], false]);
  press("屏幕");
  press("主页");
  saveKey();
  expect(sent()).toMatchObject([{ cmd, button_name: "晚安", button_screen_id: 1 }]);
});

test("saving a screen keeps the icon that another phone has selected since, unless it has deleted the screen", () => {
  const device = panel();
  open(ScreenAddEditPage, { panel: device, screen: HOME });
  panel({ screen_list: [{ ...HOME, screen_icon_id: 5 }] });
  type("请输入名称", "客厅");
  saveKey();
  expect(sent()).toEqual([{ cmd: "update_screen", screen_id: 1, screen_name: "客厅", screen_icon_id: 5 }]);
  answer(configurationTouchControl, "超时");
  panel({ screen_list: [BED] });
  saveKey();
  expect([sent().length, toasts.at(-1)]).toEqual([1, "该屏幕已被删除"]);
});

test("a button of an adapter can control one track of a curtain", () => {
  addTestDevice("p", DeviceType.TYPE_PANEL_ADAPTER);
  const { top, unmount } = open(ButtonAddEditDevicePage, { ...place(7), family: "adapter", name: "纱帘" });
  expect(screen.queryByRole("button", { name: "删除" })).toBeNull();
  press(/^选择设备/);
  const choice = top().params as { offered(): DeviceRecord[]; done(chosen: DeviceRecord[]): void };
  act(() => choice.done([choice.offered().find(({ alias }) => alias === "curtain2路")!]));
  saveKey();
  expect(sent()[0]).toMatchObject({ cmd: "update_button", button_type: 10, icon_id: 0, button_channel: 2 });
  expect(sent()[0]).toMatchObject({ button_id: 7, button_name: "纱帘", button_deviceKey: "curtain" });
  expect(sent()[0]!["button_subtype"]).toBeUndefined();
  press(/^选择设备/);
  const secondChoice = top().params!;
  unmount();
  open(ChoiceDeviceView, secondChoice);
  expect(screen.getByRole("button", { pressed: true }).textContent).toBe("curtain2路");
});

test("a metering button of a four-inch gateway can be renamed without a device", () => {
  const screen_list = [{ screen_id: 0, screen_name: "主页", button_list: [key(5, 52)] }];
  AppData.gatewayMap.set("p", { ...panel({ screen_list }), deviceType: DeviceType.TYPE_GATEWAY_FOURINCH });
  AppData.deviceMap.delete("p");
  open(ButtonAddEditDevicePage, { ...place(5), family: "fourInch", screenId: 0 });
  expect(isTextShown("选择设备")).toBe(false);
  type("请输入名称", "计-量");
  press("保存");
  type("请输入名称", "计量");
  saveKey();
  expect(toasts).toEqual(["名称仅支持汉字、字母、数字"]);
  expect(sent()).toMatchObject([{ cmd: "update_button", button_name: "计量", button_type: 52, button_screen_id: 0 }]);
});

test("once the button is saved, the page with its types is closed as well", () => {
  panel();
  const { top, stack, unmount } = open(ChooseButtonTypePage, { ...place(2), closesAfterSave: true });
  expect(screen.getByRole("button", { pressed: true }).textContent).toBe("上报平台");
  press(/^上报平台/);
  const editor = top();
  unmount();
  const Any = ButtonAddEditSceneReportPage as ComponentType<never> as ComponentType<Fields>;
  render(<Any {...editor.params} navigator={stack} route={editor} />);
  saveKey();
  answer(configurationTouchControl);
  answer(LoadLCDInfo);
  expect([sent()[0]!["button_type"], top().name]).toEqual([255, "below"]);
});

test("a screen gets a name and an icon, and the last one can't be deleted", async () => {
  const device = panel();
  const { top, stack, unmount } = open(ScreenAddEditPage, { panel: device });
  type("请输入名称", "  ");
  press("保存");
  type("请输入名称", "七个汉字的屏幕");
  press("保存");
  expect(toasts).toEqual(["输入屏幕名称", "屏幕名称最大长度为6个汉字或12个字母"]);
  press("选择图标");
  const icons = top().params as { selectedIndex: number; imageText: string[]; callBack(place: number): void };
  expect(icons.imageText[icons.selectedIndex]).toBe("主卧");
  act(() => icons.callBack(4));
  stack.pop();
  type("请输入名称", "次卧");
  press("保存");
  expect(sent()).toEqual([{ cmd: "add_screen", screen_name: "次卧", screen_icon_id: 10 }]);
  unmount();
  open(ScreenAddEditPage, { panel: device, screen: BED });
  press("删除");
  expect(sent()[1]).toEqual({ cmd: "delete_screen", screen_id: 2 });
  await change({ screen_list: [BED] });
  expect(isTextShown("删除")).toBe(false);
});

test("a button or screen can be deleted again if the reply was lost, even if it no longer exists", async () => {
  const device = panel();
  for (const inputs of [place(3), { panel: device, screen: BED }]) {
    const { top, unmount } = open("screen" in inputs ? ScreenAddEditPage : ButtonAddEditDevicePage, inputs);
    const deleteItem = () => {
      press("删除");
      if (!("screen" in inputs)) answer(LoadLCDInfo);
    };
    deleteItem();
    answer(configurationTouchControl, "网络请求失败");
    expect(top().name).toBe("page");
    await change({
      screen_list: [
        { ...HOME, button_list: [] },
        { ...BED, screen_id: 3 },
      ],
    });
    deleteItem();
    expect([top().name, sent().length]).toEqual(["below", 1]);
    unmount();
    vi.clearAllMocks();
    panel();
  }
});

test("a button or screen whose name is a number can be saved unchanged", () => {
  const device = panel({
    screen_list: [{ ...HOME, screen_name: 8, button_list: [{ ...key(7, 255), button_name: 12 }] }],
  });
  const { unmount } = open(ButtonAddEditSceneReportPage, place(7));
  saveKey();
  unmount();
  const { top } = open(ScreenSettingPage, { panel: device });
  press("8");
  open(ScreenAddEditPage, top().params);
  fireEvent.click(screen.getByRole("button", { name: "保存" }));
  answer(LoadLCDInfo);
  expect(sent()).toMatchObject([{ button_name: "12" }, { screen_name: "8" }]);
});

test("screens and buttons are saved in their order", () => {
  const device = panel();
  const { unmount } = open(ScreenSettingPage, { panel: device });
  expect(isTextShown("点击添加屏幕")).toBe(true);
  press("排序");
  press("完成");
  expect(sent()).toEqual([{ cmd: "screen_sort", screen_sort_list: [1, 2] }]);
  answer(configurationTouchControl);
  answer(LoadLCDInfo);
  expect([toasts, isTextShown("排序")]).toEqual([["屏幕排序成功"], true]);
  unmount();
  const { top } = open(ButtonSortGridPage, { panel: device, screenId: 1 });
  press("保存");
  expect(sent()[1]).toEqual({ cmd: "button_sort", screen_id: 1, button_sort_list: [2, 1, 4, 3] });
  answer(configurationTouchControl);
  answer(LoadLCDInfo);
  expect(top().name).toBe("below");
});

test("leaving a changed order of screens opens the unsaved-changes prompt, also after an error", () => {
  const { top } = open(ScreenSettingPage, { panel: panel() });
  press("排序");
  expect(asksToSave()).toBe(false);
  reverseItems();
  press("完成");
  answer(configurationTouchControl, "超时");
  expect([toasts, asksToSave()]).toEqual([["超时"], true]);
  answerDialog("保存");
  expect(sent()[1]).toEqual({ cmd: "screen_sort", screen_sort_list: [2, 1] });
  answer(configurationTouchControl, "超时");
  reverseItems();
  expect(asksToSave()).toBe(false);
  reverseItems();
  press("返回");
  answerDialog("不保存");
  expect(top().name).toBe("below");
});

test("leaving a changed order of buttons opens the unsaved-changes prompt", () => {
  open(ButtonSortGridPage, { panel: panel(), screenId: 1 });
  expect(asksToSave()).toBe(false);
  reverseItems();
  expect(asksToSave()).toBe(true);
  answerDialog("保存");
  expect(sent()).toEqual([{ cmd: "button_sort", screen_id: 1, button_sort_list: [2, 1, 3, 4] }]);
  answer(configurationTouchControl, "超时");
  expect(asksToSave()).toBe(true);
  asksToSave();
  reverseItems();
  expect(asksToSave()).toBe(false);
});

test.each([true, false])("buttons can only be sorted with a cloud login: %j", (isCloud) => {
  flags.__login__ = isCloud;
  open(ButtonSortGridPage, { panel: panel(), screenId: 1 });
  expect(screen.getByRole("button", { name: "键1" }).closest("[inert]") === null).toBe(isCloud);
});

test("buttons that report can be selected on several screens", () => {
  const device = panel();
  const onChange = vi.fn();
  const { rerender } = render(<LCDTouchControlForReport device={device} selected={[2]} change={onChange} />);
  expect(isTextShown("键1")).toBe(false);
  answer(LoadLCDInfo, "超时");
  press("键1");
  expect(isTextShown("提示")).toBe(true);
  press("确定");
  press("主卧");
  press("点击此处刷新");
  answer(LoadLCDInfo);
  press("键7");
  expect(onChange.mock.lastCall).toEqual([[2, 7]]);
  rerender(<LCDTouchControlForReport device={device} selected={[2, 7]} change={onChange} />);
  press("主页");
  press("键2");
  expect(onChange.mock.lastCall).toEqual([[7]]);
});
