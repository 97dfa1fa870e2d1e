// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { creatObjForDevice } from "#app/automation/editorItem";
import type { KeySceneInputs } from "#app/automation/openKeyScene";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "#app/catalogue/deviceTypes";
import {
  devicesForScreen,
  findScreenDevice,
  freeScreenId,
  lcdGeneration,
  screensOf,
} from "#app/catalogue/panels/lcdPanel";
import { publishWithResult } from "#app/communication/command/Mqtt";
import {
  configurationLCDInfoFunction,
  EditLCDScreen,
  LoadLCDInfo,
} from "#app/communication/requests/DeviceOperationRequest";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { changeState } from "#app/model/stateInfo";
import { ChoiceDeviceView } from "#app/pages/device/choice/ChoiceDeviceView";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import {
  advanceTimers,
  answer,
  asksToSave,
  isTextShown,
  nextPaint,
  open,
  press,
  pressAndHold,
  toasts,
  type,
} from "#app/testing/page";
import { LCDButtonEditPage } from "./LCDButtonEditPage";
import { LCDPage } from "./LCDPage";
import { LCDSendMessageView } from "./LCDSendMessageView";
import { SpecialScreenConfigDev } from "./SpecialScreenConfigDev";

vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/DeviceOperationRequest"));

const keys = (screen_id: number, total: number, ...buttonList: Fields[]) => ({
  screen_id,
  screen_type: 0,
  screen_button_total: total,
  screen_name: `s${screen_id}`,
  buttonList,
});
const NEW = "LNPX-CTP-20180828";

function panelWith(screenList: Fields[], extra: Fields = {}, record: Partial<DeviceRecord> = {}): DeviceRecord {
  const stateInfo = JSON.stringify({ configuration: { screenList, ...extra } });
  const panel: DeviceRecord = { deviceKey: "p", deviceType: "lcd", gatewayDeviceKey: "g", stateInfo, ...record };
  AppData.deviceMap.set("p", panel);
  return panel;
}
function addDevice(deviceKey: string, kind: string, gatewayDeviceKey = "g"): void {
  const attachInfo = [deviceTypeObjMap.get(kind)!].flat()[0]!;
  AppData.deviceMap.set(deviceKey, {
    deviceKey,
    deviceType: kind,
    alias: deviceKey,
    gatewayDeviceKey,
    attachInfo,
  } as DeviceRecord);
}

beforeEach(() => {
  logInToEmptyHome();
  vi.clearAllMocks();
  vi.useFakeTimers();
});

const wave = (side: string, screen_id: number, button_id: number, enable = true) => ({
  [`gesture_${side}_screen_id`]: screen_id,
  [`gesture_${side}_button_id`]: button_id,
  [`gesture_${side}_enable`]: enable,
});
const sent = (request: typeof EditLCDScreen | typeof configurationLCDInfoFunction) =>
  vi.mocked(request).mock.lastCall?.[0].configuration;

test.each([
  [undefined, "old"],
  [null, "old"],
  ["LNPX-CTP-20180827", "old"],
  [NEW, "new"],
  ["P-DT-CTP-A LNPX-CTP-20200101", "old"],
  ["LNPX-CTP-beta0001", "new"],
  ["XY-20200101", "old"],
])("firmware %s belongs to the %s generation", (swVersion, generation) => {
  expect(lcdGeneration({ swVersion } as DeviceRecord)).toBe(generation);
});

test("a new screen gets the lowest free id", () => {
  const next = (...ids: number[]) => freeScreenId(panelWith(ids.map((id) => keys(id, 1))));
  expect([next(1, 2, 4), next(2, 3, 4, 5, 6)]).toEqual([3, 1]);
});

