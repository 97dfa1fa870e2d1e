// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { getAlarmList } from "#app/communication/requests/DeviceRequests";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData, cleanAppData } from "#app/model/AppData";
import { notifyAllRecordsChanged, notifyRecordChanged } from "#app/model/recordChanges";
import { endSession, session } from "#app/model/session";
import { pressBackKey } from "#app/navigation/backKey";
import { type ControlViewProps, controlViews } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { CardCurrencyView } from "#app/pages/home/card/CardCurrencyView";
import { fakeStorage } from "#app/testing/fakeStorage";
import { isTextShown, nextPaint } from "#app/testing/page";
import { HomePageView } from "./HomePageView";

vi.mock(import("#app/communication/requests/FetchByAccount"));
vi.mock(import("#app/communication/sync/InitDataAfterConnect"));
vi.mock(import("#app/communication/requests/DeviceRequests"));
vi.mock(import("#app/pages/home/card/CardCurrencyView"), { spy: true });

const views: ControlViewProps<DeviceRecord>[] = [];
function TestView(props: ControlViewProps<DeviceRecord>) {
  views.push(props);
  return <p>{props.data.stateInfo}</p>;
}
controlViews.add({ TestView: async () => TestView });

const attachInfo = { isShowHomePage: true, component: "TestView", tap: "sheet", speech: {} } as AttachInfo;
const message = { topic: "", data: "{}" };
const open = () => render(<HomePageView navigator={new ScreenStack(() => undefined)} />);

beforeEach(() => {
  endSession();
  cleanAppData();
  views.length = 0;
  vi.clearAllMocks();
  flags.__login__ = true;
  AppData.houseId = 1;
  for (const alias of ["lamp", "fan"]) {
    AppData.deviceMap.set(alias, { deviceKey: alias, alias, roomId: 1, commonFlag: 2, attachInfo, stateInfo: "{}" });
  }
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
});

test("shows a loading overlay, then the home or a retry button; with a gateway login the home immediately", () => {
  open();
  expect([isTextShown("加载中"), isTextShown("lamp")]).toEqual([true, false]);
  session.failed = true;
  act(() => emit("initDataFailed"));
  expect([isTextShown("加载中"), isTextShown("lamp")]).toEqual([false, false]);

  fireEvent.click(screen.getByText("重试"));
  expect([isTextShown("加载中"), isTextShown("重试")]).toEqual([true, false]);
  act(() => vi.mocked(InitDataAfterConnect).mock.lastCall![1](""));
  expect([isTextShown("加载中"), isTextShown("重试")]).toEqual([false, true]);
  fireEvent.click(screen.getByText("重试"));
  act(() => vi.mocked(InitDataAfterConnect).mock.lastCall![0]({}));
  expect([isTextShown("加载中"), isTextShown("重试"), isTextShown("lamp")]).toEqual([false, false, true]);

  cleanup();
  endSession();
  flags.__login__ = false;
  // A gateway login ignores the offline state that the cloud has reported.
  AppData.deviceMap.get("lamp")!.offlineState = true;
  open();
  expect([isTextShown("加载中"), isTextShown("lamp"), screen.queryByLabelText("消息中心")]).toEqual([
    false,
    true,
    null,
  ]);
  expect(isTextShown("离线")).toBe(false);
});

const isLit = () => screen.getByLabelText("消息中心").innerHTML.includes("d35858");

test.each([
  { newest: "2024-05-01 08:00:01.5", seen: { 1: "2024-05-01 08:00:00" }, lit: true },
  { newest: "2024-05-01 08:00:00.5", seen: { 1: "2024-05-01 08:00:00" }, lit: false },
  { newest: "2024-05-01 08:00:00", seen: { 2: "2024-05-02 08:00:00" }, lit: true },
  { newest: undefined, seen: {}, lit: false },
])(
  "after an alarm at $newest, with alarms seen up to $seen, the message button is lit: $lit",
  ({ newest, seen, lit }) => {
    fakeStorage.set("MessageCenterLastOne", JSON.stringify(seen));
    // The home was loaded before the tab opened.
    session.loaded = true;
    open();
    act(() => vi.mocked(getAlarmList).mock.lastCall![3]({ alarmInfoList: newest ? [{ time: newest }] : [] }));
    expect(isLit()).toBe(lit);
    act(() => emit(lit ? "browseMessage" : "receiveMessage"));
    expect(isLit()).toBe(!lit);
  },
);

test("the message button stays lit if an alarm arrives while the newest one is being requested", () => {
  const time = "2024-05-01 08:00:00";
  fakeStorage.set("MessageCenterLastOne", JSON.stringify({ 1: time }));
  session.loaded = true;
  open();
  act(() => emit("receiveMessage"));
  act(() => vi.mocked(getAlarmList).mock.lastCall![3]({ alarmInfoList: [{ time }] }));
  expect(isLit()).toBe(true);
});

test("after a reconnect a missed alarm lights the message button, and an earlier one doesn't change it", () => {
  fakeStorage.set("MessageCenterLastOne", JSON.stringify({ 1: "2024-05-01 08:00:00" }));
  session.loaded = true;
  open();
  const reconnect = (time: string) => {
    act(() => emit("mqttConnectionChanged", true));
    act(() => vi.mocked(getAlarmList).mock.lastCall![3]({ alarmInfoList: [{ time }] }));
  };
  reconnect("2024-05-01 08:00:00");
  expect(isLit()).toBe(false);
  reconnect("2024-05-01 09:00:00");
  expect(isLit()).toBe(true);
  reconnect("2024-05-01 08:00:00");
  expect(isLit()).toBe(true);
});

