// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { SceneListItem } from "#app/automation/editorItem";
import { SceneDeviceLinkDecode } from "#app/automation/SceneFormatUtil";
import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, Fields } from "#app/base/records";
import { configurationTouchControl, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { AppData } from "#app/model/AppData";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import type { DeviceChoiceInputs } from "#app/pages/device/choice/openDeviceChoice";
import { ButtonAddEditDevicePage } from "#app/pages/panels/key/ButtonAddEditDevicePage";
import { ButtonAddEditScenePage } from "#app/pages/panels/key/ButtonAddEditScenePage";
import { addTestDevice } from "#app/testing/addTestDevice";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, isTextShown, open, press, pressAndHold, toasts, type } from "#app/testing/page";
import { AddBtnSelectTypePanelAdapter } from "./AddBtnSelectTypePanelAdapter";
import { PanelAdapterPage } from "./PanelAdapterPage";

vi.mock(import("#app/communication/requests/DeviceOperationRequest"));

const action = (on: boolean) => ({ deviceKey: "lamp", function: { switch_ch1: on } });
const SHORT = {
  screen_id: 1,
  button_list: [
    { button_id: 1, button_name: "old", button_type: 0 },
    { button_id: "1", button_name: "到家", button_type: "0", icon_id: 4, scene_mode_ctrl_collection: [action(true)] },
    { button_id: 5, button_name: "吊灯", button_type: 1, button_deviceKey: "lamp", button_channel: 1 },
    { button_id: 9, button_name: "nowhere", button_type: 0 },
  ],
};
const LONG = { screen_id: "2", button_list: [{ button_id: 2, button_name: "长", button_type: 0 }] };
const adapter = (...screen_list: Fields[]) =>
  addTestDevice("p", DeviceType.TYPE_PANEL_ADAPTER, { stateInfo: JSON.stringify({ configuration: { screen_list } }) });
const place = (screenId: number, buttonId: number) => ({ family: "adapter", deviceKey: "p", screenId, buttonId });
const sent = () => vi.mocked(configurationTouchControl).mock.calls.map(([body]) => body.configuration);
/** Saves an existing button, which first loads what other phones have changed. */
const saveKey = () => {
  press("保存");
  answer(LoadLCDInfo);
};

function settings(deviceData: DeviceRecord) {
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "edit", component: "edit" });
  const inputs = { navigator: stack, deviceData } as unknown as SettingsViewProps & { deviceData: DeviceRecord };
  render(<PanelAdapterPage {...inputs} />);
  return () => stack.routes().at(-1)!.params;
}
const keys = () =>
  [...document.querySelectorAll(".plate button")].map(
    ({ className, textContent }) => `${textContent}${className === "set" ? "*" : ""}`,
  );

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  AppData.roomMap.set("1", { roomId: 1, roomName: "客厅" });
  addTestDevice("lamp", DeviceType.TYPE_SWITCH_CONTROL);
});

test("there are always eight buttons, and those without a function have default names", () => {
  settings(adapter());
  answer(LoadLCDInfo, "no");
  expect([keys(), toasts]).toEqual([["回家", "离家", "用餐", "会客", "筒灯", "灯带", "纱帘", "布帘"], []]);
  press("设备配置");
  expect(keys()).toEqual([]);
});

test("only a button that runs a scene can have a long press", () => {
  vi.useFakeTimers();
  const top = settings(adapter(SHORT, LONG));
  answer(LoadLCDInfo);
  expect(keys()).toEqual(["到家*", "离家", "用餐", "会客", "吊灯*", "灯带", "纱帘", "布帘"]);
  pressAndHold(screen.getByRole("button", { name: "离家" }));
  pressAndHold(screen.getByRole("button", { name: "吊灯" }));
  expect([toasts, top()]).toEqual([["此按键未配置", "此按键不能配置长按"], undefined]);
  pressAndHold(screen.getByRole("button", { name: "到家" }));
  expect(top()).toEqual({ deviceKey: "p", screenId: 2, buttonId: 1 });
  press("离家");
  expect(top()).toEqual({ deviceKey: "p", screenId: 1, buttonId: 2 });
});

test.each([
  { press: 1, id: 1, title: "按钮类型", rows: ["设备", "情景模式"], chosen: ["情景模式"] },
  { press: 1, id: 5, title: "按钮类型", rows: ["设备", "情景模式"], chosen: ["设备"] },
  { press: 1, id: 2, title: "按钮类型", rows: ["设备", "情景模式"], chosen: [] },
  { press: 2, id: 1, title: "长按按钮类型", rows: ["情景模式"], chosen: [] },
  { press: 2, id: 2, title: "长按按钮类型", rows: ["情景模式"], chosen: ["情景模式"] },
])(
  "button $id with press type $press offers $rows and marks $chosen",
  ({ press: screenId, id, title, rows, chosen }) => {
    adapter(SHORT, LONG);
    open(AddBtnSelectTypePanelAdapter, { deviceKey: "p", screenId, buttonId: id });
    const names = (found: HTMLElement[]) => found.map(({ textContent }) => textContent);
    expect([
      isTextShown(title),
      names([...document.querySelectorAll<HTMLElement>(".row")]),
      names(screen.queryAllByRole("button", { pressed: true })),
    ]).toEqual([true, rows, chosen]);
  },
);

