// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { updateDevice, updateSmartLockFunction } from "#app/communication/requests/DeviceRequests";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps, SettingsViewProps } from "#app/navigation/screenRegistries";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { fakeStorage } from "#app/testing/fakeStorage";
import { answer, isTextShown, open, press, toasts, type } from "#app/testing/page";
import { MessageDialogQueue } from "#app/widgets/dialogs/MessageDialogQueue";
import { SmartLock } from "./SmartLock";
import { SmartLockControlPage } from "./SmartLockControlPage";

vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/DeviceRequests"));
vi.mock(import("#app/communication/sync/InitDataAfterConnect"));
beforeEach(() => {
  vi.resetAllMocks();
  Object.assign(session, { loaded: true, outdated: false });
});

function addLock(state: Fields, pushes: Fields = {}): DeviceRecord {
  const stateInfo = JSON.stringify({ function: state, ...pushes });
  const lock = { deviceKey: "L", gatewayDeviceKey: "G", alias: "大门", stateInfo };
  AppData.deviceMap.set("L", lock);
  return lock;
}

const leave = vi.fn();
const changed = vi.fn();
const settings = (lock: DeviceRecord) => (
  <FakeEditPage leave={leave} changed={changed}>
    <SmartLock {...({ deviceData: lock } as SettingsViewProps & { deviceData: DeviceRecord })} />
  </FakeEditPage>
);
const [ALL, DISARMED] = ["设备推送总开关", "撤防推送"];
const pushes = () => screen.getAllByRole("switch").map((toggle) => toggle.getAttribute("aria-checked") === "true");

test.each<
  [stored: [boolean?, boolean?], name: string, asked: [boolean, boolean], kept: [boolean, boolean], told?: string]
>([
  [[], ALL, [false, false], [false, false]],
  [[false, false], ALL, [true, false], [true, false]],
  [[true, false], DISARMED, [true, true], [true, true]],
  [[false, false], DISARMED, [false, true], [false, false], "请先打开总开关"],
  [[false], DISARMED, [false, false], [false, false]],
])(
  "with the notification settings %j, %s changes immediately, and is reset if the request fails",
  ([all, disarmed], name, requested, saved, toast) => {
    const initial = [all ?? true, disarmed ?? true];
    render(settings(addLock({}, { push_main_switch: all, push_defence_disable_switch: disarmed })));
    const flip = () => fireEvent.click(screen.getByRole("switch", { name }));
    expect(pushes()).toEqual(initial);
    flip();
    expect(pushes()).toEqual(requested);
    answer(updateDevice, "发生错误");
    expect([pushes(), toasts]).toEqual([initial, ["失败"]]);
    flip();
    answer(updateDevice);
    expect([pushes(), toasts.slice(1)]).toEqual([saved, toast ? [toast] : []]);
    expect(vi.mocked(updateDevice).mock.lastCall![0]).toEqual({
      deviceKey: "L",
      push_main_switch: saved[0],
      push_defence_enable_switch: true,
      push_defence_disable_switch: saved[1],
    });
  },
);

const [dad, mum, third] = [
  { user_no: "1", user_no_alias: "爸爸", since: 7 },
  { user_no: 2, user_no_alias: "妈妈" },
  { user_no: 3 },
];
const names = () => screen.getAllByRole<HTMLInputElement>("textbox").map(({ value }) => value);
const sentUsers = () => vi.mocked(updateSmartLockFunction).mock.lastCall!.slice(0, 2);

test("names can be typed while the lock reports, and are saved with all other fields of its users", () => {
  const { rerender } = render(settings(addLock({ user_no_list: [dad, mum, third] })));
  expect(names()).toEqual(["爸爸", "妈妈", "3"]);
  expect(changed).not.toHaveBeenCalled();
  type("1", "爷爷");
  expect(changed).toHaveBeenCalledOnce();
  type("2", "");
  // Another phone has named the third user and has no second one. A new user has opened the door.
  rerender(settings(addLock({ user_no_list: [dad, { ...third, user_no_alias: "奶奶" }, { user_no: 4 }] })));
  expect(names()).toEqual(["爷爷", "", "奶奶", "4"]);
  press("保存");
  const users = [
    { ...dad, user_no_alias: "爷爷" },
    { ...mum, user_no_alias: "" },
    { ...third, user_no_alias: "奶奶" },
    { user_no: 4 },
  ];
  expect(sentUsers()).toEqual(["L", users]);
  answer(updateSmartLockFunction, "发生错误");
  expect([toasts, names()[0], leave.mock.calls]).toEqual([["保存失败"], "爷爷", []]);
  press("保存");
  answer(updateSmartLockFunction);
  expect([toasts.length, leave.mock.calls.length]).toEqual([1, 1]);
  expect(stateOf(AppData.deviceMap.get("L")!).function["user_no_list"]).toEqual(users);
});