test("screens show the names of their buttons, and can be added and deleted", () => {
  const lost = { screen_id: 3, screen_type: 6, screen_name: "lost" };
  const deviceData = panelWith([keys(1, 3, { button_id: 1, button_name: "灯" }), keys(2, 1), lost], wave("left", 1, 1));
  open(LCDPage, { deviceData });
  answer(LoadLCDInfo);
  expect([...document.querySelectorAll(".lcd")].map((plate) => plate.textContent)).toEqual([
    "灯离家走廊灯",
    "回家",
    "",
  ]);
  expect(document.querySelectorAll(".wave.left")).toHaveLength(1);

  press("添加屏幕");
  press("二按键");
  advanceTimers(499);
  expect(LoadLCDInfo).toHaveBeenCalledTimes(1);
  advanceTimers(1);
  answer(LoadLCDInfo);
  expect(sent(EditLCDScreen)).toEqual({
    screen_action: 0,
    screen_button_total: 2,
    screen_deviceKey: "",
    screen_id: 4,
    screen_name: "二按键",
    screen_type: 0,
  });
  answer(EditLCDScreen);
  expect([toasts, vi.mocked(LoadLCDInfo).mock.calls.length]).toEqual([["屏幕添加成功"], 3]);
  answer(LoadLCDInfo, "no");

  pressAndHold(screen.getByRole("button", { name: "灯" }));
  expect(isTextShown("确认删除屏幕：s1")).toBe(true);
  press("确定");
  send();
  expect(sent(EditLCDScreen)).toMatchObject({ screen_action: 1, screen_id: 1, screen_button_total: 3, screen_type: 0 });
  answer(EditLCDScreen, "no");
  expect(toasts).toEqual(["屏幕添加成功", "屏幕删除失败"]);
  expect(LoadLCDInfo, "perhaps only the reply was lost").toHaveBeenCalledTimes(5);
});

test("a new screen gets an id that is still free, and isn't deleted instead of the screen that had its id", () => {
  open(LCDPage, { deviceData: panelWith([keys(1, 1), keys(2, 2)]) });
  press("添加屏幕");
  press("三按键");
  const changed = [keys(1, 1), keys(2, 4), keys(3, 1)];
  panelWith(changed);
  send();
  expect(sent(EditLCDScreen)).toMatchObject({ screen_action: 0, screen_id: 4 });
  vi.clearAllMocks();
  pressAndHold(screen.getByRole("button", { name: "离家" }));
  press("确定");
  send();
  expect([toasts, vi.mocked(EditLCDScreen).mock.calls]).toEqual([["该屏幕已被删除"], []]);
});

test("there can be six screens, the last one can't be deleted, and with a gateway login nothing can be changed", () => {
  const six = open(LCDPage, { deviceData: panelWith([1, 2, 3, 4, 5, 6].map((id) => keys(id, 1))) });
  expect(screen.queryByRole("button", { name: "添加屏幕" })).toBeNull();
  six.unmount();
  const one = open(LCDPage, { deviceData: panelWith([keys(1, 1)]) });
  pressAndHold(screen.getByRole("button", { name: "回家" }));
  expect([toasts, isTextShown("删除屏幕")]).toEqual([["只剩一个屏幕了，不能再删了"], false]);
  one.unmount();
  flags.__login__ = false;
  vi.clearAllMocks();
  open(LCDPage, { deviceData: panelWith([keys(1, 1), keys(2, 2)]) });
  pressAndHold(screen.getAllByRole("button", { name: "回家" })[0]!);
  expect([
    isTextShown("删除屏幕"),
    isTextShown("长按删除屏幕"),
    screen.queryByRole("button", { name: "添加屏幕" }),
  ]).toEqual([false, false, null]);
  expect(LoadLCDInfo).not.toHaveBeenCalled();
});

/** Waits until the change is sent, which first loads what other phones have changed. */
const send = () => {
  advanceTimers(1000);
  answer(LoadLCDInfo);
};

/** Opens the second button of the first screen. */
const openKey = (panel: DeviceRecord) => open(LCDButtonEditPage, { panel, screen: screensOf(panel)[0], keyId: 2 });
const scene = { button_id: 2, button_name: "影院", button_mode: 1, icon_name: "map9.bmp", button_ctrls: [{ type: 0 }] };

