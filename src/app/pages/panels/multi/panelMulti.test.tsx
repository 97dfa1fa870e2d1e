// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { SceneListItem } from "#app/automation/editorItem";
import { DeviceType } from "#app/base/DeviceType";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { configurationMultifunctionPanel, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { session } from "#app/model/session";
import { changeState } from "#app/model/stateInfo";
import { type SettingsViewProps, settingsViews } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { ChoiceDeviceView } from "#app/pages/device/choice/ChoiceDeviceView";
import { ButtonAddEditScenePage } from "#app/pages/panels/key/ButtonAddEditScenePage";
import { ButtonAddEditSceneReportPage } from "#app/pages/panels/key/ButtonAddEditSceneReportPage";
import { ChooseButtonTypePage } from "#app/pages/panels/key/ChooseButtonTypePage";
import { addTestDevice } from "#app/testing/addTestDevice";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, isTextShown, nextPaint, open, press, pressAndHold, toasts, type } from "#app/testing/page";
import { MultifunctionPanelScreenButtonEditPage } from "./MultifunctionPanelScreenButtonEditPage";
import { MultifunctionPanelScrollComponent } from "./MultifunctionPanelScrollComponent";
import { MultifunctionPanelScrollForReport } from "./MultifunctionPanelScrollForReport";

vi.mock(import("#app/communication/requests/DeviceOperationRequest"));
settingsViews.add({ VirtualConfigView: async () => () => <p>射灯</p> });

const key = (button_id: number, button_type?: number, button_name?: string, more: Fields = {}) => ({
  button_id,
  ...(button_type !== undefined && { button_type, button_name }),
  ...more,
});
const LAMPS = {
  screen_id: 2,
  screen_name: "灯光",
  button_list: [key(0, 1, "吊灯", { button_deviceKey: "lamp", button_channel: 1 }), key(1), key(2, 1, "壁灯"), key(3)],
};
const SCENES = {
  screen_id: 1,
  screen_name: "场景",
  button_list: [
    key(0, 0, "回家", { scene_mode_ctrl_collection: [{ deviceKey: "lamp", function: { switch_ch1: true } }] }),
    key(1, 255, "离家"),
    key(5, 255, "晚安"),
  ],
};
const panel = (...screen_list: Fields[]) =>
  addTestDevice("p", DeviceType.TYPE_MULTIFUNCTION_PANEL, {
    stateInfo: JSON.stringify({ configuration: { screen_list } }),
  });
const sent = () => vi.mocked(configurationMultifunctionPanel).mock.calls.map(([body]) => body.configuration);
/** Saves a button, which first loads what other phones have changed. */
const saveKey = () => {
  press("保存");
  answer(LoadLCDInfo);
};
const place = (screenId: number, buttonId: number) => ({
  family: "multifunction",
  deviceKey: "p",
  screenId,
  buttonId,
});

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  AppData.roomMap.set("1", { roomId: 1, roomName: "客厅" });
  addTestDevice("lamp", DeviceType.TYPE_SWITCH_CONTROL);
  addTestDevice("dimmer", DeviceType.TYPE_DIMING_LAMP);
});

test("a button gets a compatible device, and a name with two characters", () => {
  panel(LAMPS);
  const { top, stack } = open(MultifunctionPanelScreenButtonEditPage, place(2, 3));
  expect(screen.getByLabelText<HTMLInputElement>("请输入名称").value).toBe("灯光");
  type("请输入名称", "");
  press("保存");
  type("请输入名称", "灯");
  press("保存");
  type("请输入名称", " 筒灯 ");
  press("保存");
  expect(toasts).toEqual(["请输入按键名称", "请输入2个中文字符", "请选择一个设备"]);
  press(/^设备/);
  const choice = top().params as {
    findError(next: DeviceRecord): string | undefined;
    done(chosen: DeviceRecord[]): void;
  };
  act(() => choice.done([AppData.deviceMap.get("dimmer")!]));
  stack.pop();
  saveKey();
  expect(sent()).toEqual([
    {
      cmd: "config_button",
      screen_id: 2,
      screen_name: "灯光",
      button_list: [
        {
          cmd: "add_button",
          button_id: 1,
          button_type: 11,
          button_name: "筒灯",
          button_icon: 0,
          button_deviceKey: "dimmer",
          button_channel: 1,
        },
      ],
    },
  ]);
  answer(configurationMultifunctionPanel, "超时");
  expect(top().name).toBe("page");
  saveKey();
  answer(configurationMultifunctionPanel);
  expect([toasts.slice(3), top().name]).toEqual([["超时", "更改成功"], "below"]);
});