test("users of a stale home are loaded again before they are saved", () => {
  session.outdated = true;
  render(settings(addLock({ user_no_list: [dad, third] })));
  type("1", "爷爷");
  press("保存");
  expect(updateSmartLockFunction).not.toHaveBeenCalled();
  const [load] = vi.mocked(InitDataAfterConnect).mock.lastCall!;
  // Another phone has named the third user in the meantime, and a new user was paired.
  addLock({ user_no_list: [dad, { ...third, user_no_alias: "奶奶" }, { user_no: 4 }] });
  act(() => load({}));
  const users = [{ ...dad, user_no_alias: "爷爷" }, { ...third, user_no_alias: "奶奶" }, { user_no: 4 }];
  expect(sentUsers()).toEqual(["L", users]);
});

test.each([true, false])("names of users and notifications can only be changed with a cloud login: %j", (isCloud) => {
  flags.__login__ = isCloud;
  render(settings(addLock({ user_no_list: [dad] })));
  for (const input of [screen.getByRole("textbox"), screen.getByRole("switch", { name: ALL })])
    expect(input.closest("[inert]") === null).toBe(isCloud);
});

test("a lock without users saves none, and its steps are marked as it reports them", () => {
  const { rerender, container } = render(settings(addLock({ lock_addr: "" })));
  const ticked = () => container.querySelectorAll(".mark.sel").length;
  expect(ticked()).toBe(0);
  rerender(settings(addLock({ lock_addr: "A1", user_no: 0 })));
  expect(ticked()).toBe(2);
  press(/获取无线模块地址/);
  expect(isTextShown("长按模块的复位按钮直至红绿灯同时亮起")).toBe(true);
  press("确定");
  press("保存");
  expect(sentUsers()).toEqual(["L", []]);
});

const commands = () => vi.mocked(publishWithResult).mock.calls.map((call) => call.slice(0, 4));
const openLock = (state: Fields) => open(SmartLockControlPage, { data: addLock(state) } as Partial<ControlViewProps>);
const enter = (password: string, key = "开") => {
  press(key);
  fireEvent.change(screen.getByLabelText("请输入该账户的密码", { selector: "input" }), { target: { value: password } });
  press("确定");
};

test.each([
  ["secret", "secret", true],
  ["secret", "Secret", false],
])("with the password %j the input %j unlocks the door: %j", (password, typed, opens) => {
  AppData.password = password;
  openLock({ lock_addr: "A1" });
  enter(typed);
  expect(commands()).toEqual(opens ? [["G", "L", "write", { unlocking: true, lock_addr: "A1" }]] : []);
  expect(toasts).toEqual(opens ? [] : ["密码错误"]);
});

test.each([
  ["by code", ""],
  ["to a gateway", undefined],
])("after a login %s, a tap on the lock shows an error and no password prompt", (_, password) => {
  AppData.password = password;
  openLock({ lock_addr: "A1" });
  press("开");
  expect([screen.queryByRole("textbox"), screen.queryByLabelText("请输入该账户的密码")]).toEqual([null, null]);
  expect([commands(), toasts]).toEqual([[], ["请用账号密码登录后再开锁"]]);
});

test("if no password is required, a tap unlocks the door and shows the result, also of a late success", () => {
  fakeStorage.set("unlocking_need_password", "false");
  openLock({ lock_addr: "A1" });
  render(<MessageDialogQueue />);
  const callHandler = (which: number) =>
    act(() => (vi.mocked(publishWithResult).mock.lastCall!.slice(4)[which] as () => void)());
  press("开");
  callHandler(0);
  press("开");
  callHandler(1);
  expect([toasts, screen.queryByRole("alertdialog")]).toEqual([["开锁成功", "开锁失败"], null]);
  callHandler(3);
  expect(screen.getByRole("alertdialog").querySelector("p")!.textContent).toBe("大门\n\n开锁成功");
});

test("the door can also be unlocked on the settings page of its lock", () => {
  AppData.password = "secret";
  render(settings(addLock({ lock_addr: "A1" })));
  enter("secret", "开锁");
  expect(commands()).toEqual([["G", "L", "write", { unlocking: true, lock_addr: "A1" }]]);
});

test("a lock without an address can't be opened", () => {
  fakeStorage.set("unlocking_need_password", "false");
  openLock({});
  press("开");
  expect([commands(), toasts]).toEqual([[], ["未配置信息"]]);
});
