// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { type ColorChoice, ColorPicker } from "./ColorPicker";
import { colorAt, wheelPositionOf } from "./hueWheel";

const picked: [string, number, boolean][] = [];

function Owner() {
  const [value, setValue] = useState<ColorChoice>({ color: "ff0000", light: 40 });
  const onPick = ({ color, light }: ColorChoice, isLast: boolean) => picked.push([color, light, isLast]);
  return <ColorPicker value={value} onDrag={setValue} onPick={onPick} />;
}

test("throttles the colors during a drag, and always reports the last one", () => {
  vi.useFakeTimers();
  const { unmount } = render(<Owner />);
  const wheel = screen.getByRole("slider", { name: "颜色" });
  wheel.getBoundingClientRect = () => ({ left: 0, top: 0, width: 200, height: 200 }) as DOMRect;
  const at = (clientX: number, clientY: number) => ({ pointerId: 1, button: 0, clientX, clientY });
  fireEvent.pointerDown(wheel, at(200, 100));
  for (let step = 1; step <= 70; step++) {
    vi.advanceTimersByTime(10);
    fireEvent.pointerMove(wheel, at(200 - step, 100));
  }
  fireEvent.pointerMove(wheel, at(0, 100));
  fireEvent.pointerUp(wheel, at(0, 100));
  vi.advanceTimersByTime(1000);
  expect(picked).toHaveLength(3);
  expect(picked.at(-1)).toEqual(["00ffff", 40, true]);

  fireEvent.pointerDown(wheel, at(100, 100));
  unmount();
  expect(picked.at(-1)).toEqual(["ffffff", 40, false]);
  vi.useRealTimers();
});

test("converts colors to positions on the wheel and back", () => {
  const colors = ["ff0000", "ffff00", "00ff00", "00ffff", "0000ff", "ff00ff", "ffffff", "ff995c", "5c99ff"];
  expect(colors.map((color) => colorAt(wheelPositionOf(color)))).toEqual(colors);
  expect(colorAt(wheelPositionOf("000000"))).toBe("ffffff");
});