test("the message button isn't lit any more after a camera's alarms, the only ones, were deleted", () => {
  session.loaded = true;
  open();
  const answer = (alarmInfoList: object[]) => act(() => vi.mocked(getAlarmList).mock.lastCall![3]({ alarmInfoList }));
  answer([{ time: "2024-05-01 08:00:00" }]);
  expect(isLit()).toBe(true);
  act(() => emit("clearMessage"));
  answer([]);
  expect(isLit()).toBe(false);
});

test("a state report re-renders only the card of its device", async () => {
  session.loaded = true;
  open();
  vi.mocked(CardCurrencyView).mockClear();
  AppData.deviceMap.get("lamp")!.alias = "torch";
  notifyRecordChanged("d:lamp");
  emit("deviceState", message);
  await nextPaint();
  expect(vi.mocked(CardCurrencyView).mock.calls.map(([{ title }]) => title)).toEqual(["torch"]);
});

test("the lists show the records of a new load, and channels that are loaded later", async () => {
  session.loaded = true;
  open();
  AppData.deviceMap.set("new", { ...AppData.deviceMap.get("fan")!, deviceKey: "new", alias: "new" });
  AppData.deviceMap.delete("fan");
  notifyAllRecordsChanged();
  await nextPaint();
  expect([isTextShown("new"), isTextShown("fan")]).toEqual([true, false]);
  const channel = { vdeviceId: 9, masterDeviceKey: "new", alias: "channel", commonFlag: 2, attachInfo };
  AppData.vDeviceMap.set("9", channel);
  act(() => emit("vdeviceChange"));
  expect(isTextShown("channel")).toBe(true);
});

test("shows the home if the cloud has sent names as null", () => {
  session.loaded = true;
  Object.assign(AppData.deviceMap.get("lamp")!, { alias: null });
  Object.assign(AppData.roomMap.get("1")!, { roomName: null });
  open();
  expect(isTextShown("fan")).toBe(true);
});

test("shows the favorites if another phone deletes the selected room", () => {
  session.loaded = true;
  open();
  fireEvent.click(screen.getByRole("button", { name: "hall" }));
  expect([isTextShown("hall设备"), isTextShown("常用设备")]).toEqual([true, false]);
  AppData.roomMap.delete("1");
  act(() => emit("room", message));
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  act(() => emit("room", message));
  expect([isTextShown("hall设备"), isTextShown("常用设备")]).toEqual([false, true]);
});

test("an empty room offers to add a device, a home without devices offers more, both only with a cloud login", () => {
  session.loaded = true;
  const offers = () => ["添加设备", "添加房间", "添加情景"].filter(isTextShown);
  AppData.roomMap.set("2", { roomId: 2, roomName: "attic" });
  open();
  fireEvent.click(screen.getByRole("button", { name: "attic" }));
  expect([isTextShown("此房间未创建情景模式，无可控设备"), offers()]).toEqual([true, ["添加设备"]]);
  AppData.deviceMap.clear();
  act(() => emit("device", message));
  expect(offers()).toEqual(["添加设备", "添加房间", "添加情景"]);

  cleanup();
  flags.__login__ = false;
  open();
  expect([isTextShown("此房间未创建情景模式，无可控设备"), offers()]).toEqual([true, []]);
});

test("without favorites, the page says where the devices are", () => {
  session.loaded = true;
  const hint = "设备在左侧的房间里。长按设备，再打开“设为常用”，它就会出现在这里";
  for (const device of AppData.deviceMap.values()) device.commonFlag = 1;
  AppData.roomMap.set("2", { roomId: 2, roomName: "attic" });
  open();
  expect(isTextShown(hint)).toBe(true);
  fireEvent.click(screen.getByRole("button", { name: "attic" }));
  expect(isTextShown(hint)).toBe(false);
  AppData.roomMap.clear();
  act(() => emit("room", message));
  expect([isTextShown(hint), isTextShown("添加房间")], "devices without a room").toEqual([false, true]);
});

test("the control sheet gets a new copy of the record after each report, and closes when the device is deleted", async () => {
  session.loaded = true;
  open();
  const openSheet = async () => {
    fireEvent.click(screen.getByText("lamp"));
    await nextPaint();
  };
  await openSheet();
  const first = views.at(-1)!;
  first.data.stateInfo = "changed";
  const lamp = AppData.deviceMap.get("lamp")!;
  expect(lamp.stateInfo).toBe("{}");

  // A new connection replaces all records.
  AppData.deviceMap.set("lamp", { ...lamp, stateInfo: '{"function":{}}' });
  notifyRecordChanged("d:lamp");
  await nextPaint();
  expect(isTextShown('{"function":{}}')).toBe(true);

  act(() => void expect(pressBackKey()).toBe(true));
  expect([screen.queryByRole("dialog"), pressBackKey()]).toEqual([null, false]);
  await openSheet();
  act(() => emit("device", message));
  expect(screen.queryByRole("dialog")).not.toBe(null);
  AppData.deviceMap.delete("lamp");
  act(() => emit("device", message));
  expect(screen.queryByRole("dialog")).toBe(null);

  AppData.deviceMap.set("lamp", lamp);
  act(() => emit("device", message));
  await openSheet();
  AppData.deviceMap.delete("lamp");
  notifyAllRecordsChanged();
  await nextPaint();
  expect(screen.queryByRole("dialog")).toBe(null);
});