test.each([true, false])("a button can only be renamed with a cloud login: %j", (isCloud) => {
  flags.__login__ = isCloud;
  openKey(panelWith([keys(1, 2, scene)]));
  expect(screen.getByRole("button", { name: /^名字/ }).closest("[inert]") === null).toBe(isCloud);
});

const rename = (value: string) => fireEvent.change(screen.getByRole("textbox"), { target: { value } });

test("the name of a button has three Chinese characters at most, renaming keeps its function, and the reply updates the page", async () => {
  const panel = panelWith([keys(1, 2, scene)]);
  openKey(panel);
  press(/^名字/);
  rename("四个汉字");
  press("确定");
  expect(toasts.at(-1)).toContain("最大长度为");
  rename("三个字");
  press("确定");
  advanceTimers(999);
  expect(LoadLCDInfo).not.toHaveBeenCalled();
  advanceTimers(1);
  // Another phone has changed its function since.
  const { icon_name: _icon, ...kept } = { ...scene, button_mode: 0, button_ctrls: [{ type: 1 }] };
  changeState(panel, ({ configuration }) => {
    configuration["screenList"] = [keys(1, 2, kept)];
  });
  answer(LoadLCDInfo);
  expect(sent(configurationLCDInfoFunction)).toEqual({ ...kept, button_name: "三个字", button_screen_id: 1 });
  expect(isTextShown("影院")).toBe(true);
  vi.useRealTimers();
  changeState(panel, ({ configuration }) => {
    configuration["screenList"] = [keys(1, 2, { ...scene, button_name: "三个字" })];
  });
  act(() => notifyRecordChanged("d:p"));
  answer(configurationLCDInfoFunction);
  await nextPaint();
  expect([isTextShown("三个字"), toasts.at(-1)]).toEqual([true, "更改成功"]);
});

test("the request for a button that was never changed contains no actions", () => {
  openKey(panelWith([keys(1, 2)]));
  press(/^名字/);
  rename("Lights");
  press("确定");
  send();
  expect(sent(configurationLCDInfoFunction)).toEqual({
    button_id: 2,
    button_mode: 0,
    button_name: "Lights",
    button_screen_id: 1,
  });
});

test("a name that another phone has given to a button is only replaced by a second save", () => {
  openKey(panelWith([keys(1, 2, scene)]));
  press(/^名字/);
  rename("Lights");
  panelWith([keys(1, 2, { ...scene, button_name: "客厅", icon_name: "map3.bmp" })]);
  press("确定");
  send();
  expect([toasts, vi.mocked(configurationLCDInfoFunction).mock.calls]).toEqual([
    ["已在其他手机上修改，再次保存将覆盖"],
    [],
  ]);
  press("确定");
  send();
  expect(sent(configurationLCDInfoFunction)).toMatchObject({ button_name: "Lights" });
});

test("a button isn't renamed on another screen that got the id of its screen", () => {
  openKey(panelWith([keys(1, 2)]));
  press(/^名字/);
  rename("Lights");
  press("确定");
  panelWith([keys(1, 4)]);
  send();
  expect([toasts, vi.mocked(configurationLCDInfoFunction).mock.calls]).toEqual([["该屏幕已被删除"], []]);
});

