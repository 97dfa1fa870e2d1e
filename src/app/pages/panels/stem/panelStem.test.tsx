// @vitest-environment happy-dom
import { act, fireEvent, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { SceneListItem } from "#app/automation/editorItem";
import type { KeySceneInputs } from "#app/automation/openKeyScene";
import type { AttachInfo } from "#app/base/attachInfo";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";

import { vLampObj } from "#app/catalogue/kinds/channels";
import { dooyaCurtainObj } from "#app/catalogue/kinds/curtains";
import { fourStemNodeObj } from "#app/catalogue/kinds/stemNodes";
import { describeChannelMaster } from "#app/catalogue/kinds/switches";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { configurationMultifunctionPanel, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { session } from "#app/model/session";
import { changeState, stateOf } from "#app/model/stateInfo";
import type { DeviceChoiceInputs } from "#app/pages/device/choice/openDeviceChoice";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import {
  answer,
  asksToSave,
  isTextShown,
  nextPaint,
  open,
  press,
  pressedButtons,
  toasts,
  type,
} from "#app/testing/page";
import type { ContactState } from "./dryContacts";
import { FourStemNode } from "./FourStemNode";
import { FourStemNodeEditPage } from "./FourStemNodeEditPage";
import { FourStemNodeEditPageNew } from "./FourStemNodeEditPageNew";
import { FourStemNodeScenePageNew } from "./FourStemNodeScenePageNew";
import { ReportDeviceSelectPage } from "./ReportDeviceSelectPage";

vi.mock(import("#app/communication/command/Mqtt"), () => ({
  publishWithResult: vi.fn(),
  publishToConfigWithResult: vi.fn(),
}));
vi.mock(import("#app/communication/requests/DeviceOperationRequest"), () => ({
  LoadLCDInfo: vi.fn((_, ok) => ok({})),
  configurationMultifunctionPanel: vi.fn(),
}));

const LAMP = { deviceKey: "master", ch: 2, switch_ch1: true, type: 0 };
let node: DeviceRecord;

function setConfigList(configList: Fields[]): void {
  changeState(node, (state) => {
    state.configuration = { configList };
  });
  notifyRecordChanged("d:node");
}
function device(deviceKey: string, attachInfo: AttachInfo): DeviceRecord {
  const record = { deviceKey, alias: deviceKey, roomId: 1, gatewayDeviceKey: "G", attachInfo };
  AppData.deviceMap.set(deviceKey, record);
  return record;
}

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  node = device("node", fourStemNodeObj);
  device("curtain", dooyaCurtainObj);
  const deviceInfo = device("master", describeChannelMaster(2, {}));
  for (const channel of [1, 2]) {
    const lamp = {
      vdeviceId: channel,
      masterDeviceKey: "master",
      type: "1",
      channel,
      alias: `lamp ${channel}`,
      roomId: 1,
    };
    AppData.vDeviceMap.set(String(channel), { ...lamp, deviceInfo, attachInfo: vLampObj } as VdeviceRecord);
  }
});

const sentKey = (): unknown => vi.mocked(publishToConfigWithResult).mock.lastCall?.[3];
const row = (name: string) => press(new RegExp(`^${name}`));
const wire = (mode: string, word: string) =>
  fireEvent.click(within(screen.getByRole("group", { name: mode })).getByRole("button", { name: word }));

test("a node shows the names of its buttons, and a new name once the node has it", async () => {
  setConfigList([
    { button_id: "2", button_name: "old" },
    { button_id: 2, button_name: "door" },
    { button_id: 4, button_name: "" },
  ]);
  open(FourStemNode, { deviceData: node });
  const names = () => screen.getAllByRole("button").map(({ textContent }) => textContent);
  expect(names()).toEqual(["未设置", "door", "未设置", "未设置"]);
  setConfigList([{ button_id: 3, button_name: "客厅" }]);
  await nextPaint();
  expect(names()).toEqual(["未设置", "未设置", "客厅", "未设置"]);
});