/** An action with a field that the editor doesn't send. */
const OTHER_FORMAT = {
  ...SCENES,
  button_list: [
    key(0, 0, "回家", { scene_mode_ctrl_collection: [{ deviceKey: "lamp", function: { type: 0, switch_ch1: true } }] }),
  ],
};
test.each([
  [MultifunctionPanelScreenButtonEditPage, place(2, 0), LAMPS, { button_deviceKey: "other" }],
  [ButtonAddEditScenePage, place(1, 0), OTHER_FORMAT, { scene_mode_ctrl_collection: [] }],
  [ButtonAddEditSceneReportPage, place(1, 1), SCENES, { button_icon: 7 }],
])(
  "renaming a button keeps what another phone has changed since the editor was opened: %o",
  (Editor, at, shown, more) => {
    const opened = { button_icon: 0, ...shown.button_list[at.buttonId] };
    panel({ ...shown, button_list: [opened] });
    open(Editor, at);
    const changed = { ...opened, ...more };
    panel({ ...shown, button_list: [changed] });
    type("请输入名称", "新名");
    saveKey();
    expect(sent()[0]!["button_list"]).toMatchObject([{ ...changed, button_name: "新名" }]);
  },
);

test("a button is renamed and deleted at its current position if another phone has moved it", () => {
  panel(LAMPS);
  open(MultifunctionPanelScreenButtonEditPage, place(2, 0));
  const [ceiling, , wall] = LAMPS.button_list;
  panel({ ...LAMPS, button_list: [{ ...wall, button_id: 0 }, key(1), { ...ceiling, button_id: 2 }, key(3)] });
  type("请输入名称", "新名");
  saveKey();
  answer(configurationMultifunctionPanel, "超时");
  press("清除按键配置");
  answer(LoadLCDInfo);
  expect(sent().map((configuration) => configuration["button_list"])).toMatchObject([
    [{ cmd: "add_button", button_id: 2, button_name: "新名", button_deviceKey: "lamp" }],
    [{ cmd: "delete_button", button_id: 2 }],
  ]);
});

test("deleting a button again after a lost reply doesn't delete another button for the same device", () => {
  const [ceiling] = LAMPS.button_list;
  const second = { ...ceiling, button_id: 3 };
  panel({ ...LAMPS, button_list: [ceiling, second] });
  open(MultifunctionPanelScreenButtonEditPage, place(2, 0));
  press("清除按键配置");
  answer(LoadLCDInfo);
  panel({ ...LAMPS, button_list: [second] });
  answer(configurationMultifunctionPanel, "超时");
  press("清除按键配置");
  answer(LoadLCDInfo);
  expect(sent().map((configuration) => configuration["button_list"])).toEqual([
    [{ cmd: "delete_button", button_id: 0 }],
    [{ cmd: "delete_button", button_id: 0 }],
  ]);
});

test("a device is rejected if it would push another button off the screen", () => {
  panel(LAMPS);
  const { top, unmount } = open(MultifunctionPanelScreenButtonEditPage, place(2, 4));
  press(/^设备/);
  const choice = top().params!;
  unmount();
  const { top: after } = open(ChoiceDeviceView, choice);
  press("dimmer");
  press("完成");
  expect([toasts, after().name]).toEqual([["按键位置不足，不能添加调光灯", "请选择设备"], "page"]);
  press("lamp");
  press("完成");
  expect(after().name).toBe("below");
});

test("a button triggers actions, and only the fields that the panel needs are saved", () => {
  panel(SCENES);
  const { top, stack } = open(ButtonAddEditScenePage, place(1, 0));
  press(/^添加/);
  const choice = top().params as { gatewayDeviceKey: string; getDeviceArray(items: SceneListItem[]): void };
  expect(choice).toMatchObject({ gatewayDeviceKey: "g", deviceType: "touchControl" });
  stack.pop();
  saveKey();
  expect(sent()).toMatchObject([
    {
      screen_id: 1,
      screen_name: "场景",
      button_list: [{ cmd: "add_button", button_id: 0, button_type: 0, button_name: "回家", button_icon: 0 }],
    },
  ]);
  expect(sent()[0]!["button_list"][0].scene_mode_ctrl_collection).toEqual([
    { deviceKey: "lamp", function: { switch_ch1: true } },
  ]);
  act(() => choice.getDeviceArray([]));
  answer(configurationMultifunctionPanel, "超时");
  press("保存");
  expect(toasts).toEqual(["超时", "请配置条件"]);
});

