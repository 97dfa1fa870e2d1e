import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { callCloud, createTestHouse, deviceKeyOf, home } from "../cloud/testCloud";
import { findTarget } from "../house/House";
import { showcaseHouse } from "../house/showcaseHouse";

beforeEach(() => createTestHouse(showcaseHouse));
afterEach(() => vi.useRealTimers());

const [SEVEN, NEW, FOUR, GATEWAY, ADAPTER] = [
  "面板七寸触控屏",
  "面板新七寸触控屏",
  "面板四寸触控屏",
  "四寸屏网关",
  "面板面板适配器",
];
const BAD = { code: "4000" };

const setUp = (name: string, cmd: string, command: Fields): Fields =>
  callCloud("POST device/lcd7/configuration", { deviceKey: deviceKeyOf(name), configuration: { cmd, ...command } });
const load = (name: string): Fields =>
  callCloud("POST device/lcd/configurationInit", { deviceKey: deviceKeyOf(name) })["configuration"];

/** The ids of a terminal's keys, by the id of their screen. */
const layout = (name: string): Fields =>
  Object.fromEntries(
    load(name)["screen_list"].map(({ screen_id, button_list }: Fields) => [
      screen_id,
      button_list.map(({ button_id }: Fields) => button_id),
    ]),
  );

const report = { button_name: "门铃", button_type: 255, icon_id: 3 };
const lamp = { button_name: "灯", button_type: 1, icon_id: 4, button_deviceKey: "20000001", button_channel: 1 };

test("the cloud numbers new screens and keys of a terminal, and replies with whole lists", () => {
  expect(load(NEW)).toEqual({ screen_list: [], screen_sort_list: [] });
  const added = setUp(NEW, "add_screen", { screen_name: "客厅", screen_icon_id: 0 });
  const screen = { screen_id: 1, screen_name: "客厅", screen_icon_id: 0, button_list: [], button_sort_list: [] };
  expect(added).toEqual({ code: "0", configuration: { screen_list: [screen], screen_sort_list: [1] } });
  setUp(NEW, "add_screen", { screen_name: "书房", screen_icon_id: 2 });
  setUp(NEW, "add_button", { ...report, button_screen_id: 1 });
  setUp(NEW, "add_button", { ...lamp, button_screen_id: 2 });
  const { configuration } = setUp(NEW, "update_screen", { screen_name: "餐厅", screen_icon_id: 5, screen_id: 1 });
  expect(configuration).toEqual(load(NEW));
  expect(configuration).toEqual({
    screen_list: [
      {
        ...{ ...screen, screen_name: "餐厅", screen_icon_id: 5, button_sort_list: [1] },
        button_list: [{ ...report, button_id: 1, button_screen_id: 1 }],
      },
      {
        ...{ screen_id: 2, screen_name: "书房", screen_icon_id: 2, button_sort_list: [2] },
        button_list: [{ ...lamp, button_id: 2, button_screen_id: 2 }],
      },
    ],
    screen_sort_list: [1, 2],
  });
});

test("an updated key is replaced as a whole, and moves to the screen that it specifies", () => {
  expect([layout(SEVEN)[1], layout(SEVEN)[2]]).toEqual([
    [1, 2, 3],
    [4, 5, 6, 7, 8],
  ]);
  setUp(SEVEN, "update_button", { ...report, button_id: 1, button_screen_id: 1 });
  expect(load(SEVEN)["screen_list"][0].button_list[0]).toEqual({ ...report, button_id: 1, button_screen_id: 1 });
  setUp(SEVEN, "update_button", { ...report, button_id: 1, button_screen_id: 2 });
  const [first, second] = load(SEVEN)["screen_list"];
  expect([first.button_sort_list, second.button_sort_list]).toEqual([
    [2, 3],
    [4, 5, 6, 7, 8, 1],
  ]);
  expect([layout(SEVEN)[1], layout(SEVEN)[2]]).toEqual([
    [2, 3],
    [4, 5, 6, 7, 8, 1],
  ]);
});

test("screens and keys can be sorted, and deleted ones are removed from the order", () => {
  setUp(SEVEN, "button_sort", { screen_id: 1, button_sort_list: [2, 1, 3] });
  setUp(SEVEN, "delete_button", { button_id: 1, button_screen_id: 1 });
  setUp(SEVEN, "screen_sort", { screen_sort_list: [3, 1, 2, 4] });
  const { screen_list, screen_sort_list } = setUp(SEVEN, "delete_screen", { screen_id: 2 })["configuration"];
  expect([screen_sort_list, screen_list[0].button_sort_list]).toEqual([
    [3, 1, 4],
    [2, 3],
  ]);
});

