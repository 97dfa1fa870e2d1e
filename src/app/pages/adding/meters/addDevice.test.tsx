// @vitest-environment happy-dom
import { act, fireEvent, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import type { Fields } from "#app/base/records";
import { addCollectorMeter, addDevice, getClassInfo, getDeviceInfo } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import type { RoomEditorInputs } from "#app/pages/home/room/openRoomEditor";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, asksToSave, isTextShown, open, press, toasts, type } from "#app/testing/page";
import "#app/testing/fakeStorage";
import { AddCollectorMeter } from "./AddCollectorMeter";
import { AddElectricityMeter } from "./AddElectricityMeter";
import { AddPLC } from "./AddPLC";

vi.mock(import("#app/communication/requests/DeviceRequests"));

const PARAMS = {
  sn: "",
  gatewayDeviceKey: "",
  isReplace: false,
  roomId: "",
  roomName: "",
  scanResult: "A0012\r\nP34 ",
};
const [DIMMER, SWITCH, SINGLE_WIRE, CURTAIN, MOTOR, CONVERTER, MONITOR, COLLECTED, BLUETOOTH, LCD] = [
  ...["31711020001", "31711010001", "31712030004", "31711040001", "31711040004", "31711090001", "31741010001"],
  ...["31744000001", "32042010303", "31713010001"],
].map((code) => `${code}9`) as [string, ...string[]] & Record<number, string>;

const add = () => press("添加");
/** Opens the choices of this row and returns them. */
const choices = (row: string) => {
  press(new RegExp(`^${row}`));
  return within(screen.getByRole("dialog", { name: "请选择" })).getAllByRole("button");
};
const choose = (row: string, title: string) =>
  void fireEvent.click(choices(row).find(({ textContent }) => textContent === title)!);
const sent = (request: (...args: never[]) => void) =>
  vi.mocked(request).mock.lastCall?.[0 as never] as Fields | undefined;

function openPLC(sn?: string, params: Partial<typeof PARAMS> = {}) {
  const page = open(AddPLC as never, { ...PARAMS, ...params });
  if (sn) answer(getDeviceInfo, { sn, deviceKey: "new", typeName: "灯 QZ-1" });
  return page;
}

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  AppData.houseId = 7;
  for (const [deviceKey, offline] of [
    ["off", true],
    ["g1", false],
    ["g2", false],
  ] as const)
    AppData.gatewayMap.set(deviceKey, { deviceKey, alias: deviceKey, offline } as never);
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  AppData.roomMap.set("2", { roomId: 2, roomName: "attic" });
  const devices = [
    ["sub1", "317140500019", "g1"],
    ["sub2", "317140500019", "g1"],
    ["reader", "317430200019", "g1"],
  ] as const;
  for (const [deviceKey, sn, gatewayDeviceKey] of devices)
    AppData.deviceMap.set(deviceKey, {
      deviceKey,
      sn,
      gatewayDeviceKey,
      alias: deviceKey,
      aid: `aid of ${deviceKey}`,
    } as never);
});

const energy = (name: string) => JSON.stringify({ energy: [{ group_id: 1, categoryname: name }] });

/** For each kind: the additional fields of the request, the selected option, and the error if it is missing. */
test.each<[kind: string, sn: string, more: Fields, chosen?: [row: string, title: string], missing?: string]>([
  ["dimmer", DIMMER, {}],
  ["switch", SWITCH!, { rollingCurtain: 4 }, ["设备类型", "灯光"], "请选择一种设备类型"],
  ["curtain", CURTAIN!, { rollingCurtain: 6 }, ["窗帘类型", "蜂巢帘"], "请选择一种窗帘类型"],
  ["curtain motor", MOTOR!, { rollingCurtain: 1 }, ["窗帘类型", "卷帘"], "请选择一种窗帘类型"],
  ["converter", CONVERTER!, { slaveDevice: "fermax_monitor7" }, ["设备类型", "弗曼科斯可视话机"], "请选择一种设备类型"],
  ["collected meter", COLLECTED!, {}, ["采集器", "reader"], "请选择采集器"],
  ["single wire", SINGLE_WIRE!, { masterAid: "aid of sub1" }],
  ["single wire", SINGLE_WIRE!, { masterAid: "aid of sub2" }, ["Sub1G设备", "sub2"]],
  ["monitor", MONITOR!, { tag: energy("未分类") }],
  ["monitor", MONITOR!, { tag: energy("冰箱") }, ["选择分项", "冰箱"]],
  ["Bluetooth socket", BLUETOOTH!, { channel: "ble", tag: energy("未分类") }],
])("sends the right fields for a new device: %s", (_kind, sn, more, chosen, missing) => {
  const { top } = openPLC(sn);
  expect(sent(getDeviceInfo)).toMatchObject({ aid: "0012" });
  if (missing) {
    add();
    expect([toasts.at(-1), sent(addDevice)]).toEqual([missing, undefined]);
  }
  if (chosen) choose(...chosen);
  add();
  expect(sent(addDevice)).toStrictEqual({
    ...{ sn, deviceKey: "new", roomId: 1, firm: null, alias: "灯", channel: "plc", houseId: 7 },
    ...{ gatewayDeviceKey: "g1", aid: "0012", password: "34", slaveDevice: null, flag: null },
    ...more,
  });
  answer(addDevice, "taken");
  expect([toasts.at(-1), top().name]).toEqual(["taken", "page"]);
  add();
  answer(addDevice);
  expect([toasts.at(-1), top().name]).toEqual(["添加设备成功", "below"]);
});

