// @vitest-environment happy-dom
import { act, render } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { ScreenStack } from "#app/navigation/stack";
import { NetworkPromptView } from "./NetworkPromptView";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

function report(connected: boolean): void {
  AppData.mqttConnected = connected;
  act(() => emit("mqttConnectionChanged", connected));
}

test("shows a lost connection after 3 s, unless it is restored by then", () => {
  flags.__login__ = true;
  AppData.mqttConnected = undefined;
  const stack = new ScreenStack(() => undefined);
  const { container } = render(<NetworkPromptView navigator={stack} />);
  const wait = (time: number) => act(() => vi.advanceTimersByTime(time));

  report(false);
  wait(2000);
  report(true);
  wait(5000);
  expect(container.textContent).toBe("");

  report(false);
  wait(1500);
  report(false);
  wait(1499);
  expect(container.textContent).toBe("");
  wait(1);
  expect(container.textContent).toContain("当前网络不可用");
  session.isRefused = true;
  report(false);
  wait(3000);
  expect(container.textContent).toContain("服务器拒绝连接");

  act(() => container.querySelector("button")!.click());
  expect(stack.routes()).toMatchObject([{ name: "LocalControlGatewayList", isQuit: true }]);
});