test("a long press can get a scene if nothing is stored for it yet, with a valid name", () => {
  adapter(SHORT);
  const { top, stack } = open(ButtonAddEditScenePage, place(2, 1));
  expect([isTextShown("删除"), isTextShown("屏幕"), screen.queryByLabelText("选择图标")]).toEqual([false, false, null]);
  press("保存");
  for (const name of ["", "😀", "四个字母了"]) {
    type("请输入名称", name);
    press("保存");
  }
  expect(toasts).toEqual(["请配置条件", "请输入按键名称", "名称不能包含Emoji表情", "按键名最大长度为4个汉字或8个字母"]);
  press("添加 长按按键执行以下动作");
  const { getDeviceArray } = top().params as { getDeviceArray(items: SceneListItem[]): void };
  act(() => getDeviceArray(SceneDeviceLinkDecode([action(false)])));
  stack.pop();
  type("请输入名称", " 晚-night ");
  saveKey();
  expect(sent()).toEqual([
    {
      cmd: "update_button",
      button_name: "晚-night",
      button_screen_id: 2,
      button_type: 0,
      icon_id: 0,
      button_id: 1,
      scene_mode_ctrl_collection: [action(false)],
    },
  ]);
});

test("saving a button keeps the fields that weren't changed, and a stored button can be deleted", () => {
  adapter(SHORT, LONG);
  const { top } = open(ButtonAddEditScenePage, place(1, 1));
  type("请输入名称", " 到 a-b! ");
  saveKey();
  press("删除");
  expect(sent()).toEqual([
    {
      cmd: "update_button",
      button_name: "到 a-b!",
      button_screen_id: 1,
      button_type: 0,
      icon_id: 4,
      button_id: 1,
      scene_mode_ctrl_collection: [action(true)],
    },
    { cmd: "delete_button", button_id: 1, button_screen_id: 1 },
  ]);
  answer(configurationTouchControl, "no");
  expect([top().name, toasts]).toEqual(["page", ["no"]]);
  press("删除");
  answer(configurationTouchControl);
  answer(LoadLCDInfo);
  expect(top().name).toBe("below");
});

test("deleting a button also deletes its long press, which would otherwise return with the next scene", () => {
  const held = { button_id: 1, button_name: "晚安", button_type: 0, scene_mode_ctrl_collection: [action(false)] };
  adapter(SHORT, { screen_id: 2, button_list: [held] });
  const { top } = open(ButtonAddEditScenePage, place(1, 1));
  press("删除");
  answer(configurationTouchControl);
  expect(top().name).toBe("page");
  answer(LoadLCDInfo);
  expect(sent()).toEqual([2, 1].map((button_screen_id) => ({ cmd: "delete_button", button_id: 1, button_screen_id })));
});

test("changing a button from a scene to a device also deletes its long press, and can be repeated after an error", () => {
  const held = { button_id: 1, button_name: "晚安", button_type: 0, scene_mode_ctrl_collection: [action(false)] };
  adapter(SHORT, { screen_id: 2, button_list: [held] });
  const { top } = open(ButtonAddEditDevicePage, place(1, 1));
  press(/^选择设备/);
  const { offered, done } = top().params as unknown as DeviceChoiceInputs;
  act(() => done!([offered()[0]!]));
  for (const failure of ["超时", undefined]) {
    saveKey();
    answer(configurationTouchControl);
    answer(LoadLCDInfo);
    answer(configurationTouchControl, failure);
  }
  const requests = [
    { cmd: "update_button", button_screen_id: 1 },
    { cmd: "delete_button", button_screen_id: 2 },
  ];
  expect(sent()).toMatchObject([...requests, ...requests]);
  expect(toasts).toEqual(["超时"]);
});

test("a button keeps its device until another one is selected, and uses the later entry if it is stored twice", () => {
  const unit = { button_type: 6, button_deviceKey: "vrv", button_channel: 3, button_channel_2: 2, button_subtype: 1 };
  const button_list = [
    { button_id: 5, button_name: "旧", button_type: 1, button_deviceKey: "lamp", button_channel: 1 },
    { button_id: "5", button_name: "空调", ...unit },
  ];
  addTestDevice("curtain", DeviceType.TYPE_DOUBLE_TRACK_CURTAIN);
  adapter({ screen_id: 1, button_list });
  const { top } = open(ButtonAddEditDevicePage, place(1, 5));
  saveKey();
  answer(configurationTouchControl, "超时");
  press(/^选择设备/);
  const { offered, done } = top().params as unknown as DeviceChoiceInputs;
  act(() => done!([offered().find(({ alias }) => alias === "curtain1路")!]));
  saveKey();
  const key = { cmd: "update_button", button_name: "空调", button_screen_id: 1, icon_id: 0, button_id: 5 };
  expect(sent()).toEqual([
    { ...key, button_type: 6, button_deviceKey: "vrv", button_channel: 3, button_channel_2: 2 },
    { ...key, button_type: 10, button_deviceKey: "curtain", button_channel: 1 },
  ]);
});

test("a button that runs a scene has no device yet, whatever its earlier entry contains", () => {
  const before = { button_id: 1, button_type: 1, button_deviceKey: "lamp", button_channel: 1 };
  adapter({ screen_id: 1, button_list: [before, { button_id: 1, button_name: "到家", button_type: 0 }] });
  open(ButtonAddEditDevicePage, place(1, 1));
  press("保存");
  expect([toasts, sent()]).toEqual([["请配置条件"], []]);
});