test("a terminal has a maximum number of screens, and its home screen or last screen can't be deleted", () => {
  const fill = (name: string) => {
    while (setUp(name, "add_screen", { screen_name: "书房", screen_icon_id: 1 })["code"] === "0");
    return Object.keys(layout(name)).map(Number);
  };
  expect([SEVEN, FOUR, GATEWAY].map(fill)).toEqual([
    [1, 2, 3, 4, 5, 6, 7, 8],
    [0, 1, 2, 3, 4],
    [0, 1, 2, 3, 4],
  ]);
  for (const screen_id of [1, 2, 3, 4, 5, 6, 7]) setUp(SEVEN, "delete_screen", { screen_id });
  expect(setUp(SEVEN, "delete_screen", { screen_id: 8 })).toEqual(BAD);
  expect(setUp(GATEWAY, "delete_screen", { screen_id: 0 })).toEqual(BAD);
});

test("a key of an adapter is written to its slot, free or not, for a short or a long press", () => {
  const scene = { button_name: "晚安", button_type: 0, icon_id: 8, scene_mode_ctrl_collection: [] };
  setUp(ADAPTER, "update_button", { ...scene, button_id: 8, button_screen_id: 1 });
  setUp(ADAPTER, "update_button", { ...scene, button_id: 8, button_screen_id: 2 });
  setUp(ADAPTER, "update_button", { ...lamp, button_id: 1, button_screen_id: 1 });
  expect(layout(ADAPTER)).toEqual({ 1: [1, 5, 7, 8], 2: [1, 8] });
  expect(load(ADAPTER)["screen_list"][0].button_list[0]).toEqual({ ...lamp, button_id: 1, button_screen_id: 1 });
  setUp(ADAPTER, "delete_button", { button_id: 8, button_screen_id: 1 });
  expect(layout(ADAPTER)).toEqual({ 1: [1, 5, 7], 2: [1, 8] });
});

test.each<[string, string, Fields]>([
  [SEVEN, "dance", {}],
  [SEVEN, "add_screen", { screen_name: " ", screen_icon_id: 1 }],
  [SEVEN, "update_screen", { screen_name: "书房", screen_icon_id: 1, screen_id: 9 }],
  [SEVEN, "screen_sort", {}],
  [SEVEN, "add_button", { ...report, button_screen_id: 9 }],
  [SEVEN, "add_button", { ...lamp, button_deviceKey: "", button_screen_id: 1 }],
  [SEVEN, "add_button", { button_name: "晚安", button_type: 0, icon_id: 0, button_screen_id: 1 }],
  [SEVEN, "update_button", { ...report, button_id: 99, button_screen_id: 1 }],
  [SEVEN, "delete_button", { button_id: 1, button_screen_id: 2 }],
  [ADAPTER, "add_screen", { screen_name: "书房", screen_icon_id: 1 }],
  [ADAPTER, "update_button", { ...lamp, button_id: 9, button_screen_id: 1 }],
  [ADAPTER, "update_button", { ...lamp, button_id: 1, button_screen_id: 2 }],
  [ADAPTER, "delete_button", { button_id: 1 }],
])("%s rejects %s with %o and keeps its configuration", (name, cmd, command) => {
  const before = load(name);
  expect(setUp(name, cmd, command)).toEqual(BAD);
  expect(load(name)).toEqual(before);
});

test("the showcase house has screens of every size, and devices on the four-inch gateway that keys can control", () => {
  const sizes = (name: string) => Object.values(layout(name)).map(({ length }) => length);
  expect([SEVEN, FOUR].map(sizes)).toEqual([
    [3, 5, 7, 13],
    [3, 5, 7, 13],
  ]);
  const key = deviceKeyOf(GATEWAY);
  const bound = load(GATEWAY)["screen_list"].flatMap(({ button_list }: Fields) =>
    button_list.flatMap(({ button_deviceKey }: Fields) => button_deviceKey ?? []),
  );
  const meter = home.house.meters.find(({ deviceKey }) => deviceKey === key)!;
  expect(bound).toEqual([deviceKeyOf("照明花园灯"), deviceKeyOf("窗帘花园窗帘"), meter.meterNo]);
  expect(findTarget(home.house, "照明花园灯").device!.record.gatewayDeviceKey).toBe(key);
});