test("a button can't be saved before the cloud's home is loaded", () => {
  session.loaded = false;
  panel(SCENES);
  open(ButtonAddEditScenePage, place(1, 0));
  press("保存");
  expect([toasts, sent()]).toEqual([["数据加载中"], []]);
});

test.each([ButtonAddEditScenePage, ButtonAddEditSceneReportPage, MultifunctionPanelScreenButtonEditPage])(
  "with a gateway login a button is read-only: %o",
  (Editor) => {
    panel(SCENES);
    const isFixed = () => screen.getByLabelText("请输入名称").closest("[inert]") !== null;
    const { unmount } = open(Editor, place(1, 0));
    expect(isFixed()).toBe(false);
    unmount();
    flags.__login__ = false;
    open(Editor, place(1, 0));
    expect(isFixed()).toBe(true);
  },
);

test("a button can report or be cleared, and the page with its types follows the panel", async () => {
  const record = panel(SCENES);
  const { unmount } = open(ButtonAddEditSceneReportPage, place(1, 0));
  saveKey();
  answer(configurationMultifunctionPanel);
  press("清除按键配置");
  answer(LoadLCDInfo);
  expect(sent().map((configuration) => configuration["button_list"])).toEqual([
    [{ cmd: "add_button", button_id: 0, button_type: 255, button_name: "回家", button_icon: 0 }],
    [{ cmd: "delete_button", button_id: 0 }],
  ]);
  unmount();
  open(ChooseButtonTypePage, place(1, 0));
  const chosen = () => screen.getByRole("button", { pressed: true }).textContent;
  expect(chosen()).toBe("情景模式");
  changeState(record, ({ configuration }) => {
    configuration["screen_list"][0].button_list[0].button_type = 255;
  });
  notifyRecordChanged("d:p");
  await nextPaint();
  expect(chosen()).toBe("上报平台");
});

/** Opens the screens in the settings of the panel. */
function settings(...screens: Fields[]) {
  const navigator = new ScreenStack(() => undefined);
  const inputs = { navigator, deviceData: panel(...screens) } as unknown as SettingsViewProps & {
    deviceData: DeviceRecord;
  };
  render(<MultifunctionPanelScrollComponent {...inputs} />);
  if (flags.__login__) answer(LoadLCDInfo);
  press("屏幕配置");
  return { top: () => navigator.routes().at(-1) };
}

test("swapping buttons is canceled if the panel's configuration is loaded again", () => {
  settings(LAMPS);
  vi.useFakeTimers();
  pressAndHold(screen.getByRole("button", { name: "吊灯" }));
  act(() => emit("screenConfigComplete", "SaveButtonSuccess"));
  answer(LoadLCDInfo);
  press("壁灯");
  expect(sent()).toEqual([]);
});

test("two buttons are swapped with a long press and a tap, which keeps a button that another phone has added", () => {
  const { top } = settings(LAMPS);
  vi.useFakeTimers();
  pressAndHold(screen.getByRole("button", { name: "吊灯" }));
  press("灯光");
  press("吊灯");
  expect([toasts, sent()]).toEqual([["请点击其它非高亮按键进行交换"], []]);
  pressAndHold(screen.getByRole("button", { name: "吊灯" }));
  fireEvent.click(screen.getAllByRole("button", { name: "未配置" })[0]!);
  expect([toasts.at(-1), vi.mocked(LoadLCDInfo).mock.calls.length]).toEqual(["请选择相同类型按键交换", 1]);
  pressAndHold(screen.getByRole("button", { name: "吊灯" }));
  press("壁灯");
  // Another phone has set up a free button since the screen was opened.
  panel({ ...LAMPS, button_list: [...LAMPS.button_list.slice(0, 3), key(3, 1, "夜灯")] });
  answer(LoadLCDInfo);
  expect(sent()).toMatchObject([
    {
      cmd: "buttons_clear",
      screen_id: 2,
      button_list: [
        { cmd: "add_button", button_id: 2, button_name: "吊灯", button_deviceKey: "lamp" },
        { cmd: "add_button", button_id: 0, button_name: "壁灯" },
        { cmd: "add_button", button_id: 3, button_name: "夜灯" },
      ],
    },
  ]);
  answer(configurationMultifunctionPanel);
  expect([toasts.at(-1), vi.mocked(LoadLCDInfo).mock.calls.length]).toEqual(["交换按键成功", 3]);
  press("吊灯");
  expect(top()?.params).toEqual({ deviceKey: "p", screenId: 2, buttonId: 0 });
});

