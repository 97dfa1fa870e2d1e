// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { PowerTimeControllerPage } from "./PowerTimeControllerPage";

const { publishWithResult } = vi.hoisted(() => ({ publishWithResult: vi.fn() }));
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult }));
afterEach(cleanup);

function show(state: Fields): void {
  const data = { deviceKey: "timer", gatewayDeviceKey: "gateway", stateInfo: JSON.stringify({ function: state }) };
  render(<PowerTimeControllerPage {...({ data } as unknown as ControlViewProps)} />);
}

test.each([
  [{}, []],
  [{ all_switch_on: false }, ["一键全关"]],
  [{ all_switch_delay_on: true }, ["延时全开"]],
  [{ all_switch_on: true, all_switch_delay_on: false }, []],
])("with state %j the highlighted buttons are %j", (state, lit) => {
  show(state);
  expect(screen.queryAllByRole("button", { pressed: true }).map(({ textContent }) => textContent)).toEqual(lit);
});

test("each button sends only its own field", () => {
  show({});
  for (const button of screen.getAllByRole("button")) fireEvent.click(button);
  expect(publishWithResult.mock.calls.map(([, , , command]) => command)).toEqual([
    { all_switch_on: true },
    { all_switch_on: false },
    { all_switch_delay_on: true },
    { all_switch_delay_on: false },
  ]);
});
