// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { advanceTimers } from "#app/testing/page";
import { usePress } from "./usePress";

const [tap, longPress, other] = [vi.fn(), vi.fn(), vi.fn()];
/** The click event of a tap. That of a key has no `detail`. */
const click = (text: string) => fireEvent.click(screen.getByText(text), { detail: 1 });
const Row = () => (
  <button type="button" {...usePress(tap, longPress)}>
    row
  </button>
);

test("releasing a long press doesn't tap what has opened under the finger, but the next tap works", () => {
  vi.useFakeTimers();
  render(
    <>
      <Row />
      <button type="button" onClick={other}>
        opened
      </button>
    </>,
  );
  const row = screen.getByText("row");
  fireEvent.pointerDown(row);
  advanceTimers(600);
  fireEvent.pointerUp(row);
  click("opened");
  click("row");
  expect([tap, longPress, other].map(({ mock }) => mock.calls.length)).toEqual([0, 1, 0]);
  fireEvent.pointerDown(screen.getByText("opened"));
  click("opened");
  click("row");
  expect([tap, longPress, other].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 1]);
});

test.each([
  ["a long press", 600, "release before the timer", [0, 1]],
  ["a short press", 150, "release before the timer", [1, 0]],
  ["a short press", 150, "timer before the release", [1, 0]],
])("on a busy page, %s of %i ms stays one if the page handles the %s", (_, duration, order, calls) => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  render(<Row />);
  const at = (type: string, timeStamp: number) =>
    fireEvent(
      screen.getByText("row"),
      Object.defineProperty(new PointerEvent(type, { bubbles: true }), "timeStamp", { value: timeStamp }),
    );
  at("pointerdown", 1000);
  if (order.startsWith("timer")) vi.runOnlyPendingTimers();
  at("pointerup", 1000 + duration);
  // The page that a long press opens may take longer to render than the tap takes to arrive.
  advanceTimers(1000);
  click("row");
  expect([tap, longPress].map(({ mock }) => mock.calls.length)).toEqual(calls);
});

test.each([
  ["the right mouse button", "mouse", 1],
  ["the menu key", "", 1],
  ["a touch, which the timer handles,", "touch", 0],
])("the context menu event of %s (pointer type: '%s') triggers %i long press", (_, pointerType, times) => {
  longPress.mockClear();
  render(<Row />);
  fireEvent(screen.getByText("row"), new PointerEvent("contextmenu", { pointerType, bubbles: true }));
  expect(longPress).toHaveBeenCalledTimes(times);
});