const [CEILING, , WALL] = LAMPS.button_list;
test.each<[what: string, other: Fields, error: string]>([
  [
    "swapped them",
    { ...LAMPS, button_list: [{ ...WALL, button_id: 0 }, key(1), { ...CEILING, button_id: 2 }, key(3)] },
    "失败，请重试",
  ],
  ["replaced their screen", { ...LAMPS, screen_name: "场景", button_list: [key(0), key(1)] }, "该屏幕已被删除"],
])("buttons aren't swapped if another phone has just %s", (_, other, error) => {
  settings(LAMPS);
  vi.useFakeTimers();
  pressAndHold(screen.getByRole("button", { name: "吊灯" }));
  press("壁灯");
  panel(other);
  answer(LoadLCDInfo);
  expect([toasts, sent()]).toEqual([[error], []]);
});

test("screens can be added, two of a kind at most, and deleted after a confirmation", () => {
  settings(LAMPS, { ...LAMPS, screen_id: 0 });
  press("添加屏幕");
  const choose = (name: string) => fireEvent.click(screen.getAllByRole("button", { name }).at(-1)!);
  choose("灯光");
  choose("窗帘");
  answer(LoadLCDInfo);
  expect([toasts, sent()]).toEqual([["最多存在2个灯光屏"], [{ cmd: "add_screen", screen_id: 1, screen_name: "窗帘" }]]);
  answer(configurationMultifunctionPanel, "网络请求失败");
  expect(LoadLCDInfo, "perhaps only the reply was lost").toHaveBeenCalledTimes(3);
  answer(LoadLCDInfo);
  vi.useFakeTimers();
  pressAndHold(screen.getAllByRole("button", { name: "灯光" })[0]!);
  press("确定");
  answer(LoadLCDInfo);
  expect(sent().at(-1)).toEqual({ cmd: "delete_screen", screen_id: 2 });
});

test("a new screen gets an id that is still free, and isn't deleted instead of the screen that had its id", () => {
  settings(LAMPS);
  press("添加屏幕");
  press("窗帘");
  panel({ ...LAMPS, screen_name: "空调" }, { ...LAMPS, screen_id: 0 });
  answer(LoadLCDInfo);
  expect(sent()).toEqual([{ cmd: "add_screen", screen_id: 1, screen_name: "窗帘" }]);
  vi.useFakeTimers();
  pressAndHold(screen.getByRole("button", { name: "灯光" }));
  press("确定");
  answer(LoadLCDInfo);
  expect([toasts, sent().length]).toEqual([["该屏幕已被删除"], 1]);
});

test("with a gateway login screens are read-only", () => {
  flags.__login__ = false;
  settings(LAMPS);
  vi.useFakeTimers();
  pressAndHold(screen.getByRole("button", { name: "吊灯" }));
  pressAndHold(screen.getByRole("button", { name: "灯光" }));
  expect([document.querySelector(".moved"), isTextShown("是否删除此屏幕"), isTextShown("添加屏幕")]).toEqual([
    null,
    false,
    false,
  ]);
  expect(LoadLCDInfo).not.toHaveBeenCalled();
});

test("buttons that report can trigger a linkage, by screen and position", () => {
  const change = vi.fn();
  const draw = (chosen: number[]) => (
    <MultifunctionPanelScrollForReport device={AppData.deviceMap.get("p")!} selected={chosen} change={change} />
  );
  panel(SCENES);
  const { rerender } = render(draw([17]));
  answer(LoadLCDInfo);
  expect(screen.getByRole("button", { pressed: true }).textContent).toBe("离家");
  press("晚安");
  rerender(draw([17, 21]));
  press("离家");
  expect(change.mock.calls).toEqual([[[17, 21]], [[21]]]);
  press("回家");
  expect(isTextShown("当前按键不可用于上报，请到设备管理中将设备模式改为上报平台之后到当前页面选择对应按键")).toBe(
    true,
  );
});

test.each([
  [MultifunctionPanelScreenButtonEditPage, place(2, 0), LAMPS],
  [ButtonAddEditSceneReportPage, place(1, 0), SCENES],
])(
  "a button isn't saved or cleared on another kind of screen that got the id of its screen: %o",
  async (Editor, at, shown) => {
    panel(shown);
    open(Editor, at);
    press("保存");
    panel({ ...shown, screen_name: "窗帘", button_list: [key(0), key(1)] });
    answer(LoadLCDInfo);
    notifyRecordChanged("d:p");
    await nextPaint();
    saveKey();
    press("清除按键配置");
    answer(LoadLCDInfo);
    expect([sent(), toasts]).toEqual([[], Array(3).fill("该屏幕已被删除")]);
  },
);