const RIGHT = "从左至右挥手触发";
const LEFT = "从右至左挥手触发";
test.each<[what: string, before: Fields, taps: string[], command: Fields | undefined, elsewhere?: Fields]>([
  [
    "removes both",
    { ...wave("left", 1, 2), ...wave("right", 1, 2) },
    [RIGHT, LEFT],
    { ...wave("left", 1, 2, false), ...wave("right", 1, 2, false) },
  ],
  ["adds one, and omits that of another button", wave("left", 1, 1), [RIGHT], wave("right", 1, 2)],
  ["takes one from another button", wave("left", 2, 2), [LEFT], wave("left", 1, 2)],
  ["sends nothing without a change", wave("left", 1, 1), [], undefined],
  [
    "leaves one to the button that another phone has given it to",
    wave("right", 1, 2),
    [LEFT],
    wave("left", 1, 2),
    wave("right", 1, 1),
  ],
  ["doesn't remove one from another button", wave("right", 1, 2), [RIGHT], undefined, wave("right", 1, 1)],
])("hand waves for a button: %s", (_, before, taps, command, elsewhere = before) => {
  openKey(panelWith([keys(1, 2), keys(2, 2)], before));
  press(/^手势/);
  for (const tap of taps) press(tap);
  press("确定");
  panelWith([keys(1, 2), keys(2, 2)], elsewhere);
  if (taps.length > 0) send();
  expect(sent(configurationLCDInfoFunction)).toEqual(command);
});

test.each([
  [undefined, 21],
  [NEW, 27],
])("firmware %s offers %i icons, and nothing is sent if none is selected", (swVersion, count) => {
  openKey(panelWith([keys(1, 2)], {}, { swVersion } as Partial<DeviceRecord>));
  press(/^图标/);
  expect(screen.getAllByRole("button", { name: /^图标 \d/ })).toHaveLength(count);
  press("确定");
  expect(toasts).toEqual(["未发生变化"]);
  press("图标 6");
  press("确定");
  send();
  expect(sent(configurationLCDInfoFunction)).toEqual({ icon_button_id: 2, icon_name: "map5.bmp", icon_screen_id: 1 });
});

test("a button switches one lamp, and the page for selecting it stays open until it is saved", () => {
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  for (const key of ["a", "b"]) {
    addDevice(key, "gradualDimmingLamp");
    Object.assign(AppData.deviceMap.get(key)!, { roomId: 1, attachInfo: { isSupportSingleLamp: true } });
  }
  const bound = { button_id: 2, button_mode: 0, button_ctrls: [{ type: 0, deviceKey: "a", ch: 1, switch_ch1: true }] };
  const { stack, top } = openKey(panelWith([keys(1, 2, bound)]));
  press(/^开关设置/);
  const { params } = top();
  const chooser = open(ChoiceDeviceView, params);
  expect(screen.getByRole("button", { name: "a" }).getAttribute("aria-pressed")).toBe("true");
  press("b");
  press("完成");
  send();
  expect(sent(configurationLCDInfoFunction)).toEqual({
    icon_name: "map18.bmp",
    button_id: 2,
    button_name: "离家",
    button_screen_id: 1,
    button_mode: 0,
    button_ctrls: [{ type: 0, deviceKey: "b", ch: 1, switch_ch1: true }],
  });
  answer(configurationLCDInfoFunction, "网络请求失败");
  expect([chooser.top().name, toasts.at(-1)]).toEqual(["page", "网络请求失败"]);
  expect(LoadLCDInfo, "perhaps only the reply was lost").toHaveBeenCalledTimes(2);
  press("完成");
  send();
  answer(configurationLCDInfoFunction);
  expect([chooser.top().name, toasts.at(-1), stack.routes().length]).toEqual(["below", "更改成功", 3]);
});

test("a button runs a scene, which is stored in the panel's format", () => {
  addDevice("a", "gradualDimmingLamp");
  const { top } = openKey(panelWith([keys(1, 2, { ...scene, button_ctrls: [{ type: 0, deviceKey: "gone", ch: 1 }] })]));
  press("情景模式");
  const { read, save } = top().params as unknown as KeySceneInputs;
  expect(read()).toEqual([]);
  const done = vi.fn();
  const item = creatObjForDevice(AppData.deviceMap.get("a")!, { type: 0, switch_ch1: true });
  act(() => save([item], done, vi.fn()));
  send();
  expect(sent(configurationLCDInfoFunction)).toEqual({
    icon_name: "map9.bmp",
    button_id: 2,
    button_name: "影院",
    button_screen_id: 1,
    button_mode: 1,
    button_ctrls: [{ deviceKey: "a", type: 0, ch: 1, switch_ch1: true }],
  });
  answer(configurationLCDInfoFunction);
  expect([done.mock.calls.length, toasts]).toEqual([1, ["更改成功"]]);
});