const NEW = "最长4个汉字或16个字母";
const OLD = "最长2个汉字或8个字母";
test.each<[version: string | undefined, hint: string, name: string, said: string]>([
  [undefined, NEW, "   ", "请输入名称"],
  [undefined, NEW, "a".repeat(16), "请选择配置类型"],
  ["LNPX-STEM-A1.3", NEW, "a".repeat(17), `名称${NEW}`],
  ["LNPX-STEM-A1.3", NEW, "客厅吊灯", "请选择配置类型"],
  ["LNPX-STEM-A1.2", OLD, "客厅灯", `名称${OLD}`],
  ["LNPX-STEM-A1.2", OLD, "客厅", "请选择配置类型"],
  ["short", OLD, "123456789", `名称${OLD}`],
])("on version %s, with the hint %s, saving a new button as %j shows %s", (swVersion, hint, name, toast) => {
  if (swVersion) node.swVersion = swVersion;
  open(FourStemNodeEditPage, { node, button: 1 });
  type(hint, name);
  press("保存");
  expect([toasts, sentKey()]).toEqual([[toast], undefined]);
});

test("with a gateway login a button is read-only", () => {
  flags.__login__ = false;
  setConfigList([key(0, 65, [LAMP])]);
  open(FourStemNodeEditPage, { node, button: 1 });
  expect(screen.getByRole("textbox").closest("[inert]")).not.toBeNull();
  const before = pressedButtons();
  expect(before).toContain("单个设备lamp 2");
  row("上报设备");
  wire("单个设备", "机械开关");
  expect(pressedButtons()).toEqual(before);
});

const key = (button_mode: number, button_type: number, button_ctrls?: Fields[]): Fields => ({
  button_id: 1,
  button_name: " a ",
  button_mode,
  button_type,
  ...(button_ctrls && { button_ctrls }),
});
const choice = (stack: ReturnType<typeof open>["stack"]) => stack.routes().at(-1)!.params as unknown;
type Stack = ReturnType<typeof open>["stack"];
const bindLamp = (stack: Stack) => {
  row("单个设备");
  const { offered, done } = choice(stack) as DeviceChoiceInputs<VdeviceRecord>;
  act(() => done!([offered().find(({ alias }) => alias === "lamp 2")!]));
};
const bindScene = (stack: Stack) => {
  row("情景模式");
  const { read, save } = choice(stack) as KeySceneInputs;
  act(() => save(read(), vi.fn(), vi.fn()));
};
const reportClosed = () => {
  row("上报设备");
  wire("上报设备", "常关");
};

test.each<[what: string, stored: Fields, edit: (stack: Stack) => void, sent: Fields]>([
  ["a sensor that is normally closed is saved unchanged", key(2, 140), () => {}, key(2, 140)],
  ["a button that reports starts with the first sensor", key(2, 140), () => row("上报设备"), key(2, 135)],
  ["a button that reports has no actions", key(0, 66, [LAMP]), reportClosed, key(2, 135)],
  ["a lamp replaces a scene", key(1, 66, [LAMP, LAMP]), bindLamp, key(0, 65, [LAMP])],
  ["another lamp keeps the type of switch", key(0, 66, [{ ...LAMP, ch: 1 }]), bindLamp, key(0, 66, [LAMP])],
  ["a new scene doesn't contain the single device", key(0, 66, [LAMP]), bindScene, key(1, 65, [])],
  [
    "the type of switch for another function doesn't change the current function",
    key(0, 65, [LAMP]),
    () => wire("情景模式", "机械开关"),
    key(0, 65, [LAMP]),
  ],
])("%s", (_, stored, edit, sent) => {
  setConfigList([stored]);
  const { stack } = open(FourStemNodeEditPage, { node, button: 1 });
  edit(stack);
  press("保存");
  expect(sentKey()).toEqual(sent);
  answer(publishToConfigWithResult, "超时，请重试");
  expect([toasts, stateOf(node).configuration["configList"]]).toEqual([["超时，请重试"], [stored]]);
  press("保存");
  answer(publishToConfigWithResult);
  expect(stack.routes().some(({ name }) => name === "page")).toBe(false);
});

test("renaming a button keeps what another phone has changed since the editor was opened", async () => {
  setConfigList([key(0, 65, [LAMP])]);
  open(FourStemNodeEditPage, { node, button: 1 });
  setConfigList([key(2, 140)]);
  await nextPaint();
  type(NEW, "b");
  press("保存");
  expect(sentKey()).toEqual({ ...key(2, 140), button_name: "b" });
});

