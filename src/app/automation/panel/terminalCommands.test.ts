// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import { configurationTouchControl, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { cleanAppData } from "#app/model/AppData";
import { addTestDevice } from "#app/testing/addTestDevice";
import { answer, toasts } from "#app/testing/page";
import { createRetrySafeConfigure } from "./createRetrySafeConfigure";
import { configureTerminal } from "./terminalCommands";

vi.mock(import("#app/communication/requests/DeviceOperationRequest"));

beforeEach(() => {
  vi.clearAllMocks();
  cleanAppData();
});

test.each([
  { reads: [true], told: [] },
  { reads: [false, true], told: [] },
  { reads: [false, false], told: ["已更改，但未能读取最新配置"] },
])(
  "after a terminal's reply, a change is done once its configuration was loaded, at the latest after two tries ($reads)",
  ({ reads, told }) => {
    const [ok, fail] = [vi.fn(), vi.fn()];
    configureTerminal("p", { cmd: "screen_sort" }, ok, fail);
    answer(configurationTouchControl, { configuration: { screen_list: [] } });
    for (const succeeds of reads) {
      expect(ok).not.toHaveBeenCalled();
      answer(LoadLCDInfo, succeeds ? {} : "超时");
    }
    expect(LoadLCDInfo).toHaveBeenCalledTimes(reads.length);
    expect([ok.mock.calls.length, fail.mock.calls.length, toasts]).toEqual([1, 0, told]);
  },
);

const LOST = "网络请求失败";
const key = (button_id: number, button_name: string) => ({ button_id, button_name, button_screen_id: 1 });
const screen = (screen_id: number, screen_name: string, ...button_list: Fields[]) => ({
  screen_id,
  screen_name,
  button_list,
});
const OLD = screen(1, "影院", key(1, "影院"));

test.each<[what: string, kind: "screen" | "button", failure: string, now: Fields[], next: Fields]>([
  [
    "updates the screen if it was added",
    "screen",
    LOST,
    [OLD, screen(4, "影院")],
    { cmd: "update_screen", screen_id: 4 },
  ],
  ["adds the screen if it is missing", "screen", LOST, [OLD], { cmd: "add_screen" }],
  ["adds the screen if another one was added since", "screen", LOST, [OLD, screen(4, "书房")], { cmd: "add_screen" }],
  [
    "adds the screen if the cloud had rejected it",
    "screen",
    "发生错误（4000）",
    [OLD, screen(4, "影院")],
    { cmd: "add_screen" },
  ],
  [
    "updates the button if it was added",
    "button",
    LOST,
    [screen(1, "影院", key(1, "影院"), key(2, "影院"))],
    { cmd: "update_button", button_id: 2 },
  ],
  [
    "adds the button if another phone has only moved one of the same name",
    "button",
    LOST,
    [screen(1, "影院"), screen(4, "书房", { ...key(1, "影院"), button_screen_id: 4 })],
    { cmd: "add_button" },
  ],
])("the second try to add a screen or button %s", (_, kind, failure, now, next) => {
  const keep = (screen_list: Fields[]) =>
    addTestDevice("p", DeviceType.TYPE_LCD_TOUCH_CONTROL, {
      stateInfo: JSON.stringify({ configuration: { screen_list } }),
    });
  keep([OLD]);
  const [configure, ok, fail] = [createRetrySafeConfigure(), vi.fn(), vi.fn()];
  configure("p", { cmd: `add_${kind}`, [`${kind}_name`]: "影院" }, ok, fail);
  answer(configurationTouchControl, failure);
  expect(fail.mock.calls).toEqual([[failure]]);
  expect(LoadLCDInfo).toHaveBeenCalledTimes(failure === LOST ? 1 : 0);
  configure("p", { cmd: `add_${kind}`, [`${kind}_name`]: "影音" }, ok, fail);
  if (failure === LOST) {
    expect(configurationTouchControl).toHaveBeenCalledTimes(1);
    keep(now);
    answer(LoadLCDInfo);
  }
  const sent = vi.mocked(configurationTouchControl).mock.calls.map(([{ configuration }]) => configuration);
  expect(sent.slice(1)).toEqual([{ [`${kind}_name`]: "影音", ...next }]);
});
