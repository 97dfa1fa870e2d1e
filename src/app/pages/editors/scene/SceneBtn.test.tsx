// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { SceneBtn } from "./SceneBtn";
import { SceneIconNum, SceneIconSortNum, sceneIcon } from "./SceneIcon";

test("two taps run the scene twice, but don't extend the spinner", () => {
  vi.useFakeTimers();
  const run = vi.fn();
  const { container } = render(<SceneBtn data={{ sceneId: 1, alias: "回家" }} clickScene={run} longPressScene={run} />);
  const isTurning = () => container.querySelector(".wait") !== null;
  const tap = () => fireEvent.click(screen.getByRole("button"));
  tap();
  act(() => vi.advanceTimersByTime(1000));
  tap();
  expect([run.mock.calls.length, isTurning()]).toEqual([2, true]);
  act(() => vi.advanceTimersByTime(500));
  expect(isTurning()).toBe(false);
  vi.useRealTimers();
});

test("returns the first icon for an unknown id, and converts between icon ids and their positions", () => {
  expect([undefined, 25, 3].map(sceneIcon)).toEqual(["scene_icon_00.png", "scene_icon_00.png", "scene_icon_03.png"]);
  expect([SceneIconNum[17], SceneIconSortNum[9]]).toEqual([2, 3]);
});