const scene = (deviceKey: string, action: Fields) => ({ deviceKey, function: action });
const state = (virtual_channel_id: number, ...actions: Fields[]) => ({
  virtual_channel_id,
  channel_mode: 1,
  scene_mode_ctrl_collection: actions,
});
const contact = (signal: number, ...states: Fields[]) => ({
  channel_id: 1,
  channel_name: "door",
  channel_signal_type: signal,
  virtualChannelList: states,
});
const sentContact = (): unknown => vi.mocked(configurationMultifunctionPanel).mock.lastCall?.[0].configuration;

test("a tap on a state opens its scene if the contact has a valid name", () => {
  const { top } = open(FourStemNodeEditPageNew, { node, contact: 1 });
  const field = "最长5个汉字或15个字母";
  expect((screen.getByLabelText(field) as HTMLInputElement).value).toBe("未配置");
  for (const name of [" ", "一二三四五六"]) {
    type(field, name);
    press("长按");
  }
  expect([toasts, top().name]).toEqual([["请输入名称", `名称${field}`], "page"]);
  type(field, "a".repeat(15));
  // The state of the sensor that is normally closed.
  fireEvent.click(screen.getAllByRole("button", { name: "常态" })[1]!);
  const contactState: ContactState = { contact: 1, name: "a".repeat(15), signal: 4, state: 2 };
  expect(top()).toMatchObject({ name: "ButtonAddEditScenePage", params: { contactState } });
  expect(screen.getByRole("button", { pressed: true }).textContent).toBe("常闭传感器");
});

test("with a gateway login the name and type of a contact are read-only, but its states can be opened", () => {
  flags.__login__ = false;
  setConfigList([{ ...contact(1, state(1)), channel_name: "too long for a name" }]);
  const { top } = open(FourStemNodeEditPageNew, { node, contact: 1 });
  press("复位开关");
  expect([screen.queryByRole("textbox"), pressedButtons()]).toEqual([null, ["自锁开关"]]);
  press("长按");
  expect([top().params, pressedButtons()]).toMatchObject([{ contactState: { signal: 2, state: 3 } }, ["自锁开关"]]);
});

test("a cleared contact looks like a new one", async () => {
  setConfigList([contact(1, state(1))]);
  open(FourStemNodeEditPageNew, { node, contact: 1 });
  press("清除按键配置");
  expect(sentContact()).toBeUndefined();
  press("确定");
  expect(sentContact()).toEqual({ channel_operation: "clear", channel_id: 1 });
  answer(configurationMultifunctionPanel, "网络请求失败");
  expect(LoadLCDInfo, "perhaps only the reply was lost").toHaveBeenCalledOnce();
  press("清除按键配置");
  press("确定");
  // The reply doesn't contain the list.
  vi.mocked(LoadLCDInfo).mockImplementationOnce((_, ok) => {
    setConfigList([]);
    ok({});
  });
  answer(configurationMultifunctionPanel);
  await nextPaint();
  expect(isTextShown("清除按键配置")).toBe(false);
  expect(screen.queryByRole("button", { pressed: true })).toBeNull();
  expect(screen.getByDisplayValue("未配置")).toBeDefined();
});

const contactState: ContactState = { contact: 1, name: "gate", signal: 1, state: 2 };
const turn = (name: string, word: string) =>
  fireEvent.click(within(screen.getByRole("group", { name })).getByRole("button", { name: word }));
const isOn = (name: string) =>
  within(screen.getByRole("group", { name }))
    .queryAllByRole("button", { pressed: true })
    .map(({ textContent }) => textContent);

test("channels can be toggled separately or with their room, and other devices keep their actions", () => {
  const curtain = scene("curtain", { curtain_operation: "on" });
  setConfigList([
    contact(1, state(2, scene("master", { switch_ch1: true }), scene("master", { switch_ch2: false }), curtain)),
  ]);
  open(FourStemNodeScenePageNew, { node, contactState });
  expect(isOn("hall")).toEqual([]);
  turn("hall", "反转");
  expect(["lamp 1", "lamp 2", "hall"].map(isOn)).toEqual([["反转"], ["反转"], []]);
  turn("lamp 1", "开");
  press("保存");
  expect(sentContact()).toEqual({
    channel_operation: "config",
    channel_id: 1,
    channel_name: "gate",
    channel_signal_type: 1,
    ...state(
      2,
      scene("master", { switch: true, switch_ch1: true }),
      scene("master", { switch_ch2_reverse: 1 }),
      curtain,
    ),
  });
});

