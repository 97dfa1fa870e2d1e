// @vitest-environment happy-dom
import { fireEvent, render, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { DeviceRecord, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { advanceTimers, answer, answerDialog, isTextShown, open, press, pressAndHold, toasts } from "#app/testing/page";
import { INITIAL_AIR_STATUS } from "./airStatus";
import { InfraredAirEditPage, InfraredAirView } from "./InfraredAirEditPage";
import { CustomEditPage, SocketAirEditPage } from "./SocketAirEditPage";
import { SocketAirMatchPage } from "./SocketAirMatchPage";

const cloud = vi.hoisted(() => ({
  deviceLearn: vi.fn(),
  deviceLearnControl: vi.fn(),
  deviceMatchControl: vi.fn(),
  infraredMatch: vi.fn(),
}));
const devices = vi.hoisted(() => ({
  addInfraredVirtualDevice: vi.fn(),
  getVirtualDeviceInfo: vi.fn(),
  updateInfraredVirtualDevice: vi.fn(),
}));
vi.mock(import("#app/communication/requests/SocketHttpAddRemote"), () => cloud);
vi.mock(import("#app/communication/requests/DeviceRequests"), () => devices);

const ON = { ...INITIAL_AIR_STATUS, acPower: 0 };
const SOCKET = { deviceKey: "S", remoteId: 8, remoteName: "空调" };
const REMOTE = { id: 8, vdeviceId: 8, masterDeviceKey: "M", alias: "卧室空调", type: 61, channel: 1 };

/** Returns the displayed values: mode, speed and swing if they have a label, and the temperature. */
const panel = () =>
  screen
    .getAllByRole("definition")
    .map(({ textContent }) => textContent)
    .join(" ");
const isOn = () => screen.getByRole("button", { name: "开关" }).getAttribute("aria-pressed") === "true";
const lastBody = (request: (...args: never[]) => void) => vi.mocked(request).mock.lastCall?.[0];
const choose = (key: string, choice: string) => {
  press(key);
  press(choice);
};

beforeEach(() => {
  vi.clearAllMocks();
  AppData.deviceMap.clear();
});

test("the remote of a socket with a code set shows a change only after the cloud has confirmed it", () => {
  const remoteStatus = JSON.stringify({ acPower: 1, acMode: 2, acTemp: -1, acWindSpeed: 0, acWindDir: 1 });
  open(SocketAirEditPage, { ...SOCKET, type: "1", remoteStatus });
  expect(panel()).toBe("固定风 N/A");
  choose("风向", "摆风");
  expect(toasts).toEqual(["请先点击开关按键"]);
  expect(cloud.deviceMatchControl).not.toHaveBeenCalled();
  press("开关");
  answer(cloud.deviceMatchControl, "网络请求失败");
  expect(isOn()).toBe(false);
  press("开关");
  answer(cloud.deviceMatchControl);
  expect(isOn()).toBe(true);
  choose("风向", "摆风");
  const state = { acPower: 0, acMode: 2, acTemp: -1, acWindSpeed: 0, acWindDir: 0 };
  const id = { deviceKey: "S", id: 8, idType: 2 };
  expect(lastBody(cloud.deviceMatchControl)).toEqual({ ...id, acStatus: state, keyCode: 10, changeWindDir: 1 });
});

test("a long press teaches a button of a learned remote, and does nothing for a remote with a code set", () => {
  vi.useFakeTimers();
  AppData.deviceMap.set("S", { stateInfo: '{"function":{"minuteFreezeData":[{"current":0.3}]}}' } as DeviceRecord);
  const { unmount } = open(SocketAirEditPage, { ...SOCKET, type: "1" });
  pressAndHold(screen.getByRole("button", { name: "除湿" }));
  expect(isTextShown("提示")).toBe(false);
  unmount();
  open(CustomEditPage, { ...SOCKET, type: "61" });
  press("风速");
  pressAndHold(screen.getByRole("button", { name: "强风" }));
  // The bottom sheet has closed during the press.
  fireEvent.pointerUp(document.body);
  advanceTimers(200);
  expect(isTextShown("点击确定，并将遥控器对准插座指示灯，按下想学习的按键重新学习")).toBe(true);
  fireEvent.click(screen.getAllByRole("button", { name: "确定" }).at(-1)!);
  const acStatus = { ...ON, acWindSpeed: 3 };
  expect(lastBody(cloud.deviceLearn)).toEqual({ deviceKey: "S", id: 8, keyCode: 0, acStatus });
  answer(cloud.deviceLearn);
  expect(panel()).toBe("制冷 弱风 摆风 20℃");
});

test("a learned remote sends no temperature for ventilation, and a state without a code must be taught", () => {
  open(InfraredAirEditPage, { data: { ...REMOTE, controlType: "2" }, showType: "learn" });
  answer(devices.getVirtualDeviceInfo, { status: JSON.stringify({ ...ON, acMode: 1, acTemp: 10 }) });
  expect(panel()).toBe("制热 弱风 摆风 26℃");
  press("新风");
  const { acTemp: _, ...fan } = { ...ON, acMode: 3 };
  const body = { deviceKey: "M", id: 8, idType: 2, keyCode: 0, acStatus: fan };
  expect(lastBody(cloud.deviceLearnControl)).toEqual(body);
  answer(cloud.deviceLearnControl, { code: "1" });
  expect(isTextShown("按键未学习。点击确定，将遥控器对指示灯，按下遥控器想学习的按键进行学习")).toBe(true);
  fireEvent.click(screen.getAllByRole("button", { name: "确定" }).at(-1)!);
  expect(lastBody(cloud.deviceLearn)).toEqual(body);
  answer(cloud.deviceLearn);
  expect(panel()).toBe("制热 弱风 摆风 26℃");
  press("新风");
  answer(cloud.deviceLearnControl, { code: 0 });
  expect(panel()).toBe("新风 弱风 摆风 26℃");
  // The wheels have kept their position.
  press("确定");
  expect(lastBody(cloud.deviceLearnControl)).toMatchObject({ acStatus: { acMode: 0, acTemp: 4 } });
});

const sheet = (data: object, more: object = {}) => (
  <InfraredAirView {...({ data, ...more } as unknown as ControlViewProps<VdeviceRecord>)} />
);

test("the control view of a remote without codes opens the list of brands once", () => {
  const [cancelCallback, push] = [vi.fn(), vi.fn()];
  const more = { cancelCallback, navigator: { push } };
  const { rerender } = render(sheet({ ...REMOTE, controlType: "0" }, more));
  rerender(sheet({ ...REMOTE, controlType: 0 }, more));
  expect(cancelCallback).toHaveBeenCalledOnce();
  expect(push.mock.calls).toEqual([[expect.objectContaining({ name: "SocketChooseBrandPage" })]]);
  expect(push.mock.lastCall![0].params).toMatchObject({ rowData: { id: 8 }, rowType: "1" });
  expect(devices.getVirtualDeviceInfo).not.toHaveBeenCalled();
});

test("the control view of a remote with a code set works without its stored state", () => {
  render(sheet({ ...REMOTE, controlType: 1 }));
  answer(devices.getVirtualDeviceInfo, "网络请求失败");
  expect(toasts).toEqual([]);
  press("开关");
  const acStatus = { ...INITIAL_AIR_STATUS, acPower: 0 };
  const body = { deviceKey: "M", id: 8, idType: 2, keyCode: 1, acStatus, changeWindDir: 0 };
  expect(lastBody(cloud.deviceMatchControl)).toEqual(body);
});

const trial = (rowData: object) =>
  open(SocketAirMatchPage, { rowData, rowType: "1", irextList: [{ id: "11" }, { id: "12" }] });

test("another code set starts with the initial state, and the current one can be saved", () => {
  const { top } = trial({ ...REMOTE, controlType: 0 });
  press("开关");
  expect(lastBody(cloud.infraredMatch)).toMatchObject({ deviceKey: "M", id: "11", keyCode: 0 });
  answer(cloud.infraredMatch);
  expect(isOn()).toBe(true);
  press("换一个1/2");
  expect(isOn()).toBe(false);
  press("能匹配");
  const matched = { id: 8, controlType: 1, category: "1", remoteIndexId: 12 };
  expect(lastBody(devices.updateInfraredVirtualDevice)).toMatchObject({ vdeviceList: [matched] });
  answer(devices.updateInfraredVirtualDevice);
  expect(top().name).toBe("below");
});

test("if no code set works, the remote of an IR blaster is taught instead", () => {
  const { top } = trial({ ...REMOTE, controlType: 0 });
  press("换一个1/2");
  expect(isTextShown("去学习")).toBe(false);
  press("换一个2/2");
  press("去学习");
  answerDialog("确定");
  answer(devices.updateInfraredVirtualDevice);
  expect(top()).toMatchObject({ name: "InfraredAirEditPage", params: { data: { id: 8, controlType: 2 } } });
});

test.each([
  ["能匹配", { controlType: 1, remoteIndexId: 11 }, "1"],
  ["去学习", { controlType: 2, remoteIndexId: null }, "2"],
])("a socket gets a remote with the button %s", (word, expected, type) => {
  const { top } = trial({ deviceKey: "S", roomId: 3 });
  // Teaching is offered after all code sets were tried.
  press("换一个1/2");
  press("换一个2/2");
  press(word);
  fireEvent.change(screen.getByPlaceholderText("请输入名称"), { target: { value: "空调" } });
  fireEvent.click(within(screen.getByRole("alertdialog")).getByText("确定"));
  const remote = {
    alias: "空调",
    channel: 1,
    roomId: 3,
    type: "61",
    commonFlag: 1,
    masterDeviceKey: "S",
    category: "1",
  };
  expect(lastBody(devices.addInfraredVirtualDevice)).toEqual({ ...remote, ...expected });
  answer(devices.addInfraredVirtualDevice, { id: 9 });
  const params = { deviceKey: "S", remoteId: 9, remoteName: "空调", type };
  expect(top()).toMatchObject({ component: "SocketAirEditPage", params });
});

test("nothing is sent while only the cached home is loaded, because it doesn't contain how the remote is controlled", () => {
  open(InfraredAirView, { data: REMOTE });
  press("开关");
  expect(toasts).toEqual(["数据加载中"]);
  expect(cloud.deviceLearnControl).not.toHaveBeenCalled();
});
