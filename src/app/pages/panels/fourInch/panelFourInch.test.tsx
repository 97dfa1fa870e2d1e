// @vitest-environment happy-dom
import { act, fireEvent, render, screen, within } from "@testing-library/react";
import type { ComponentType } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import type { KeyIconChoiceInputs } from "#app/automation/openKeyIcons";
import { DeviceType } from "#app/base/DeviceType";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields, MeterRecord } from "#app/base/records";
import { deviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { configurationTouchControl, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import { manageVirtualDevice, queryVdeviceUseDk } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { session } from "#app/model/session";
import { changeState } from "#app/model/stateInfo";
import { settingsViews } from "#app/navigation/screenRegistries";
import type { DeviceChoiceInputs } from "#app/pages/device/choice/openDeviceChoice";
import { VirtualConfigView } from "#app/pages/device/vdevice/VirtualConfigView";
import { ScreenAddEditPage } from "#app/pages/panels/screens/ScreenAddEditPage";
import { ScreenSettingPage } from "#app/pages/panels/screens/ScreenSettingPage";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, asksToSave, isTextShown, nextPaint, open, press, toasts, type } from "#app/testing/page";
import { AddBtnSelectType } from "./AddBtnSelectType";
import { ButtonAddElectricityMeter } from "./ButtonAddElectricityMeter";
import { ButtonAddReadyKey } from "./ButtonAddReadyKey";
import { FourInchForReport } from "./FourInchForReport";
import { FourInchPage } from "./FourInchPage";

vi.mock(import("#app/communication/requests/DeviceOperationRequest"));
vi.mock(import("#app/communication/requests/DeviceRequests"));
settingsViews.add({ VirtualConfigView: async () => VirtualConfigView });

const SCREEN = DeviceType.TYPE_LCD_TOUCH_CONTROL_FOURINCH;
const GATEWAY = DeviceType.TYPE_GATEWAY_FOURINCH;

const keys = (count: number, first = 1, button_type: number | string = 255): Fields[] =>
  Array.from({ length: count }, (_, index) => ({
    button_id: first + index,
    button_name: `键${first + index}`,
    button_type,
    icon_id: 0,
  }));
const screenOf = (screen_id: number | string, screen_name: string, button_list: Fields[]) => ({
  screen_id,
  screen_name,
  screen_icon_id: 0,
  button_list,
});

function add(deviceType: string, ...screen_list: Fields[]): DeviceRecord {
  const attachInfo = [deviceTypeObjMap.get(deviceType)!].flat()[0]!;
  const stateInfo = JSON.stringify({ configuration: { screen_list } });
  const record = { deviceKey: "p", deviceType, gatewayDeviceKey: "g", roomId: 1, attachInfo, stateInfo };
  (deviceType === GATEWAY ? AppData.gatewayMap : AppData.deviceMap).set("p", record);
  return record;
}
const sent = () => vi.mocked(configurationTouchControl).mock.lastCall?.[0];
const isOffered = () => !(screen.getByRole("button", { name: "添加按键" }) as HTMLButtonElement).disabled;
const onPage = (page: string) => screen.getByRole("group", { name: page }).querySelectorAll("button").length;

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
});

test.each([
  [SCREEN, 5, 0, true],
  [SCREEN, 6, 0, false],
  [SCREEN, 11, 2, true],
  [SCREEN, 12, 2, false],
  [GATEWAY, 5, 2, true],
  [GATEWAY, 6, 2, false],
])("%s with %i buttons on screen %i can have another one: %s", (deviceType, count, id, expected) => {
  const deviceData = add(deviceType, screenOf(id, "这里", keys(count)));
  open(FourInchPage, { deviceData });
  answer(LoadLCDInfo);
  press("这里");
  expect([isOffered(), isTextShown("发送消息")]).toEqual([expected, deviceType === SCREEN]);
});

test("two pages show twelve buttons, and the home screen replaces a screen that was deleted", async () => {
  const home = screenOf("0", "主页", keys(1, 50));
  const deviceData = add(SCREEN, home, screenOf(2, "照明", keys(13)));
  const { top, stack } = open(FourInchPage, { deviceData });
  answer(LoadLCDInfo, "超时");
  expect(toasts).toEqual([]);
  press("照明");
  expect([onPage("1/2"), onPage("2/2"), isTextShown("键13")]).toEqual([6, 6, false]);
  press("键12");
  expect([top().component, top().params]).toEqual([
    "ButtonAddEditSceneReportPage",
    { family: "fourInch", deviceKey: "p", screenId: 2, buttonId: 12 },
  ]);
  stack.pop();
  changeState(deviceData, (state) => {
    state.configuration = { screen_list: [home] };
  });
  notifyRecordChanged("d:p");
  await nextPaint();
  expect([isTextShown("键50"), isTextShown("照明")]).toEqual([true, false]);
  // The cloud uses the id again.
  changeState(deviceData, (state) => {
    state.configuration = { screen_list: [home, screenOf(2, "新屏", [])] };
  });
  notifyRecordChanged("d:p");
  await nextPaint();
  expect([isTextShown("新屏"), isTextShown("键50")]).toEqual([true, true]);
});

