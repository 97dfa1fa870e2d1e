import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { callCloud, createTestHouse, deviceKeyOf, home, sendCommand, takeNotices } from "../cloud/testCloud";
import type { KeyPress } from "../devices/KeyPress";
import { findTarget } from "../house/House";
import { showcaseHouse } from "../house/showcaseHouse";
import { pressKey } from "./pressKey";

beforeEach(() => createTestHouse(showcaseHouse));
afterEach(() => vi.useRealTimers());

const deviceOf = (name: string) => findTarget(home.house, name).device!;
const stored = (name: string): Fields => JSON.parse(JSON.stringify(deviceOf(name).state.configuration));
const BAD = { code: "4000" };

const setUp = (path: string, name: string, configuration: Fields): Fields =>
  callCloud(`POST device/${path}/configuration`, { deviceKey: deviceKeyOf(name), configuration });
const lcd = (configuration: Fields) => setUp("lcd", "面板液晶情景面板", configuration);
const multi = (configuration: Fields) => setUp("common", "面板多功能面板", configuration);
const contact = (configuration: Fields) => setUp("common", "面板四路干接点二代", configuration);

/** Presses a key. Returns the reports that follow, from the panel itself or from the devices that the key controls. */
function press(name: string, given: Partial<KeyPress>): Fields[] {
  takeNotices();
  const isBound = pressKey(home, deviceOf(name), given as KeyPress);
  return isBound ? takeNotices().map(({ deviceKey, function: told }) => ({ deviceKey, told })) : [{ isBound }];
}

test("a panel's configuration is loaded as a whole, and changed only by the request for its kind, while it is online", () => {
  const panel = "面板多功能面板";
  const load = () => callCloud("POST device/lcd/configurationInit", { deviceKey: deviceKeyOf(panel) });
  expect(load()).toEqual({ code: "0", configuration: stored(panel) });
  expect(load()["configuration"].screen_list.map(({ button_list }: Fields) => button_list.length)).toEqual([
    6, 6, 2, 1,
  ]);

  const remove = { cmd: "delete_screen", screen_id: 3 };
  expect([setUp("lcd", panel, remove), setUp("common", "照明灯光", remove), multi({ cmd: "dance" })]).toEqual([
    BAD,
    BAD,
    BAD,
  ]);
  deviceOf(panel).record.offline = true;
  expect([multi(remove)["code"], load()["code"]]).toEqual(["6045", "0"]);
});

test("screens and keys of an LCD panel can be added, changed and deleted, and the reply contains the whole list", () => {
  const screen = { screen_button_total: 2, screen_deviceKey: "", screen_id: 6, screen_name: "二按键", screen_type: 0 };
  const added = lcd({ screen_action: 0, ...screen })["configuration"].screenList;
  expect([added.length, added[5]]).toEqual([6, { ...screen, buttonList: [] }]);
  expect(lcd({ screen_action: 0, ...screen, screen_id: 7 })).toEqual(BAD);

  const key = {
    button_id: 2,
    button_name: "落地灯",
    button_mode: 0,
    button_ctrls: [{ type: 0, deviceKey: "1", ch: 1 }],
  };
  lcd({ ...key, button_screen_id: 6, icon_name: "map1.bmp" });
  const { configuration } = lcd({ icon_button_id: 2, icon_name: "map4.bmp", icon_screen_id: 6 });
  expect(configuration["screenList"][5].buttonList).toEqual([{ ...key, icon_name: "map4.bmp" }]);
  expect(lcd({ ...key, button_id: 3, button_screen_id: 6 })).toEqual(BAD);

  const wave = { gesture_left_button_id: 2, gesture_left_enable: true, gesture_left_screen_id: 6 };
  expect(lcd(wave)).toEqual({ code: "0", configuration: wave });
  expect(lcd({ screen_action: 1, ...screen })["configuration"]).toMatchObject({ gesture_left_enable: false });
  expect(stored("面板液晶情景面板")["screenList"]).toEqual(added.slice(0, 5));
});

test("keys of a multifunction panel can be set, cleared and moved, if they fit", () => {
  const button = { button_id: 3, button_type: 255, button_name: "晚安", button_icon: 2 };
  const scene = { screen_id: 0, screen_name: "场景" };
  const keysAfter = (cmd: string, button_list: Fields[]) =>
    multi({ cmd, ...scene, button_list })["configuration"]?.screen_list[0].button_list;
  expect(keysAfter("config_button", [{ cmd: "add_button", ...button }])[3]).toEqual(button);
  expect(keysAfter("config_button", [{ cmd: "delete_button", button_id: 0 }])[0]).toEqual({ button_id: 0 });
  const moved = { ...button, button_id: 5 };
  expect(keysAfter("buttons_clear", [{ cmd: "add_button", ...moved }])).toEqual([
    ...[0, 1, 2, 3, 4].map((button_id) => ({ button_id })),
    moved,
  ]);
  expect(keysAfter("config_button", [{ cmd: "add_button", ...button, button_type: 11 }])).toBeUndefined();

  expect(multi({ cmd: "add_screen", screen_id: 1, screen_name: "场景" })).toEqual(BAD);
  multi({ cmd: "delete_screen", screen_id: 1 });
  const { screen_list } = multi({ cmd: "add_screen", screen_id: 1, screen_name: "场景" })["configuration"];
  expect(screen_list.map(({ screen_id }: Fields) => screen_id)).toEqual([0, 2, 3, 1]);
  expect(screen_list[3].button_list).toHaveLength(6);
});

