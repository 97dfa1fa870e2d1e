// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { DeviceRecord, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { pressBackKey } from "#app/navigation/backKey";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { answer, isTextShown, open, press, pressAndHold, toasts } from "#app/testing/page";
import { InfraredHeaterEditPage } from "./InfraredHeaterEditPage";
import { SocketWaterEditPage } from "./SocketWaterEditPage";

const cloud = vi.hoisted(() => ({ deviceLearn: vi.fn(), deviceLearnControl: vi.fn(), deviceMatchControl: vi.fn() }));
const devices = vi.hoisted(() => ({ getVirtualDeviceInfo: vi.fn() }));
vi.mock(import("#app/communication/requests/SocketHttpAddRemote"), () => cloud);
vi.mock(import("#app/communication/requests/DeviceRequests"), () => devices);

/** Returns the displayed state. */
const panel = () => {
  const isOn = screen.getByRole("button", { name: "开关" }).getAttribute("aria-pressed") === "true";
  return `${isOn ? "on" : "off"} ${screen.getByRole("definition").textContent}`;
};
const wheel = () => screen.getByRole("spinbutton").getAttribute("aria-valuetext");
const sent = (request: ReturnType<typeof vi.fn>) => request.mock.lastCall?.[0];
const confirm = () => void fireEvent.click(screen.getAllByRole("button", { name: "确定" }).at(-1)!);

const socket = (more: object = {}) =>
  open(SocketWaterEditPage, { deviceKey: "S", remoteId: 8, remoteName: "热水器", type: "60", ...more });
const sheet = () => {
  const data = { id: 9, vdeviceId: 8, masterDeviceKey: "M", controlType: 2 };
  return render(<InfraredHeaterEditPage {...({ data } as unknown as ControlViewProps<VdeviceRecord>)} />);
};

beforeEach(() => {
  vi.clearAllMocks();
  AppData.deviceMap.clear();
});

test.each([
  [undefined, 0.3, "on 60℃", "60℃"],
  [undefined, 0.256, "off 60℃", "60℃"],
  ['{"acPower":1,"acTemp":45}', 0.3, "off 45℃", "45℃"],
  ['{"acPower":"0","acTemp":"90"}', 0, "on 90℃", "75℃"],
  ["{", 0, "off 60℃", "60℃"],
])(
  "shows the water heater of a socket with the stored state %s and a current of %f A",
  (remoteStatus, current, state, degrees) => {
    const stateInfo = JSON.stringify({ function: { minuteFreezeData: [{ current }] } });
    AppData.deviceMap.set("S", { deviceKey: "S", stateInfo } as DeviceRecord);
    socket({ remoteStatus });
    expect([panel(), wheel()]).toEqual([state, degrees]);
  },
);

test("a state without a code must be taught, and is shown after it was sent", () => {
  const { stack } = socket({ remoteStatus: '{"acPower":0,"acTemp":74}' });
  fireEvent.keyDown(screen.getByRole("spinbutton"), { key: "ArrowUp" });
  press("确定");
  const key = { deviceKey: "S", id: 8, idType: 2, keyCode: 0, acStatus: { acPower: 0, acTemp: 75 } };
  expect(sent(cloud.deviceLearnControl)).toEqual({ ...key, categoryId: "2" });
  answer(cloud.deviceLearnControl, { code: "1" });
  expect(
    isTextShown("按键未学习。点击确定，发现插座灯亮起，将遥控器对准插座指示灯，按下遥控器想学习的按键进行学习"),
  ).toBe(true);
  confirm();
  expect(sent(cloud.deviceLearn)).toEqual(key);
  answer(cloud.deviceLearn);
  expect(panel()).toBe("on 74℃");
  press("确定");
  answer(cloud.deviceLearnControl, { code: 0 });
  expect(panel()).toBe("on 75℃");
  pressBackKey();
  expect(stack.routes()).toHaveLength(1);
});

test("while the water heater is off, only the power button works", () => {
  vi.useFakeTimers();
  sheet();
  answer(devices.getVirtualDeviceInfo, { status: "" });
  press("确定");
  pressAndHold(screen.getByRole("button", { name: "确定" }));
  expect([toasts, isTextShown("提示")]).toEqual([["请先点击开关按键", "请先点击开关按键"], false]);
  pressAndHold(screen.getByRole("button", { name: "开关" }));
  expect(isTextShown("点击确定，并将遥控器对准指示灯，按下想学习的按键重新学习")).toBe(true);
  expect(cloud.deviceLearnControl).not.toHaveBeenCalled();
  confirm();
  expect(sent(cloud.deviceLearn)).toMatchObject({ deviceKey: "M", id: 8, keyCode: 0, acStatus: { acPower: 0 } });
});

test("the view shows the stored state and sends back its other fields, and the wheel doesn't move", () => {
  sheet();
  answer(devices.getVirtualDeviceInfo, { status: '{"acPower":0,"acTemp":45,"acMode":1}' });
  expect([panel(), wheel()]).toEqual(["on 45℃", "60℃"]);
  press("确定");
  expect(sent(cloud.deviceLearnControl)).toMatchObject({ acStatus: { acPower: 0, acTemp: 60, acMode: 1 } });
  answer(cloud.deviceLearnControl, "网络请求失败");
  expect([panel(), toasts]).toEqual(["on 45℃", ["网络请求失败"]]);
});