test("saving a contact's state keeps the name and actions that another phone has changed", async () => {
  const store = (channel_name: string, ...actions: Fields[]) =>
    setConfigList([{ ...contact(1, state(2, ...actions)), channel_name }]);
  store("door");
  const { top } = open(FourStemNodeEditPageNew, { node, contact: 1 });
  const save = (change: () => void) => {
    press("闭合");
    const { unmount } = open(FourStemNodeScenePageNew, top().params);
    change();
    press("保存");
    answer(configurationMultifunctionPanel);
    unmount();
    return sentContact();
  };
  type("最长5个汉字或15个字母", "hall");
  const renameBoth = () => {
    store("porch");
    press("保存");
    expect([toasts, sentContact()]).toEqual([["已在其他手机上修改，再次保存将覆盖"], undefined]);
  };
  expect(save(renameBoth)).toMatchObject({ channel_name: "hall" });
  store("gate");
  await nextPaint();
  const curtain = scene("curtain", { curtain_operation: "on" });
  const changeMode = () => {
    store("gate", curtain);
    turn("控制方式", "广播");
  };
  expect(save(changeMode)).toMatchObject({
    channel_name: "gate",
    channel_mode: 0,
    scene_mode_ctrl_collection: [curtain],
  });
});

test("a room doesn't offer to toggle its devices if none of them supports it", () => {
  setConfigList([contact(1, state(2, scene("curtain", { curtain_operation: "on" })))]);
  open(FourStemNodeScenePageNew, { node, contactState });
  expect([isOn("hall"), isTextShown("反转")]).toEqual([["开"], false]);
});

test("only stored states can be cleared, and nothing is saved before the home is loaded", () => {
  setConfigList([contact(1, state(2))]);
  const { unmount } = open(FourStemNodeScenePageNew, { node, contactState: { ...contactState, signal: 2 } });
  expect(isTextShown("清除按键配置")).toBe(false);
  unmount();
  session.loaded = false;
  const { top } = open(FourStemNodeScenePageNew, { node, contactState });
  press("保存");
  expect([toasts, sentContact()]).toEqual([["数据加载中"], undefined]);
  press("清除按键配置");
  expect(sentContact()).toEqual({
    channel_operation: "clear",
    channel_id: 1,
    virtual_channel_ids: [{ virtual_channel_id: 2 }],
  });
  answer(configurationMultifunctionPanel);
  expect(top().name).toBe("below");
});

const chooseDevices = (stack: Stack) => {
  press("添加设备");
  const { getDeviceArray } = choice(stack) as { getDeviceArray(items: SceneListItem[]): void };
  act(() => stack.pop());
  act(() => getDeviceArray([]));
};
test.each<[what: string, Page: typeof FourStemNodeEditPage | typeof FourStemNodeScenePageNew, (stack: Stack) => void]>([
  ["the devices of a contact", FourStemNodeScenePageNew, chooseDevices],
  ["an action of a contact", FourStemNodeScenePageNew, () => turn("lamp 1", "关")],
  ["how a contact sends commands", FourStemNodeScenePageNew, () => turn("控制方式", "广播")],
  ["a button's name", FourStemNodeEditPage, () => type(NEW, "b")],
  ["what is wired to a button", FourStemNodeEditPage, () => wire("单个设备", "机械开关")],
])("leaving after a change of %s opens the unsaved-changes prompt", (_, Page, change) => {
  setConfigList([{ ...contact(1, state(2, scene("master", { switch_ch1: true }))), ...key(0, 65, [LAMP]) }]);
  const { stack } = open(Page, { node, contactState, button: 1 });
  expect(asksToSave()).toBe(false);
  change(stack);
  expect(asksToSave()).toBe(true);
});

test("a sensor must be selected before saving", () => {
  const selectValue = vi.fn();
  const { top } = open(ReportDeviceSelectPage, { value: 0, selectValue });
  press("保存");
  expect([toasts, top().name]).toEqual([["请选择上报设备"], "page"]);
  press("门磁");
  press("保存");
  expect([selectValue.mock.calls, top().name]).toEqual([[[11]], "below"]);
});
