// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { addAttachInfo, addVdeviceAttachInfo } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { endSession } from "#app/model/session";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { answer, isSwitchOn, press, pressedButtons, toasts } from "#app/testing/page";
import { HeatControl } from "./HeatControl";

vi.mock(import("#app/communication/command/Mqtt"));
beforeEach(() => {
  vi.resetAllMocks();
  // Clears the pending commands of the previous test.
  endSession();
});

/** Returns the view of a controller's third zone. */
function zone(state: Fields, offlineState = false) {
  const deviceInfo = {
    deviceKey: "D",
    gatewayDeviceKey: "G",
    sn: "31711080001",
    stateInfo: JSON.stringify({ function: state }),
  };
  addAttachInfo(deviceInfo);
  const data: VdeviceRecord = { vdeviceId: 1, masterDeviceKey: "D", channel: 3, type: 24, deviceInfo, offlineState };
  addVdeviceAttachInfo(data);
  return <HeatControl {...({ data } as unknown as ControlViewProps<VdeviceRecord>)} />;
}
const TARGETS = { set_temp1: 20, set_temp2: 22, set_temp3: 12, set_temp4: 25, set_temp5: 25, set_temp6: 25 };
const STATE = { ...TARGETS, switch_ch3: true, cur_temp3: 10, low_temp_enable: false, low_temp: 8 };

const sent = () => vi.mocked(publishWithResult).mock.calls.map(([gateway, key, cmd, fn]) => [gateway, key, cmd, fn]);
const row = (label: string) => screen.getByText(label).closest(".row")!.textContent!.slice(label.length);

test("a zone shows and sets its own values, and requests the target temperatures once", () => {
  const { rerender } = render(zone(STATE));
  rerender(zone({ ...STATE, cur_temp3: 11 }));
  expect([pressedButtons(), row("当前温度"), row("设定温度")]).toEqual([["开机"], "11℃", "12℃"]);
  press("关机");
  press("开机");
  press(/^设定温度/);
  const field = screen.getByPlaceholderText("5 - 35℃");
  for (const value of ["36", "5"]) {
    fireEvent.change(field, { target: { value } });
    press("确定");
  }
  answer(publishWithResult);
  expect(toasts).toEqual(["请输入5-35范围内的整数", "设置温度成功"]);
  const keys = Object.keys(TARGETS).map((key) => [key, ""]);
  const writes = [{ switch_ch3: false }, { switch_ch3: true }, { set_temp3: 5 }];
  expect(sent()).toEqual([
    ["G", "D", "read", Object.fromEntries(keys)],
    ...writes.map((command) => ["G", "D", "write", command]),
  ]);
});

test("neither button of a zone is pressed once its controller is offline", () => {
  const { rerender } = render(zone(STATE));
  rerender(zone(STATE, true));
  expect(pressedButtons()).toEqual([]);
});

test("a zone shows defaults for temperatures that the controller hasn't reported", () => {
  const { rerender } = render(zone({ set_temp3: 0, low_temp: 25, low_temp_enable: true }));
  expect([pressedButtons(), row("设定温度"), row("保护温度")]).toEqual([["开机"], "20℃", "25℃"]);
  rerender(zone({ set_temp3: "", low_temp: 0 }));
  expect([row("设定温度"), row("保护温度")]).toEqual(["20℃", ""]);
});

const OUT = "请输入5-15范围内的整数";
const ABOVE = "输入的温度不得高于设定温度";

test.each<[state: Fields, hint: string, entries: [entry: string, outcome: string | number][]]>([
  [
    {},
    "5 - 12℃",
    [
      ["13", ABOVE],
      ["16", OUT],
      ["4", OUT],
      ["7.5", OUT],
      ["012", 12],
    ],
  ],
  [{ set_temp3: 15 }, "5 - 15℃", [["15", 15]]],
  [
    { set_temp3: 12.5 },
    "5 - 12.5℃",
    [
      ["13", ABOVE],
      ["12", 12],
    ],
  ],
  [{ set_temp3: 4 }, "5 - 15℃", []],
  [{ set_temp3: "" }, "5 - 15℃", []],
  [{ set_temp1: "" }, "5 - 10℃", []],
])("with state %j the dialog for the protection temperature shows the range %s", (state, hint, entries) => {
  render(zone({ ...STATE, ...state }));
  press(/^保护温度/);
  const field = screen.getByPlaceholderText(hint);
  for (const [entry, outcome] of entries) {
    fireEvent.change(field, { target: { value: entry } });
    press("确定");
    if (typeof outcome === "string") expect(toasts.pop()).toBe(outcome);
    else expect(sent()[1]![3]).toEqual({ low_temp: outcome });
  }
});

test("the frost protection changes immediately, stays until the next report, and is reset if the command fails", () => {
  const { rerender } = render(zone(STATE));
  const protect = (value: string) => {
    press(/^保护温度/);
    fireEvent.change(screen.getByRole("textbox"), { target: { value } });
    press("确定");
  };
  fireEvent.click(screen.getByRole("switch"));
  expect(isSwitchOn()).toBe(true);
  answer(publishWithResult, "超时，请重试");
  expect(isSwitchOn()).toBe(false);
  protect("9");
  expect(row("保护温度")).toBe("9℃");
  answer(publishWithResult, "超时，请重试");
  expect(row("保护温度")).toBe("8℃");

  fireEvent.click(screen.getByRole("switch"));
  answer(publishWithResult);
  protect("9");
  answer(publishWithResult);
  expect([isSwitchOn(), row("保护温度")]).toEqual([true, "9℃"]);
  rerender(zone({ ...STATE, low_temp_enable: true, low_temp: 10 }));
  expect([isSwitchOn(), row("保护温度")]).toEqual([true, "10℃"]);
  expect(toasts).toEqual(["超时，请重试", "超时，请重试", "成功", "设置低温保护温度成功"]);
});