test("a scene that another phone has given to a button is only replaced by a second save", () => {
  addDevice("a", "gradualDimmingLamp");
  const { top } = openKey(panelWith([keys(1, 2)]));
  press("情景模式");
  const { save } = top().params as unknown as KeySceneInputs;
  const item = creatObjForDevice(AppData.deviceMap.get("a")!, { type: 0, switch_ch1: true });
  const saveScene = () => {
    act(() => save([item], vi.fn(), vi.fn()));
    send();
    return sent(configurationLCDInfoFunction);
  };
  panelWith([keys(1, 2, scene)]);
  expect([saveScene(), toasts]).toEqual([undefined, ["已在其他手机上修改，再次保存将覆盖"]]);
  expect(saveScene()).toMatchObject({ button_name: "影院", button_ctrls: [{ deviceKey: "a" }] });
});

test("a screen offers the devices of its type that are on the panel's gateway and that the panel's generation supports", () => {
  for (const kind of ["doubleTrackCurtian", "singleTrackCurtain", "colorLamp"]) addDevice(kind, kind);
  addDevice("far", "colorLamp", "other");
  const offered = (type: number, record = {}) =>
    devicesForScreen(panelWith([], {}, record), type).map((device) => device.alias);
  const swVersion = NEW;
  expect([offered(1), offered(3), offered(3, { swVersion }), offered(5, { swVersion })]).toEqual([
    ["colorLamp"],
    ["doubleTrackCurtian", "singleTrackCurtain"],
    ["doubleTrackCurtian"],
    ["singleTrackCurtain"],
  ]);
  expect(offered(1, { gatewayDeviceKey: "" })).toEqual([]);
});

const special = (extra: Fields) => ({
  screen_id: 4,
  screen_type: 1,
  screen_button_total: 0,
  screen_name: "调色",
  ...extra,
});

test("a screen for a single device needs a name and a device, and is written as new or changed", () => {
  addDevice("lamp", "colorLamp");
  const stale = special({ screen_deviceKey: "device not in db" });
  const panel = panelWith([stale]);
  const { top } = open(SpecialScreenConfigDev, { panel, screen: stale, isNew: false });
  press("保存");
  type("名称", "联网温控器");
  press("保存");
  type("名称", "联网温控");
  press("lamp");
  press("保存");
  expect(toasts).toEqual(["请选择一个设备", "名称不能超过8个字母或4个汉字"]);
  send();
  const written = { ...stale, screen_action: 2, screen_deviceKey: "lamp", screen_name: "联网温控" };
  expect(sent(configurationLCDInfoFunction)).toEqual(written);
  answer(configurationLCDInfoFunction, "网络请求失败");
  expect([top().name, vi.mocked(LoadLCDInfo).mock.calls.length]).toEqual(["page", 2]);
  press("保存");
  send();
  answer(configurationLCDInfoFunction);
  expect([top().name, toasts.at(-1)]).toEqual(["below", "保存成功"]);
});

test.each([
  ["name", () => type("名称", "氛围")],
  ["device", () => press("lamp")],
])("leaving after a change of the %s of a screen for a single device opens the unsaved-changes prompt", (_, change) => {
  for (const key of ["lamp", "strip"]) addDevice(key, "colorLamp");
  const stored = special({ screen_deviceKey: "strip" });
  open(SpecialScreenConfigDev, { panel: panelWith([stored]), screen: stored, isNew: false });
  change();
  expect(asksToSave()).toBe(true);
});

