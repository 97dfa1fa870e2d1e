// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen, within } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import type { DeviceRecord, Fields } from "#app/base/records";
import { setToastRenderer } from "#app/base/toast";
import { addAttachInfo } from "#app/catalogue/DataConvertCenter";
import { AppData } from "#app/model/AppData";
import { endSession } from "#app/model/session";
import { changeState, stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { type IconState, picture } from "#app/picture/picture";
import { DoubleTrackCurtain, SingleCurtainPage } from "./operationCurtains";
import { DooyaCurtain, OpenCloseCurtain, RollingDooyaCurtain } from "./percentCurtains";

const { publishWithResult } = vi.hoisted(() => ({ publishWithResult: vi.fn() }));
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult }));
const toast = vi.fn();
setToastRenderer(toast);
const moreCallback = vi.fn();
afterEach(() => {
  cleanup();
  vi.clearAllMocks();
  AppData.deviceMap.clear();
  // Clears the pending commands of the previous test.
  endSession();
});

const SN = {
  single: "31711040001",
  dooya: "31711040004",
  rolling: "31711120102",
  special: "31711040005",
  openClose: "32011120101",
  double: "31711040101",
  door: "31711050010",
};
const VIEWS = { OpenCloseCurtain, DooyaCurtain, RollingDooyaCurtain, SingleCurtainPage, DoubleTrackCurtain };

function device(kind: keyof typeof SN, state: Fields, configuration: Fields = {}): DeviceRecord {
  const stateInfo = JSON.stringify({ function: state, configuration });
  const record = { deviceKey: "D", gatewayDeviceKey: "G", sn: SN[kind], stateInfo };
  addAttachInfo(record);
  return record;
}

/** Returns the control view of a device that its descriptor names. */
function view(...of: Parameters<typeof device>) {
  const data = device(...of);
  const View = VIEWS[data.attachInfo!.component as keyof typeof VIEWS];
  return <View {...({ data, moreCallback } as unknown as ControlViewProps<DeviceRecord>)} />;
}

const press = (name: string, index = 0) => fireEvent.click(screen.getAllByRole("button", { name })[index]!);
const lit = () => screen.getAllByRole("button", { pressed: true }).map(({ textContent }) => textContent);
const opening = () => screen.getByText(/开度/).textContent;
const sent = () => publishWithResult.mock.calls.map(([, , , command]) => command);
const answer = (text?: string) =>
  act(() => {
    const [, , , , ok, fail] = publishWithResult.mock.lastCall!;
    if (text) fail(text);
    else ok();
  });

/** Drags along a slider, which is 1000 px long, and doesn't release it. */
function drag(slider: HTMLElement, ...positions: number[]): void {
  const isUpright = slider.getAttribute("aria-orientation") === "vertical";
  slider.getBoundingClientRect = () => ({ left: 0, top: 0, width: 1000, height: 1000 }) as DOMRect;
  positions.forEach((position, index) => {
    const point = isUpright ? { clientX: 500, clientY: 1000 - position } : { clientX: position, clientY: 500 };
    fireEvent[index ? "pointerMove" : "pointerDown"](slider, { pointerId: 1, button: 0, ...point });
  });
}
const letGo = (slider: HTMLElement) => fireEvent.pointerUp(slider, { pointerId: 1 });

test.each<[keyof typeof SN, Fields, text: string, button: string]>([
  ["openClose", {}, "开度：0%", "关"],
  ["openClose", { current_percent: 255 }, "开度：0%", "关"],
  ["openClose", { current_percent: 37, curtain_percent: 100 }, "开度：37%", "暂停"],
  ["dooya", { curtain_percent: 255 }, "开度：0%", "关"],
  ["rolling", { curtain_percent: "" }, "开度：0%", "关"],
  ["rolling", { curtain_percent: 100 }, "开度：100%", "开"],
])("a %s curtain with state %j shows its position and the last operation", (kind, state, text, button) => {
  render(view(kind, state));
  expect([opening(), lit()]).toEqual([text, [button]]);
});

test("the buttons and sliders of a curtain send the opening percent", () => {
  render(view("rolling", { curtain_percent: 20 }));
  const [blind, slider] = screen.getAllByRole("slider") as [HTMLElement, HTMLElement];
  drag(slider, 200, 599);
  letGo(slider);
  drag(blind, 200, 576);
  letGo(blind);
  for (const name of ["开", "暂停", "关"]) press(name);
  const percents = [59, 58, 100, 0].map((curtain_percent) => ({ curtain_percent }));
  expect(sent()).toEqual([...percents.slice(0, 3), { curtain_operation: "stop" }, percents[3]]);
});

test.each<[keyof typeof SN, field: string, unanswered: string]>([
  ["openClose", "current_percent", "开度：70%"],
  ["dooya", "curtain_percent", "开度：40%"],
  ["rolling", "curtain_percent", "开度：70%"],
])(
  "a %s curtain shows the dragged value until the release or the reply, then the reported one",
  (kind, field, unanswered) => {
    const { rerender } = render(view(kind, { [field]: 20 }));
    const report = (percent: number) => rerender(view(kind, { [field]: percent }));
    const slider = screen.getAllByRole("slider").at(-1)!;
    drag(slider, 200, 700);
    report(30);
    expect(opening()).toBe("开度：70%");
    letGo(slider);
    report(40);
    expect(opening()).toBe(unanswered);
    answer();
    report(50);
    expect(opening()).toBe("开度：50%");

    drag(slider, 900);
    letGo(slider);
    answer();
    for (const percent of [60, 50]) report(percent);
    expect(opening(), "the value before the drag").toBe("开度：50%");

    drag(slider, 900);
    letGo(slider);
    answer("超时，请重试");
    expect([opening(), toast.mock.lastCall]).toEqual(["开度：50%", ["超时，请重试"]]);

    // Stopped before it has moved: it doesn't report a new value.
    drag(slider, 900);
    letGo(slider);
    answer();
    press("暂停");
    expect(opening()).toBe("开度：50%");
  },
);