test("offers roller blinds only for one type of motor, and never the curtain kind without a name", () => {
  const { unmount } = openPLC(CURTAIN);
  const titles = choices("窗帘类型").map(({ textContent }) => textContent);
  unmount();
  openPLC(MOTOR);
  expect(choices("窗帘类型").map(({ textContent }) => textContent)).toEqual(["卷帘", ...titles]);
  expect(titles).toEqual(["开合帘", "推窗器", "晾衣杆", "蜂巢帘", "斑马帘", "天棚帘", "开门器"]);
});

test("offers the Sub1G devices of the selected gateway only", () => {
  openPLC(SINGLE_WIRE);
  choose("所属网关", "g2");
  add();
  expect([toasts.at(-1), sent(addDevice)]).toEqual(["选择一个Sub1G设备", undefined]);
  choose("所属网关", "g1");
  add();
  expect(sent(addDevice)).toMatchObject({ gatewayDeviceKey: "g1", masterAid: "aid of sub1" });
});

test("adds an unknown device with the data in its code, and keeps a name that the user has entered", () => {
  const first = openPLC();
  answer(getDeviceInfo, "unknown");
  type("名称：", " ");
  add();
  // The device is requested again, and now needs an option that the form hasn't shown.
  answer(getDeviceInfo, { sn: CURTAIN, deviceKey: "new" });
  expect([toasts, sent(addDevice)]).toEqual([["unknown", "请选择一种窗帘类型"], undefined]);
  first.unmount();
  const { unmount } = openPLC();
  answer(getDeviceInfo, "unknown");
  type("名称：", " ");
  add();
  answer(getDeviceInfo, "unknown");
  expect(sent(addDevice)).toMatchObject({ sn: "", deviceKey: "", alias: " ", aid: "0012" });
  unmount();
  openPLC();
  type("名称：", "mine");
  answer(getDeviceInfo, { sn: DIMMER, deviceKey: "new", typeName: "灯" });
  add();
  expect(sent(addDevice)).toMatchObject({ sn: DIMMER, alias: "mine" });
});

test("doesn't fill in the name while the user is in its field", () => {
  openPLC();
  const field = screen.getByLabelText<HTMLInputElement>("名称：");
  field.focus();
  answer(getDeviceInfo, { sn: DIMMER, deviceKey: "new", typeName: "灯" });
  expect(field.value).toBe("");
});

test("in a home without gateways and rooms, the user can add them from the form, which then selects them", () => {
  const [gateway, room] = [AppData.gatewayMap.get("g1")!, AppData.roomMap.get("1")!];
  AppData.gatewayMap.clear();
  AppData.roomMap.clear();
  const { top } = openPLC(DIMMER);
  choose("所属网关", "添加网关");
  expect(top().name).toBe("ScanandInputPage");
  choose("所属房间", "添加房间");
  expect(top().name).toBe("AddRoomPages");
  AppData.gatewayMap.set("g1", gateway);
  AppData.roomMap.set("1", room);
  act(() => emit("room"));
  add();
  expect(sent(addDevice)).toMatchObject({ alias: "灯", gatewayDeviceKey: "g1", roomId: 1 });
});

test("going back offers to add the device if the user has entered its name", () => {
  openPLC(DIMMER);
  expect(asksToSave()).toBe(false);
  type("名称：", "mine");
  expect(asksToSave()).toBe(true);
  press("保存");
  expect(sent(addDevice)).toMatchObject({ alias: "mine" });
});

test("a room that the user adds from the form is selected, even if the home doesn't contain it yet", () => {
  const { top } = openPLC(DIMMER);
  type("名称：", "mine");
  choose("所属房间", "添加房间");
  expect(top().component).toBe("AddRoomPages");
  act(() => (top().params as RoomEditorInputs).onAdded!({ roomId: 3, roomName: "cellar" }));
  expect(isTextShown("cellar")).toBe(true);
  add();
  expect(sent(addDevice)).toMatchObject({ alias: "mine", roomId: 3 });
});

test("adds the device to the first room if another phone has deleted the selected one", () => {
  openPLC(DIMMER);
  choose("所属房间", "attic");
  AppData.roomMap.delete("2");
  act(() => emit("room"));
  expect(isTextShown("hall")).toBe(true);
  add();
  expect(sent(addDevice)).toMatchObject({ roomId: 1 });
});

