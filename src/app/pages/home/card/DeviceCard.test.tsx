// @vitest-environment happy-dom
import { act, render } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { changeDevice } from "#app/model/changeDevice";
import { changeState } from "#app/model/stateInfo";
import { nextPaint, press } from "#app/testing/page";
import type { CardHost } from "./cardTaps";
import { DeviceCard } from "./DeviceCard";

test.each([
  ["closes a door and doesn't open it again", { curtain: { motors: [] } }, [false, false]],
  ["switches a lamp off and on", {}, [false, true]],
])("a double tap on the icon %s", async (_, kind, orders) => {
  const onOff = vi.fn((_record: unknown, isOn: boolean, ok: () => void) => {
    changeDevice("d", (device) =>
      changeState(device, (state) => {
        state.function["isOn"] = isOn;
      }),
    );
    ok();
  });
  const attachInfo = { speech: { support: true, onOff }, onOffState: (state: Fields) => state["isOn"], ...kind };
  const stateInfo = JSON.stringify({ function: { isOn: true }, configuration: {} });
  AppData.deviceMap.set("d", {
    deviceKey: "d",
    alias: "door",
    stateInfo,
    attachInfo: attachInfo as never as AttachInfo,
  });
  render(<DeviceCard device="d:d" host={{ isHomeTab: false } as CardHost} width={100} />);
  for (const _tap of orders) {
    act(() => press(/^door 开关/));
    await nextPaint();
  }
  expect(onOff.mock.calls.map(([, isOn]) => isOn)).toEqual(orders);
});
