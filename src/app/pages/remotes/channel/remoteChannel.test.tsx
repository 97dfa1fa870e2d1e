// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import type { ComponentType } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import type { VdeviceRecord } from "#app/base/records";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { advanceTimers, isTextShown, press, pressAndHold, toasts } from "#app/testing/page";
import { InfraredCustomDevice, InfraredFan, InfraredProjector, InfraredTV, InfraredTVBox } from "./channelKeypads";
import { InfraredAir } from "./InfraredAir";

const publishWithResult = vi.hoisted(() => vi.fn());
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult }));

type View = ComponentType<ControlViewProps<VdeviceRecord>>;

const BUSY = "请点击遥控器对应按键学习";

/**
 * Returns the view of an appliance whose IR blaster has learned these buttons. `climate` contains the values that it
 * measures.
 */
function sheet(Any: View, keyList: number[] = [], climate: object = {}) {
  const stateInfo = JSON.stringify({ function: climate, configuration: { learnedList: [{ code: "0", keyList }] } });
  const deviceInfo = { deviceKey: "D", gatewayDeviceKey: "G", stateInfo };
  const data = { vdeviceId: 1, masterDeviceKey: "D", deviceInfo };
  return <Any {...({ data } as unknown as ControlViewProps<VdeviceRecord>)} />;
}

/** Returns the last command. */
const sent = () => publishWithResult.mock.lastCall!.slice(0, 4);
const send = (key: number) => ["G", "D", "write", { infrared_send_code: 0, infrared_send_key: key }];
const learn = (key: number) => ["G", "D", "write", { infrared_learn_code: 0, infrared_learn_key: key }];
const report = (infrared_learn_key: number, infrared_learn_result: string, deviceKey = "D") => {
  const fn = { infrared_learn_code: 0, infrared_learn_key, infrared_learn_result };
  act(() => emit("deviceState", { topic: "", data: JSON.stringify({ deviceKey, function: fn }) }));
};

beforeEach(() => {
  publishWithResult.mockClear();
  vi.useFakeTimers();
});

test.each<[View, string, number]>([
  [InfraredTV, "机顶盒", 257],
  [InfraredTV, "静音", 261],
  [InfraredTV, "OK", 271],
  [InfraredTVBox, "机顶盒", 257],
  [InfraredTVBox, "静音", 773],
  [InfraredTVBox, "音量-", 778],
  [InfraredFan, "开/关", 517],
  [InfraredFan, "左", 515],
  [InfraredCustomDevice, "返回", 1026],
  [InfraredProjector, "USB", 7005],
  [InfraredProjector, "频道-", 7101],
  [InfraredProjector, "右", 7203],
  [InfraredAir, "换气", 4130],
])("a tap teaches a button, and sends it once it is learned: %o %s", (view, name, key) => {
  const { rerender } = render(sheet(view));
  press(name);
  expect(sent()).toEqual(learn(key));
  report(key, "success");
  rerender(sheet(view, [key]));
  press(name);
  expect(sent()).toEqual(send(key));
  expect(isTextShown(BUSY)).toBe(false);
});

test("sending a button shows whether it succeeded, without the reason", () => {
  render(sheet(InfraredTV, [258]));
  press("电视");
  const [ok, fail] = publishWithResult.mock.lastCall!.slice(4);
  act(() => ok());
  act(() => fail("超时，请重试"));
  expect(toasts).toEqual(["发送成功", "发送失败"]);
});

test("teaching a button only ends with the IR blaster's report about this button", () => {
  const { rerender } = render(sheet(InfraredTV, [258]));
  for (const [result, text] of [
    ["success", "学习成功"],
    ["timeout", "学习超时"],
    ["garbled", "学习失败"],
  ] as const) {
    pressAndHold(screen.getByRole("button", { name: "电视", hidden: true }));
    expect(sent()).toEqual(learn(258));
    report(257, result);
    report(258, result, "other");
    act(() => emit("deviceState", { topic: "", data: '{"deviceKey":"D","errorCode":"7"}' }));
    rerender(sheet(InfraredTV, [258]));
    expect(isTextShown(BUSY)).toBe(true);
    report(258, result);
    expect(isTextShown(BUSY)).toBe(false);
    expect(toasts.at(-1)).toBe(text);
  }
  advanceTimers(9000);
  expect(toasts).toHaveLength(3);
});

test("teaching times out after 8 s even if the view renders again, and ends when the view closes", () => {
  const { rerender, unmount } = render(sheet(InfraredFan));
  press("开/关");
  advanceTimers(5000);
  rerender(sheet(InfraredFan));
  advanceTimers(2990);
  expect(toasts).toEqual([]);
  advanceTimers(10);
  expect([toasts, isTextShown(BUSY)]).toEqual([["学习 超时"], false]);
  report(517, "success");
  press("开/关");
  unmount();
  report(517, "success");
  advanceTimers(9000);
  expect(toasts).toEqual(["学习 超时"]);
});

test("the view of an air conditioner shows temperature and humidity, and sends a separate code for each temperature", () => {
  const { container } = render(sheet(InfraredAir, [4104, 4119], { temperature: -3.5, humidness: 48.2 }));
  const values = screen.getAllByRole("definition").map(({ textContent }) => textContent);
  expect(values).toEqual(["48%", "-3℃"]);
  const [cool, heat] = screen.getAllByRole("button", { name: "确定" });
  act(() => cool!.click());
  expect(sent()).toEqual(send(4104));
  act(() => heat!.click());
  expect(sent()).toEqual(send(4119));
  expect(container.querySelectorAll(".bare")).toHaveLength(0);
  press("刷新");
  expect(sent()).toEqual(["G", "D", "read", { temperature: 1, humidness: 1 }]);
  expect(toasts).toEqual(["正在刷新"]);
});