test("offers a custom energy class, and the classes of the account", () => {
  openPLC(MONITOR);
  // An account without classes gets the default ones. Of these the last asks for a name; the next entry opens all
  // classes.
  choose("选择分项", "自定义");
  const dialog = () => screen.getByPlaceholderText("请输入自定义分类名称");
  fireEvent.change(dialog(), { target: { value: "鱼缸" } });
  press("确定");
  add();
  expect(sent(addDevice)).toMatchObject({ tag: energy("鱼缸") });
  answer(getClassInfo, { tagList: ["厨房"] });
  expect(choices("选择分项").map(({ textContent }) => textContent)).toEqual(["厨房", "自定义", "取消"]);
});

test("open choices don't change when the classes of the account arrive", () => {
  openPLC(MONITOR);
  const fridge = choices("选择分项")[0]!;
  answer(getClassInfo, { tagList: ["厨房"] });
  fireEvent.click(fridge);
  add();
  expect(sent(addDevice)).toMatchObject({ tag: energy("冰箱") });
});

test("a replacement needs the gateway and type of the old device, and is reported before the page closes", () => {
  const old = { sn: `${LCD}1`, gatewayDeviceKey: "g2", isReplace: true };
  const { unmount } = openPLC(DIMMER, old);
  add();
  unmount();
  openPLC(DIMMER, { ...old, gatewayDeviceKey: "off" });
  add();
  expect(toasts.filter((text) => text !== "获取设备信息成功")).toEqual(["选择相同类型设备替换", "请选择一个在线网关"]);
  expect(sent(addDevice)).toBeUndefined();

  const { top } = openPLC(LCD, old);
  const told: unknown[] = [];
  const listener = addListener("replace", (notice) => told.push(notice, top().name));
  screen.getAllByRole("button", { name: "添加" }).at(-1)!.click();
  expect(sent(addDevice)).toMatchObject({ flag: 1, gatewayDeviceKey: "g2" });
  answer(addDevice);
  listener.remove();
  expect([...told, top().name]).toEqual([{ mType: "1", mDeviceKey: "new", isLcd: true }, "page", "below"]);
});

const LONG = "一二三四五六七八九十一二三四";
const name = (text: string) => () => type("名称：", text);
const number = () => type("表号：", "A-1");
const leave = (map: Map<string, unknown>) => () => map.clear();

/** Each step corrects the last error, after which the next one is shown. */
test.each<[page: string, Page: unknown, without: () => void, steps: [fault: string, mend?: () => void][]]>([
  [
    "a meter behind a collector",
    AddCollectorMeter,
    leave(AppData.roomMap),
    [
      ["名称不能为空", name(`${LONG}😀`)],
      ["请选择设备类型", () => choose("电表类型", "单相电表")],
      ["请选择采集器", () => choose("采集器", "reader")],
      ["表号不能为空", number],
      ["名称不能包含Emoji表情", name(LONG)],
      ["名称过长", name(LONG.slice(1))],
      ["请选择一个房间"],
    ],
  ],
  [
    "a meter behind a gateway",
    AddElectricityMeter,
    leave(AppData.gatewayMap),
    [
      ["名称不能为空", name(`${LONG}😀`)],
      ["表号不能为空", number],
      ["名称不能包含Emoji表情", name(LONG)],
      ["名称过长", name(LONG.slice(1))],
      ["请选择一个在线网关"],
    ],
  ],
  [
    "a power line device",
    AddPLC,
    leave(AppData.gatewayMap),
    [
      ["名称不能为空", name(`${LONG}😀`)],
      ["请选择采集器", () => choose("采集器", "reader")],
      ["名称不能包含Emoji表情", name(LONG)],
      ["名称过长", name(LONG.slice(1))],
      ["请选择一个在线网关"],
    ],
  ],
])("shows one error after the other in the form for %s", (_page, Page, without, steps) => {
  without();
  open(Page as never, PARAMS);
  if (Page === AddPLC) answer(getDeviceInfo, { sn: COLLECTED });
  for (const [fault, mend] of steps) {
    add();
    expect(toasts.at(-1)).toBe(fault);
    mend?.();
  }
  expect([sent(addDevice), sent(addCollectorMeter)]).toEqual([undefined, undefined]);
});

test("sends the right fields for both types of meters", () => {
  const { unmount, top } = open(AddCollectorMeter as never, { ...PARAMS, roomId: 2, roomName: "attic" });
  name("表")();
  number();
  choose("采集器", "reader");
  choose("电表类型", "单相电表");
  add();
  expect(sent(addCollectorMeter)).toStrictEqual({
    ...{ roomId: 2, houseId: 7, meterAddress: "A-1", meterName: "表", meterCommrate: "01", meterType: "40" },
    ...{ voltageRatio: 1, currentRatio: 1, deviceKey: "reader", meterProtocol: "02" },
  });
  answer(addCollectorMeter);
  expect([toasts.at(-1), top().name]).toEqual(["添加设备成功", "below"]);
  unmount();

  open(AddElectricityMeter as never, PARAMS);
  name("表")();
  number();
  choose("所属网关", "g2");
  add();
  const body = { roomId: 1, channel: "hplc", houseId: 7, gatewayDeviceKey: "g2", meterNo: "A-1", alias: "表" };
  expect(sent(addDevice)).toStrictEqual(body);
});
