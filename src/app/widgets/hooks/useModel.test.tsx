// @vitest-environment happy-dom
import { act, render } from "@testing-library/react";
import { useLayoutEffect } from "react";
import { expect, test } from "vitest";
import { emit } from "#app/base/events";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { useAppEvent } from "./useAppEvent";
import { useModelEvents } from "./useModel";

const model = { rooms: 1 };

function Rooms({ covered = false }) {
  return (
    <CoveredContext value={covered}>
      <Shown />
    </CoveredContext>
  );
}

function Shown() {
  useModelEvents("room", "scene");
  // The event is emitted after the first render, before React has subscribed the screen.
  useLayoutEffect(() => change(2), []);
  return model.rooms;
}

function change(rooms: number): void {
  model.rooms = rooms;
  emit("room");
}

test("misses no events from before the screen has subscribed, or while it is covered", () => {
  const { container, rerender } = render(<Rooms />);
  expect(container.textContent).toBe("2");
  rerender(<Rooms covered />);
  act(() => change(3));
  expect(container.textContent).toBe("2");
  rerender(<Rooms />);
  expect(container.textContent).toBe("3");
});

function Deaf() {
  // @ts-expect-error: misspelled
  useModelEvents("room", "scenes");
  // @ts-expect-error: misspelled
  useAppEvent("rooms", () => {});
  return "deaf";
}

test("misspelled event names don't compile", () => {
  expect(render(<Deaf />).container.textContent).toBe("deaf");
});