test.each([
  ["0", "ButtonAddEditScenePage"],
  [255, "ButtonAddEditSceneReportPage"],
  [17, "ButtonAddEditDevicePage"],
  [52, "ButtonAddEditDevicePage"],
])("a button of type %s opens %s", (button_type, component) => {
  const deviceData = add(SCREEN, screenOf(0, "主页", keys(1, 1, button_type)));
  const { top } = open(FourInchPage, { deviceData });
  press("键1");
  expect(top().component).toBe(component);
});

test.each([
  [SCREEN, ["情景模式", "单个设备", "消息", "上报平台"]],
  [GATEWAY, ["情景模式", "单个设备", "电表", "消息", "分项计量", "上报平台"]],
])("%s offers buttons for %j", (deviceType, purposes) => {
  open(AddBtnSelectType, { panel: add(deviceType), screenId: 0 });
  const rows = [...document.querySelectorAll(".rows .row")].map((row) => row.textContent);
  expect(rows).toEqual(purposes);
});

test("a button of a fixed kind is added unchanged, and its gateway's configuration is loaded again", () => {
  const panel = add(GATEWAY, screenOf(3, "能耗", []));
  const { top } = open(ButtonAddReadyKey, { panel, screenId: 3, kind: "metering" });
  press("保存");
  answer(LoadLCDInfo);
  expect(sent()).toEqual({
    deviceKey: "p",
    configuration: { cmd: "add_button", button_name: "分项计量", button_screen_id: 3, button_type: 52, icon_id: 0 },
  });
  answer(configurationTouchControl);
  expect(top().name).toBe("page");
  answer(LoadLCDInfo);
  expect(top().name).toBe("below");
});

test("the button for a meter contains the meter's number, and only meters that the gateway can read are offered", () => {
  const meters: MeterRecord[] = [
    { meterNo: "1", type: 0, alias: "导轨表" },
    { meterNo: "2", type: "1", alias: "电能表", deviceKey: "p" },
    { meterNo: "3", type: 1, alias: "邻居", deviceKey: "other" },
    { meterNo: "4", type: 2, alias: "采集表", deviceKey: "p" },
  ];
  for (const meter of meters) AppData.meterMap.set(meter.meterNo!, meter);
  const panel = add(GATEWAY, screenOf(0, "主页", []));
  const { top, stack } = open(ButtonAddElectricityMeter, { panel, screenId: 0 });
  press("保存");
  type("请输入名称", "电 表");
  press("保存");
  type("请输入名称", " 总表1 ");
  press("保存");
  expect(toasts).toEqual(["请输入按键名称", "名称仅支持汉字、字母、数字", "请选择电表"]);
  const bound = [0, 1].map((index) => {
    press(/^选择电表/);
    const { offered, done } = top().params as unknown as DeviceChoiceInputs<MeterRecord>;
    expect(offered().map(({ meterNo }) => meterNo)).toEqual(["1", "2"]);
    act(() => done!([offered()[index]!]));
    stack.pop();
    press("保存");
    answer(LoadLCDInfo);
    answer(configurationTouchControl, "超时");
    return sent()!.configuration;
  });
  const key = { cmd: "add_button", button_name: "总表1", button_screen_id: 0, icon_id: 0, button_channel: 0 };
  expect(bound).toEqual([
    { ...key, button_type: 19, button_deviceKey: "1" },
    { ...key, button_type: 17, button_deviceKey: "2" },
  ]);
});

test("leaving after a meter was selected opens the unsaved-changes prompt", () => {
  const { top, stack } = open(ButtonAddElectricityMeter, { panel: add(GATEWAY, screenOf(0, "主页", [])), screenId: 0 });
  press(/^选择电表/);
  const { done } = top().params as unknown as DeviceChoiceInputs<MeterRecord>;
  act(() => done!([{ meterNo: "1", type: 0, alias: "总表" }]));
  stack.pop();
  expect(asksToSave()).toBe(true);
});

