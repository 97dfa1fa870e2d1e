// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { createRef } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { fakeStorage } from "#app/testing/fakeStorage";
import { advanceTimers } from "#app/testing/page";
import { SpeechBall } from "./SpeechBall";

const log: string[] = [];
const Host = ({ covered = false }) => (
  <CoveredContext value={covered}>
    <SpeechBall
      onClick={() => log.push("click")}
      onDragStart={() => log.push("start")}
      onDragEnd={() => log.push("end")}
    />
  </CoveredContext>
);
const ball = () => screen.getByRole("button");
const place = () => ["--left", "--top"].map((name) => Number.parseFloat(ball().style.getPropertyValue(name)));

const finger = { pointerId: 1 };
const down = () => fireEvent.pointerDown(ball(), { ...finger, clientX: 300, clientY: 80 });
const move = (x: number, y: number) => fireEvent.pointerMove(ball(), { ...finger, clientX: 300 + x, clientY: 80 + y });
const up = () => {
  fireEvent.pointerUp(ball(), finger);
  fireEvent.click(ball(), { detail: 1 });
  advanceTimers(200);
};

beforeEach(() => {
  log.length = 0;
  vi.useFakeTimers();
  Object.assign(window, { innerWidth: 360, innerHeight: 640 });
  HTMLElement.prototype.setPointerCapture = () => {};
});

test("the ball can be dragged only after a long press, once, and this isn't a tap", () => {
  render(<Host />);
  expect([place(), ball().matches(".overbanner")]).toEqual([[270, 50], true]);
  down();
  move(-50, 50);
  fireEvent.pointerUp(ball(), finger);
  expect([place(), log]).toEqual([[270, 50], []]);

  down();
  advanceTimers(600);
  up();
  expect(log, "a long press isn't a tap").toEqual([]);
  down();
  move(-50, 50);
  move(-100, 200);
  expect(log).toEqual(["start"]);
  up();
  expect([place(), log, ball().matches(".overbanner")]).toEqual([[170, 250], ["start", "end"], false]);

  down();
  move(-50, 50);
  fireEvent.pointerUp(ball(), finger);
  down();
  up();
  expect([place(), log]).toEqual([
    [170, 250],
    ["start", "end", "click"],
  ]);
});

test("a long press of the ball isn't a tap if a busy page handles the release before the timer", () => {
  render(<Host />);
  for (const [type, timeStamp] of [
    ["pointerdown", 1000],
    ["pointerup", 1600],
  ] as const)
    fireEvent(
      ball(),
      Object.defineProperty(new PointerEvent(type, { ...finger, bubbles: true }), "timeStamp", { value: timeStamp }),
    );
  fireEvent.click(ball(), { detail: 1 });
  down();
  move(-50, 50);
  expect(log).toEqual(["start"]);
});

test.each([
  [-900, -900, [0, 0]],
  [900, 900, [300, 580]],
])("if dragged by %i, %i, the ball stops at the window's edge, and is still there after a restart", (x, y, edge) => {
  const { unmount } = render(<Host />);
  down();
  advanceTimers(600);
  move(x, y);
  fireEvent.pointerCancel(ball(), finger);
  unmount();
  render(<Host />);
  expect([place(), log]).toEqual([edge, ["start", "end"]]);
});

test("a page that opens above the tabs ends the drag, and so does a logout", () => {
  const { rerender, unmount } = render(<Host />);
  const drag = () => {
    down();
    advanceTimers(600);
    move(-50, 50);
  };
  drag();
  rerender(<Host covered />);
  expect(log).toEqual(["start", "end"]);
  rerender(<Host />);
  drag();
  unmount();
  expect(log).toEqual(["start", "end", "start", "end"]);
});

test.each([
  [150, 0],
  [151, 300],
])("from %i px the ball snaps to the nearer side at %i px", (left, edge) => {
  fakeStorage.set("speechBallPlace", JSON.stringify({ left, top: 99 }));
  const ref = createRef<{ changePosition(): void }>();
  render(<SpeechBall ref={ref} onClick={vi.fn()} onDragStart={vi.fn()} onDragEnd={vi.fn()} />);
  act(() => ref.current!.changePosition());
  expect(place()).toEqual([edge, 99]);
});

test("an invalid stored position is replaced by the default", () => {
  fakeStorage.set("speechBallPlace", '{"left":"x"}');
  render(<Host />);
  expect(place()).toEqual([270, 50]);
});
