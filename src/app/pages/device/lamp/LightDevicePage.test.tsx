// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { LightDevicePage } from "./LightDevicePage";

const { publishWithResult } = vi.hoisted(() => ({ publishWithResult: vi.fn() }));
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult }));
afterEach(() => {
  cleanup();
  publishWithResult.mockClear();
});

const view = (diming: number) => {
  const stateInfo = JSON.stringify({ function: { switch_ch1: true, diming } });
  const data = { deviceKey: "lamp", gatewayDeviceKey: "gateway", stateInfo };
  return <LightDevicePage {...({ data } as unknown as ControlViewProps)} />;
};

const shown = () => screen.getByText(/亮度/).textContent;

/** Sends a pointer event to the slider, which is 100 px wide. */
function finger(type: "pointerDown" | "pointerMove" | "pointerUp" | "pointerCancel", clientX = 0): void {
  const slider = screen.getByRole("slider");
  slider.getBoundingClientRect = () => ({ left: 0, top: 0, width: 100, height: 44 }) as DOMRect;
  fireEvent[type](slider, { pointerId: 1, button: 0, clientX, clientY: 22 });
}

test("reports don't move the slider during a drag, and its release sends one command", () => {
  const { rerender } = render(view(80));
  finger("pointerDown", 80);
  finger("pointerMove", 29);
  rerender(view(55));
  expect(shown()).toBe("亮度：29%");
  finger("pointerMove", 57);
  finger("pointerUp", 57);
  expect(publishWithResult.mock.calls.map((call) => call.slice(0, 4))).toEqual([
    ["gateway", "lamp", "write", { switch_ch1: true, diming: 57 }],
  ]);
  expect(shown()).toBe("亮度：57%");
  fireEvent.click(screen.getByText("关灯"));
  expect(publishWithResult.mock.lastCall![3], "not the reported value").toMatchObject({ diming: 57 });
  rerender(view(56));
  expect(shown()).toBe("亮度：56%");
});

test("a held arrow key dims continuously, and its release sends one command", () => {
  render(view(80));
  const slider = screen.getByRole("slider");
  for (let repeat = 0; repeat < 3; repeat++) fireEvent.keyDown(slider, { key: "ArrowLeft" });
  expect([shown(), publishWithResult.mock.calls.length]).toEqual(["亮度：77%", 0]);
  fireEvent.keyUp(slider, { key: "ArrowLeft" });
  fireEvent.blur(slider);
  expect(publishWithResult.mock.calls.map(([, , , command]) => command)).toEqual([{ switch_ch1: true, diming: 77 }]);
});

test("a rejected brightness is reset to the reported one, unless the user has dragged again", () => {
  render(view(80));
  finger("pointerDown", 30);
  finger("pointerUp", 30);
  finger("pointerDown", 40);
  const [first] = publishWithResult.mock.calls;
  act(() => first![5]("超时，请重试"));
  expect(shown()).toBe("亮度：40%");
  finger("pointerUp", 40);
  act(() => publishWithResult.mock.calls[1]![5]("超时，请重试"));
  expect(shown()).toBe("亮度：80%");
});

test("a canceled drag sends nothing, and later reports are shown", () => {
  const { rerender, unmount } = render(view(80));
  finger("pointerDown", 30);
  finger("pointerCancel");
  expect(shown()).toBe("亮度：80%");
  rerender(view(70));
  expect(shown()).toBe("亮度：70%");
  finger("pointerDown", 30);
  unmount();
  const next = render(view(60));
  next.rerender(view(50));
  expect(shown()).toBe("亮度：50%");
  expect(publishWithResult).not.toHaveBeenCalled();
});
