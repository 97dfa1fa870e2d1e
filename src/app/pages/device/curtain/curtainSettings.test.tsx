// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import type { ComponentType } from "react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { DeviceRecord, Fields } from "#app/base/records";
import { publishToConfigWithResult, publishWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { answer, toasts } from "#app/testing/page";
import { OpenCloseCurtainEdit } from "./OpenCloseCurtainEdit";
import { SpecialCurtain } from "./SpecialCurtain";

vi.mock(import("#app/communication/command/Mqtt"));

function open(View: ComponentType<never>, configuration: Fields = {}) {
  const device = { deviceKey: "d", gatewayDeviceKey: "g", stateInfo: JSON.stringify({ configuration }) };
  AppData.deviceMap.set("d", device);
  const [leave, changed] = [vi.fn(), vi.fn()];
  const Any = View as ComponentType<{ deviceData: DeviceRecord }>;
  render(
    <FakeEditPage leave={leave} changed={changed}>
      <Any deviceData={device} />
    </FakeEditPage>,
  );
  return { device: device as DeviceRecord, leave, changed };
}
const press = (name: string, index = 0) => fireEvent.click(screen.getAllByRole("button", { name })[index]!);
const sent = (request: typeof publishWithResult) => vi.mocked(request).mock.calls.map((call) => call[3]);

beforeEach(() => {
  vi.resetAllMocks();
  vi.useFakeTimers();
});
afterEach(() => {
  AppData.deviceMap.clear();
});

test("the travel time of a motor is measured from reply to reply", () => {
  const { changed } = open(SpecialCurtain, { curtain_down_total_time: 900 });
  press("开 始");
  vi.advanceTimersByTime(1000);
  press("开 始");
  answer(publishWithResult);
  vi.advanceTimersByTime(7000);
  press("停 止");
  answer(publishWithResult, "超时，请重试");
  expect(toasts).toEqual(["失败"]);
  vi.advanceTimersByTime(3000);
  press("停 止");
  vi.advanceTimersByTime(345);
  expect(changed).not.toHaveBeenCalled();
  answer(publishWithResult);
  expect(changed).toHaveBeenCalledOnce();
  expect(sent(publishWithResult).map((command) => command["curtain_operation"])).toEqual(["on", "stop", "stop"]);
  screen.getByText("1034 /单位:10ms");

  // Starting the other direction restarts the measurement, and the interrupted one stays at 0.
  press("开 始", 1);
  answer(publishWithResult);
  press("开 始");
  answer(publishWithResult);
  expect(screen.getAllByText("0 /单位:10ms")).toHaveLength(2);
  expect(screen.getAllByRole("button", { pressed: true })).toHaveLength(1);
});

test.each([
  [undefined, undefined, "请设置正确的上行时间"],
  [499, 500, "请设置正确的上行时间"],
  [18001, 500, "请设置正确的上行时间"],
  [18000, 499, "请设置正确的下行时间"],
  [500, 18001, "请设置正确的下行时间"],
  [500, 18000, undefined],
])("saving travel times of %s up and %s down shows the error %s", (up, down, refusal) => {
  const times = { curtain_up_total_time: up, curtain_down_total_time: down };
  const { leave } = open(SpecialCurtain, times);
  press("保存");
  expect(toasts).toEqual(refusal ? [refusal] : []);
  expect(sent(publishToConfigWithResult)).toEqual(refusal ? [] : [times]);
  if (refusal) return;
  answer(publishToConfigWithResult);
  expect(leave).toHaveBeenCalledOnce();
});

test.each([
  ["reverse", "default"],
  ["default", "reverse"],
  ["", "reverse"],
  [undefined, "reverse"],
])("a curtain with the direction '%s' is switched to '%s', and back", (reported, next) => {
  const { device } = open(OpenCloseCurtainEdit);
  expect(vi.mocked(publishToConfigWithResult).mock.lastCall!.slice(0, 4)).toEqual([
    ...["g", "d", "read"],
    { motor_run_direction: "" },
  ]);
  device.stateInfo = JSON.stringify({ configuration: { motor_run_direction: reported } });
  answer(publishToConfigWithResult);
  for (const failure of ["超时，请重试", undefined, undefined]) {
    press("切换窗帘运行方向");
    answer(publishToConfigWithResult, failure);
  }
  const back = next === "default" ? "reverse" : "default";
  expect(
    sent(publishToConfigWithResult)
      .slice(1)
      .map((command) => command["motor_run_direction"]),
  ).toEqual([next, next, back]);
  expect(toasts).toEqual(["切换窗帘运行方向失败，请重试", "切换窗帘运行方向成功", "切换窗帘运行方向成功"]);
});