test("an open/close curtain shows its target after the reply, and keeps values that were reported in the meantime", () => {
  const record = device("openClose", { current_percent: 20 });
  AppData.deviceMap.set("D", record);
  render(view("openClose", { current_percent: 20 }));
  press("开");
  changeState(record, (state) => Object.assign(state.function, { current_percent: 40, motor: "warm" }));
  answer();
  expect(stateOf(record).function).toMatchObject({ current_percent: 100, motor: "warm" });
  press("暂停");
  answer();
  press("关");
  answer("超时，请重试");
  expect(stateOf(record).function["current_percent"]).toBe(100);
});

test("a special curtain without travel times opens its settings instead of moving, other curtains don't need them", () => {
  const half = { curtain_up_total_time: 900 };
  const { rerender } = render(view("special", { curtain_percent: 20 }, half));
  press("开");
  press("暂停");
  const [blind] = screen.getAllByRole("slider");
  drag(blind!, 200, 700);
  letGo(blind!);
  expect([sent(), moreCallback.mock.calls.length, opening()]).toEqual([[], 3, "开度：20%"]);
  expect(toast).toHaveBeenLastCalledWith("未设置上下行时间");

  rerender(view("special", { curtain_percent: 20 }, { ...half, curtain_down_total_time: 900 }));
  press("开");
  rerender(view("dooya", { curtain_percent: 20 }));
  press("关");
  expect(sent()).toEqual([{ curtain_percent: 100 }, { curtain_percent: 0 }]);
});

const track = (number: number, operation: string) => ({
  [`curtain_ch${number}_operation`]: operation,
  [`curtain_ch${number}_time`]: 60,
});

test.each<[keyof typeof SN, Fields, lit: string, drawn: [string, IconState], opens: string, command: Fields]>([
  ["single", { curtain_ch1_operation: "" }, "暂停", ["d_stop_curtain", "stop"], "开", track(1, "on")],
  ["single", { rollingCurtain: "5", ...track(1, "on") }, "开", ["d_on_curtain", "on"], "开", track(1, "on")],
  ["single", { rollingCurtain: "4", ...track(1, "off") }, "下降", ["d_on_hanger", "off"], "上升", track(1, "on")],
  [
    "dooya",
    { rollingCurtain: 4, curtain_operation: "on" },
    "上升",
    ["d_on_hanger", "on"],
    "上升",
    { curtain_operation: "on" },
  ],
  [
    "rolling",
    { rollingCurtain: "6", curtain_operation: "off" },
    "关",
    ["d_off_curtain_fengchao", "off"],
    "开",
    { curtain_operation: "on" },
  ],
  ["door", { rollingCurtain: "4", ...track(1, "stop") }, "暂停", ["d_pause_largedoor", "stop"], "开", track(1, "on")],
])(
  "a %s motor with state %j shows the last operation, and sends its own fields",
  (kind, state, button, drawn, opens, command) => {
    const { container } = render(view(kind, state));
    expect(lit()).toEqual([button]);
    expect(container.querySelector("img")!.src).toContain(encodeURIComponent(picture(...drawn)));
    press(opens);
    expect(sent()).toEqual([command]);
  },
);

/** Returns the indexes of the buttons that show a spinner. */
const waiting = () => {
  const buttons = screen.getAllByRole("button");
  return buttons.flatMap((button, index) => (button.querySelector(".wait") ? [index] : []));
};

test("a tapped button shows a spinner until the reply, and none does while a slider's command is pending", () => {
  const { rerender } = render(view("rolling", { curtain_percent: 20 }));
  const slider = screen.getAllByRole("slider").at(-1)!;
  drag(slider, 200, 1000);
  letGo(slider);
  expect([sent(), waiting()]).toEqual([[{ curtain_percent: 100 }], []]);
  answer();

  press("开");
  rerender(view("rolling", { curtain_percent: 40 }));
  expect([lit(), waiting()]).toEqual([["暂停"], [0]]);
  press("关");
  expect(waiting()).toEqual([0, 2]);
  answer("超时，请重试");
  expect(waiting()).toEqual([0]);
  act(() => publishWithResult.mock.calls[1]![4]());
  expect(waiting()).toEqual([]);

  rerender(view("special", { curtain_percent: 20 }));
  press("开");
  expect(waiting(), "nothing was sent").toEqual([]);
});

test("a curtain with two tracks moves them independently", () => {
  render(view("double", { ...track(1, "on"), ...track(2, "off") }));
  expect(lit()).toEqual(["开", "关"]);
  const second = within(screen.getByRole("group", { name: "2路" }));
  fireEvent.click(second.getByRole("button", { name: "开" }));
  expect(waiting()).toEqual([3]);
  press("暂停");
  expect(sent()).toEqual([track(2, "on"), track(1, "stop")]);
});