test("buttons that report can be selected on several screens, and others are rejected", () => {
  const device = add(
    SCREEN,
    screenOf(0, "主页", [...keys(1, 3, "255"), ...keys(1, 4, 0)]),
    screenOf(2, "照明", keys(1, 7)),
  );
  const change = vi.fn();
  const { rerender } = render(<FourInchForReport device={device} selected={[3, 5]} change={change} />);
  answer(LoadLCDInfo, "超时");
  expect([toasts, isTextShown("点击此处刷新")]).toEqual([["获取数据失败"], true]);
  press("键4");
  press("确定");
  expect(change).not.toHaveBeenCalled();
  press("照明");
  press("键7");
  expect(change).toHaveBeenLastCalledWith([3, 5, 7]);
  rerender(<FourInchForReport device={device} selected={[3, 5, 7]} change={change} />);
  press("主页");
  fireEvent.click(screen.getByRole("button", { name: "键3", pressed: true }));
  expect(change).toHaveBeenLastCalledWith([5, 7]);
});

test("changes to a lamp are also saved while the tab with the screens is open", async () => {
  Object.assign(session, { loaded: true, fromCache: false });
  const lamp = { vdeviceId: 1, alias: "射灯", channel: 1, roomId: 1, type: 1, commonFlag: 1, icon: 4 };
  const deviceData = Object.assign(add(SCREEN, screenOf(0, "主页", [])), { vdeviceList: [lamp] });
  const Page = FourInchPage as unknown as ComponentType<{ deviceData: DeviceRecord; functionCallBack(): void }>;
  render(
    <FakeEditPage leave={vi.fn()}>
      <Page deviceData={deviceData} functionCallBack={vi.fn()} />
    </FakeEditPage>,
  );
  answer(LoadLCDInfo);
  await nextPaint();
  press("虚拟设备");
  type("名称", "筒灯");
  press("屏幕配置");
  press("保存");
  answer(queryVdeviceUseDk, { vDeviceList: [lamp] });
  expect(manageVirtualDevice).toHaveBeenCalledTimes(1);
  expect(vi.mocked(manageVirtualDevice).mock.lastCall![0]).toMatchObject({
    masterDeviceKey: "p",
    vdeviceList: [{ alias: "筒灯", channel: 1, icon: 4 }],
  });
});

test("the home screen is never listed but always first in the order, and there can be four others", () => {
  const others = [3, 1, 2].map((id) => screenOf(id, `屏${id}`, []));
  const names = () => [...document.querySelectorAll(".rows .row")].map((row) => row.textContent);
  const panel = add(SCREEN, ...others, screenOf("0", "主页", []));
  const { unmount } = open(ScreenSettingPage, { panel });
  expect([names(), isTextShown("点击添加屏幕")]).toEqual([["屏3", "屏1", "屏2"], true]);
  press("排序");
  press("完成");
  expect(sent()!.configuration).toEqual({ cmd: "screen_sort", screen_sort_list: [0, 3, 1, 2] });
  unmount();
  open(ScreenSettingPage, { panel: add(SCREEN, screenOf(0, "主页", []), ...others, screenOf(4, "屏4", [])) });
  expect([names().length, isTextShown("点击添加屏幕")]).toEqual([4, false]);
});

test("leaving a changed screen opens the unsaved-changes prompt", () => {
  const home = screenOf(0, "主页", []);
  const { top } = open(ScreenAddEditPage, { panel: add(SCREEN, home, screenOf(2, "照明", [])), screen: home });
  type("请输入名称", "客厅");
  press("返回");
  expect(top().name).toBe("page");
  fireEvent.click(within(screen.getByRole("alertdialog")).getByRole("button", { name: "保存" }));
  answer(LoadLCDInfo);
  expect(sent()!.configuration).toMatchObject({ cmd: "update_screen", screen_name: "客厅" });
  answer(configurationTouchControl);
  answer(LoadLCDInfo);
  expect(top().name).toBe("below");
});

test("with a gateway login screens are read-only, because they are stored in the cloud", () => {
  flags.__login__ = false;
  const home = screenOf(0, "主页", []);
  const panel = add(SCREEN, home, screenOf(2, "照明", []));
  const { unmount } = open(ScreenSettingPage, { panel });
  expect([isTextShown("照明"), isTextShown("点击添加屏幕")]).toEqual([true, false]);
  unmount();
  open(ScreenAddEditPage, { panel, screen: home });
  expect(screen.getByLabelText("请输入名称").closest("[inert]")).not.toBeNull();
});

test("a screen can have any icon except for that of the home screen", () => {
  const { top, stack } = open(ScreenAddEditPage, { panel: add(GATEWAY, screenOf(0, "主页", [])) });
  type("请输入名称", "客厅");
  const chosen = [0, 3].map((index) => {
    press("选择图标");
    const { imageText, selectedIndex, callBack } = top().params as unknown as KeyIconChoiceInputs;
    const before = imageText[selectedIndex];
    act(() => callBack(index));
    stack.pop();
    press("保存");
    answer(configurationTouchControl, "超时");
    return [before, imageText[index], sent()!.configuration["screen_icon_id"]];
  });
  expect(chosen).toEqual([
    ["娱乐", "娱乐", 1],
    ["娱乐", "窗帘", 4],
  ]);
});
