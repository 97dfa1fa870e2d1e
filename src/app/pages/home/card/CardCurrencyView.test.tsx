// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { CardCurrencyView, type CardCurrencyViewProps } from "./CardCurrencyView";

vi.mock("./measureName", () => ({ measureName: (name: string) => 10 * name.length }));
afterEach(cleanup);
const inputs = { compWidth: 159, leftClickAction: vi.fn(), rightClickAction: vi.fn(), longPressAction: vi.fn() };

test.each<[string, Partial<CardCurrencyViewProps>, string, string]>([
  ["on", { switchState: true, cardState: "开|亮度80%" }, "card", "客厅，灯，开，亮度80%"],
  ["off", { switchState: false, cardState: "关" }, "card off", "客厅，灯，关"],
  ["off, without a text", { cardState: "制冷|26℃", isOffAdded: true }, "card off", "客厅，灯，关，制冷，26℃"],
  ["without an on/off state", { switchState: "无开关状态", cardState: "在线" }, "card", "客厅，灯，在线"],
  ["offline", { isOffLine: true, cardState: "开" }, "card off gone", "客厅，灯，离线"],
  [
    "on before the gateway login",
    { isStale: true, switchState: true, cardState: "开" },
    "card stale",
    "客厅，灯，未知",
  ],
  ["asleep", { isOffLine: true, offlineText: "休眠" }, "card off gone", "客厅，灯，休眠"],
  ["an entry that opens settings", { isSetting: true, isOffLine: true }, "card entry", "客厅，灯"],
])("sets the classes and the label of a card: %s", (_, props, look, label) => {
  const { container } = render(<CardCurrencyView title="灯" isShowRoom roomName="客厅" {...inputs} {...props} />);
  expect(container.firstElementChild!.className).toBe(look);
  expect(screen.queryByLabelText(label)).not.toBe(null);
});

test("a state text of more than five Chinese characters gets a smaller font", () => {
  const { rerender } = render(<CardCurrencyView cardState="五个字以内" {...inputs} />);
  expect(screen.getByText("五个字以内").className).toBe("one");
  rerender(<CardCurrencyView cardState="已经六个字了" {...inputs} />);
  expect(screen.getByText("已经六个字了").className).toBe("one long");
});

test.each([
  ["Ceiling lamp", "lamp"],
  ["Dining floor heating", undefined],
  ["Bedroom Lamp_North_12", "_12"],
  ["Network thermostat 2", "2"],
  ["儿童房吸顶灯", "顶灯"],
  ["四路干接点三代 2", "三代 2"],
  ["球型摄像头 TP1", " TP1"],
  ["Pump 🚰🚰🚰", "🚰🚰"],
  ["Sofa", undefined],
  ["床头灯", undefined],
])("the card of '%s' always shows the end of a long name: %s", (title, end) => {
  const { container } = render(<CardCurrencyView title={title} {...inputs} />);
  const name = container.querySelector("b")!;
  expect(name.textContent).toBe(title);
  expect(name.childNodes[1]?.textContent).toBe(end);
});

test.each([
  ["Hall lamp", ""],
  ["Living room lamp", "60.1px"],
  ["Left door lamp", "50.1px"],
])("the start of '%s' is as wide as the characters that fit and the '…': %s", (title, width) => {
  const { container } = render(<CardCurrencyView title={title} {...inputs} compWidth={170} />);
  expect(container.querySelector<HTMLElement>("b > span")!.style.maxWidth).toBe(width);
});

test("a long press on the icon isn't a tap", () => {
  vi.useFakeTimers();
  render(<CardCurrencyView title="灯" isSwitch {...inputs} />);
  const picture = screen.getByLabelText("灯 开关");
  fireEvent.pointerDown(picture);
  vi.advanceTimersByTime(600);
  fireEvent.pointerUp(picture);
  fireEvent.click(picture, { detail: 1 });
  expect([inputs.longPressAction, inputs.rightClickAction].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  vi.useRealTimers();
});

test("screen readers skip an icon that does the same as the card", () => {
  render(<CardCurrencyView title="灯" switchState cardState="开" {...inputs} />);
  expect(screen.getAllByRole("button").map((button) => button.getAttribute("aria-label"))).toEqual(["灯，开"]);
});
