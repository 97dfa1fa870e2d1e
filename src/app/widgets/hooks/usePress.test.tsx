// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { advanceTimers, press } from "#app/testing/page";
import { usePress } from "./usePress";

const [tap, longPress, other] = [vi.fn(), vi.fn(), vi.fn()];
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
  press("opened");
  press("row");
  expect([tap, longPress, other].map(({ mock }) => mock.calls.length)).toEqual([0, 1, 0]);
  advanceTimers(200);
  press("opened");
  press("row");
  expect([tap, longPress, other].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 1]);
});

test("a long press on a busy page, which handles the release before the timer, isn't a tap", () => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  render(<Row />);
  const at = (type: string, timeStamp: number) =>
    fireEvent(
      screen.getByText("row"),
      Object.defineProperty(new PointerEvent(type, { bubbles: true }), "timeStamp", { value: timeStamp }),
    );
  at("pointerdown", 1000);
  at("pointerup", 1600);
  press("row");
  expect([tap, longPress].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  advanceTimers(1000);
  expect(longPress).toHaveBeenCalledOnce();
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
