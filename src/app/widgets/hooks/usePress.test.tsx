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

test("the finger that a long press leaves on what has opened taps nothing; the next tap counts", () => {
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

test.each([
  ["the right button of a mouse", "mouse", 1],
  ["the menu key", "", 1],
  ["a finger, whose long press has counted", "touch", 0],
])("the menu that %s brings is a long press (%s, %i)", (_, pointerType, times) => {
  longPress.mockClear();
  render(<Row />);
  fireEvent(screen.getByText("row"), new PointerEvent("contextmenu", { pointerType, bubbles: true }));
  expect(longPress).toHaveBeenCalledTimes(times);
});