test("each state of a dry contact has its own scene, until the signal type changes", () => {
  const state = { virtual_channel_id: 1, channel_mode: 0, scene_mode_ctrl_collection: [] };
  const channel = { channel_id: 1, channel_name: "门铃", channel_signal_type: 1 };
  const statesAfter = (configuration: Fields) =>
    contact(configuration)["configuration"].configList[0].virtualChannelList?.map(
      (one: Fields) => one["virtual_channel_id"],
    );
  expect(statesAfter({ channel_operation: "config", ...channel, ...state })).toEqual([2, 1]);
  expect(
    statesAfter({ channel_operation: "clear", channel_id: 1, virtual_channel_ids: [{ virtual_channel_id: 2 }] }),
  ).toEqual([1]);
  expect(
    statesAfter({ channel_operation: "config", ...channel, ...state, channel_signal_type: 2, virtual_channel_id: 3 }),
  ).toEqual([3]);
  const { configList } = contact({ channel_operation: "clear", channel_id: 1 })["configuration"];
  expect(configList.map(({ channel_id }: Fields) => channel_id)).toEqual([2, 3]);
});

test.each([
  ["照明三键触摸开关", "the whole list", 3],
  ["面板三键触摸面板", "the whole list", 3],
  ["面板三键智慧触摸面板", "the written key", 1],
])("writing one key to %s keeps the other keys and reports %s", (name, _, reported) => {
  const key = { channel: 1, slave_deviceKey: "", slave_channel: 1 };
  const { configlist } = sendCommand(name, { configuration: { configlist: [key] } })["configuration"];
  expect([configlist[0], configlist.length]).toEqual([key, reported]);
  const [first, ...others] = stored(name)["configlist"];
  expect([first, others.length]).toEqual([key, 2]);
});

test("other panels behind a gateway store what is sent: whole lists, single inputs, messages", () => {
  const configlist = [{ channel: 2, slave_deviceKey: "20000001", slave_channel: 1 }];
  for (const name of ["面板六键灯光面板", "空调暖通地暖温控面板"]) {
    expect(sendCommand(name, { configuration: { configlist } })).toEqual({ configuration: { configlist } });
    expect(stored(name)["configlist"]).toEqual(configlist);
  }
  const input = { button_id: 2, button_name: "门", button_mode: 2, button_type: 139 };
  expect(sendCommand("面板四路干接点", { configuration: input })).toEqual({ configuration: input });
  const { configList, ...rest } = stored("面板四路干接点");
  expect([configList.map(({ button_id }: Fields) => button_id), configList[1], rest]).toEqual([[1, 2, 3], input, {}]);
  sendCommand("面板液晶情景面板", { function: { message: "吃饭了" } });
  expect(deviceOf("面板液晶情景面板").state.function["message"]).toBe("吃饭了");
});

const lampTurns = { 照明灯光: { switch_ch1: false } };
const scene = { 照明灯光: { switch_ch1: true }, 照明调光执行器: { switch_ch1: true, diming: 40 } };
test.each<[string, Partial<KeyPress>, Record<string, Fields>]>([
  ["照明三键触摸开关", { key: 1 }, lampTurns],
  ["照明三键触摸开关", { key: 2 }, { 照明三键触摸开关: { channel: 2 } }],
  ["面板四键智慧触摸面板", { key: 3 }, scene],
  ["面板六键灯光面板", { key: 1 }, lampTurns],
  ["面板六键窗帘面板", { key: 1 }, { 窗帘开合帘: { current_percent: 40 } }],
  ["面板液晶情景面板", { key: 1 }, scene],
  ["面板液晶情景面板", { screen: 1, key: 2 }, lampTurns],
  ["面板液晶情景面板", { screen: 5, key: 1 }, { 空调暖通多联机网关: {} }],
  ["面板旧液晶面板", { wave: "left" }, lampTurns],
  ["面板旧液晶面板", { wave: "right" }, scene],
  ["面板多功能面板", { key: 0 }, scene],
  ["面板多功能面板", { key: 1 }, { 面板多功能面板: { button_id: 1 } }],
  ["面板多功能面板", { screen: 1, key: 1 }, lampTurns],
  ["面板多功能面板", { screen: 3, key: 0 }, { 空调暖通联网温控器: {} }],
  ["面板四路干接点", { key: 1 }, lampTurns],
  ["面板四路干接点", { key: 2 }, scene],
  ["面板四路干接点", { key: 3 }, { 面板四路干接点: { button_id: 3, state: 1 } }],
  ["面板四路干接点三代", { key: 2, state: 3 }, scene],
  ["面板四路干接点三代", { key: 3, state: 1 }, { 面板四路干接点三代: { channel_id: 3, channel_state: 0 } }],
  ["面板七寸触控屏", { key: 1 }, scene],
  ["面板七寸触控屏", { key: 2 }, { 面板七寸触控屏: { button_id: 2 } }],
  ["面板七寸触控屏", { key: 3 }, lampTurns],
  ["四寸屏网关", { key: 2 }, { 四寸屏网关: { button_id: 2 } }],
  ["四寸屏网关", { key: 4 }, { 窗帘花园窗帘: { current_percent: 40 } }],
  ["面板面板适配器", { key: 1 }, scene],
  [
    "面板面板适配器",
    { key: 1, long: true },
    { 照明灯光: { switch_ch1: false }, 照明调光执行器: { switch_ch1: false } },
  ],
  ["面板面板适配器", { key: 5 }, lampTurns],
  ["面板面板适配器", { key: 7 }, { 窗帘双轨窗帘: { curtain_ch2_operation: "on" } }],
])("pressing a key of %s (%o) runs its action", (name, given, told) => {
  const lamp = deviceOf("照明灯光").state.function;
  lamp["switch_ch1"] = true;
  expect(press(name, given)).toMatchObject(
    Object.entries(told).map(([device, fields]) => ({ deviceKey: deviceKeyOf(device), told: fields })),
  );
});