test("a new screen for a single device gets a free id, and isn't added twice if the reply was lost", () => {
  addDevice("lamp", "colorLamp");
  open(SpecialScreenConfigDev, { panel: panelWith([keys(1, 1)]), screen: special({ screen_id: 2 }), isNew: true });
  press("lamp");
  press("保存");
  const others = [keys(1, 1), keys(2, 1)];
  panelWith(others);
  send();
  const added = sent(configurationLCDInfoFunction)!;
  expect(added).toMatchObject({ screen_action: 0, screen_id: 3 });
  answer(configurationLCDInfoFunction, "网络请求失败");
  panelWith([...others, added]);
  type("名称", "氛围");
  press("保存");
  send();
  expect(sent(configurationLCDInfoFunction)).toEqual({ ...added, screen_action: 2, screen_name: "氛围" });
});

test("a screen for a single device keeps the name that another phone has given it", () => {
  addDevice("lamp", "colorLamp");
  const opened = special({ screen_deviceKey: "old" });
  open(SpecialScreenConfigDev, { panel: panelWith([opened]), screen: opened, isNew: false });
  panelWith([{ ...opened, screen_name: "氛围" }]);
  press("lamp");
  press("保存");
  send();
  expect(sent(configurationLCDInfoFunction)).toMatchObject({ screen_name: "氛围", screen_deviceKey: "lamp" });
});

test("a screen for a single device isn't saved over another type of screen that got its id", () => {
  addDevice("lamp", "colorLamp");
  const opened = special({ screen_deviceKey: "lamp" });
  open(SpecialScreenConfigDev, { panel: panelWith([opened]), screen: opened, isNew: false });
  panelWith([special({ screen_type: 0, screen_button_total: 4, screen_name: "四按键" })]);
  press("保存");
  send();
  expect([toasts, vi.mocked(configurationLCDInfoFunction).mock.calls]).toEqual([["该屏幕已被删除"], []]);
});

test("the screen for an indoor unit keeps its unit, and needs both addresses", () => {
  addDevice("vrv", "VRVAirDevice");
  const attachInfo = [...vdeviceTypeObjMap.values()].find(({ LCD }) => LCD?.screenType() === 7)!;
  for (const channel of [1, 2])
    AppData.vDeviceMap.set(String(channel), {
      vdeviceId: channel,
      masterDeviceKey: "vrv",
      alias: `unit${channel}`,
      channel: String(channel),
      outdoorAddr: 3,
      attachInfo,
    } as never);
  const unit = { screen_deviceKey: "vrv", screen_vrv_slave_addr: "2", screen_vrv_slave_outdoor_addr: 3 };
  const screenOf7 = special({ screen_type: 7, ...unit });
  open(SpecialScreenConfigDev, { panel: panelWith([]), screen: screenOf7, isNew: true });
  expect(screen.getAllByRole("button", { pressed: true }).map(({ textContent }) => textContent)).toEqual(["unit2"]);
  press("保存");
  send();
  const written = { ...screenOf7, screen_action: 0, screen_id: 1, screen_vrv_slave_addr: 2 };
  expect(sent(configurationLCDInfoFunction)).toEqual(written);
  expect(findScreenDevice({ screen_type: 7, screen_deviceKey: "vrv", screen_vrv_slave_addr: 1 })).toBeUndefined();
});

test.each([
  ["", "请输入要发送的内容"],
  ["好😀", "不能包含特殊字符，请输入中文、字母或数字"],
  ["汉".repeat(26), "最多输入25个汉字"],
  [`${"a".repeat(50)}\n`, "最多输入25个汉字"],
  ["汉".repeat(25), undefined],
  ["  ", undefined],
  ["晚饭\n好了", undefined],
])("sending the message %j shows the error %s", (text, error) => {
  const { top } = open(LCDSendMessageView, { data: panelWith([]) });
  if (text) type("发送消息", text);
  press("发送");
  advanceTimers(500);
  expect(toasts[0]).toBe(error);
  expect(vi.mocked(publishWithResult).mock.calls.map((call) => call.slice(0, 4))).toEqual(
    error ? [] : [["g", "p", "write", { message: text.replace("\n", "") }]],
  );
  if (error) return;
  answer(publishWithResult);
  expect([top().name, toasts]).toEqual(["below", ["发送成功"]]);
});