test("a key toggles its lamp; an unconfigured key toggles the lamp on its own channel, if there is one", () => {
  const isOn = () => deviceOf("照明灯光").state.function["switch_ch1"];
  const before = isOn();
  press("面板多功能面板", { screen: 1, key: 1 });
  expect(isOn()).toBe(!before);
  press("面板多功能面板", { screen: 1, key: 1 });
  expect(isOn()).toBe(before);
  deviceOf("照明两键触摸开关").state.configuration = {};
  expect(press("照明两键触摸开关", { key: 2 })).toMatchObject([{ deviceKey: deviceKeyOf("照明两键触摸开关") }]);
  expect(press("面板四键触摸面板", { key: 4 })).toEqual([{ isBound: false }]);
  expect(press("面板多功能面板", { key: 4 })).toEqual([{ isBound: false }]);
  expect(press("面板面板适配器", { key: 2 })).toEqual([{ isBound: false }]);
  expect(press("面板面板适配器", { key: 5, long: true })).toEqual([{ isBound: false }]);
});

test("a key for one track of a double curtain doesn't move the other track", () => {
  const [panel, curtain] = ["面板六键窗帘面板", "窗帘双轨窗帘"];
  const tracks = () => {
    const { curtain_ch1_operation, curtain_ch2_operation } = deviceOf(curtain).state.function;
    return [curtain_ch1_operation, curtain_ch2_operation];
  };
  sendCommand(panel, {
    configuration: { configlist: [{ channel: 1, slave_deviceKey: deviceKeyOf(curtain), slave_channel: 2 }] },
  });
  expect(tracks()).toEqual(["on", "off"]);
  press(panel, { key: 1 });
  expect(tracks()).toEqual(["on", "on"]);
  press(panel, { key: 1 });
  expect(tracks()).toEqual(["on", "off"]);
});

test("a terminal's key for music toggles its room, and no other", () => {
  const [terminal, music] = ["面板七寸触控屏", "红外影音背景音乐"];
  const rooms = () => deviceOf(music).state.function["channel_collection"].map((room: Fields) => room["switch"]);
  const key = {
    button_name: "音乐",
    button_type: 16,
    icon_id: 0,
    button_deviceKey: deviceKeyOf(music),
    button_channel: 1,
  };
  const { configuration } = setUp("lcd7", terminal, { cmd: "add_button", ...key, button_screen_id: 1 });
  const { button_id } = configuration["screen_list"][0].button_list.at(-1);
  const before = rooms();
  press(terminal, { key: button_id });
  expect(rooms()).toEqual([before[0], !before[1]]);
  press(terminal, { key: button_id });
  expect(rooms()).toEqual(before);
});

test.each([
  ["面板多功能面板", 1],
  ["面板七寸触控屏", 2],
  ["四寸屏网关", 2],
])("pressing a key of %s that reports to the cloud triggers a linkage", (panel, key) => {
  const isOn = () => deviceOf("照明灯光").state.function["switch_ch1"];
  const trigger = {
    ...{ sort: "0", type: "device", deviceKey: deviceKeyOf(panel), cmd: "write" },
    ...{ keyword: ["button_id"], charType: "int", function: { enum: [key] } },
  };
  const expression = [{ relationship: "or", category: "touch", expression: [trigger] }];
  const lamp = { sort: "0", type: "controlDevice", deviceKey: deviceKeyOf("照明灯光"), cmd: "write", delay: 0 };
  const linkage = {
    ...{ houseId: 1, alias: "按键", flag: 1, mode: 1, sendType: 0, type: "0", state: "enable" },
    triggerListV2: { relationship: "or", expression },
    actionList: [{ ...lamp, function: { switch_ch1: !isOn() } }],
  };
  const before = isOn();
  expect(callCloud("POST smartscene/v2/add", linkage)["code"]).toBe("0");
  press(panel, { key });
  expect(isOn()).toBe(!before);
});
