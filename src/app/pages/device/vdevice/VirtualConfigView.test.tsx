// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import {
  deleteInfraredVirtualDevice,
  manageVirtualDevice,
  queryVdeviceUseDk,
  updateInfraredVirtualDevice,
} from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { ScreenStack } from "#app/navigation/stack";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { press, toasts } from "#app/testing/page";
import { VirtualConfigView } from "./VirtualConfigView";

vi.mock(import("#app/communication/requests/DeviceRequests"));

const LAMPS = [
  { vdeviceId: 1, alias: "吊灯", channel: "1", roomId: "3", type: 1, commonFlag: 2, icon: 4 },
  { vdeviceId: 2, alias: "筒灯", channel: "3", roomId: "9", type: 1, commonFlag: "1", icon: "" },
  { vdeviceId: 3, alias: "插座", channel: "2", type: 1, commonFlag: 1 },
];
const SAVED = [
  { alias: "吊灯", channel: 1, roomId: 3, type: 1, commonFlag: 2, icon: 4 },
  { alias: "筒灯", channel: 3, roomId: 9, type: 1, commonFlag: "1", icon: 0 },
  { alias: "插座", channel: 2, roomId: undefined, type: 1, commonFlag: 1, icon: null },
];
const withId = (channel: Fields, index: number): Fields => ({ ...channel, vdeviceId: index + 1 });

/** Adds the master to the model, with this list. */
function master(vdeviceList?: Fields[], overrides: Fields = {}): DeviceRecord {
  const attachInfo = { maxVirtualNumber: 4 };
  const record = { deviceKey: "m", roomId: "3", deviceType: DeviceType.TYPE_FOUR_WAY_SWITCH, attachInfo, ...overrides };
  AppData.deviceMap.set("m", { ...record, vdeviceList } as never);
  return AppData.deviceMap.get("m")!;
}

/** Renders the view as on the edit page. */
function open(deviceData: Fields, functionCallBack = vi.fn()) {
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "edit", component: "edit" });
  const leave = vi.fn();
  render(
    <FakeEditPage leave={leave}>
      <VirtualConfigView
        navigator={stack}
        deviceData={deviceData as DeviceRecord}
        onFocusAction={() => {}}
        functionCallBack={functionCallBack}
      />
    </FakeEditPage>,
  );
  return { leave, top: () => stack.routes().at(-1)! };
}
const fields = () => screen.queryAllByLabelText<HTMLInputElement>("名称");
const names = () => fields().map(({ value }) => value);
const rename = (index: number, value: string) => fireEvent.change(fields()[index]!, { target: { value } });
const listOf = (request: typeof manageVirtualDevice) => vi.mocked(request).mock.lastCall?.[0];

/** Replies to a call of a request, by default to the first one. */
function answer(request: (...args: never[]) => void, reply: Fields | string, call = 0) {
  const [ok, fail] = vi.mocked(request).mock.calls[call]!.slice(-2) as unknown as ((reply: unknown) => void)[];
  act(() => (typeof reply === "string" ? fail!(reply) : ok!(reply)));
}

/** Saves while the cloud has these channels. */
function save(vDeviceList?: Fields[]) {
  press("保存");
  answer(queryVdeviceUseDk, { vDeviceList }, vi.mocked(queryVdeviceUseDk).mock.calls.length - 1);
}

beforeEach(() => {
  vi.resetAllMocks();
  flags.__login__ = true;
  Object.assign(session, { loaded: true, fromCache: false });
  AppData.roomMap = new Map([["3", { roomId: 3, roomName: "客厅" }]]);
});
afterEach(() => {
  AppData.deviceMap.clear();
});

test("saving sends the complete list, and the model doesn't change before the cloud's notice", () => {
  const list = [...LAMPS];
  const { leave, top } = open(master(list));
  expect(queryVdeviceUseDk).not.toHaveBeenCalled();
  save(LAMPS);
  expect(listOf(manageVirtualDevice)).toEqual({ masterDeviceKey: "m", vdeviceList: SAVED });
  answer(manageVirtualDevice, "网络请求失败");

  rename(0, "水晶灯");
  fireEvent.click(screen.getAllByRole("switch")[1]!);
  fireEvent.click(screen.getAllByRole("button", { name: /所属房间/ })[1]!);
  expect(top()).toMatchObject({ component: "ChangeRoomPage", params: { roomId: 9, isShowSave: false } });
  act(() => top().params!["changeRoomIdAction"]("3"));
  press("删除 插座");
  fireEvent.click(screen.getByRole("button", { name: "删除 筒灯" }), { detail: 2 });
  save(LAMPS);
  const changed = [
    { ...SAVED[0], alias: "水晶灯" },
    { ...SAVED[1], roomId: 3, commonFlag: 2 },
  ];
  expect(listOf(manageVirtualDevice)!["vdeviceList"]).toEqual(changed);
  expect(AppData.deviceMap.get("m")!.vdeviceList).toBe(list);
  expect(LAMPS.map(({ alias }) => alias)).toEqual(["吊灯", "筒灯", "插座"]);
  answer(manageVirtualDevice, {}, 1);
  expect([leave.mock.calls.length, toasts]).toEqual([1, ["网络请求失败", "保存成功"]]);
});

test.each([true, false])("channels can only be changed with a cloud login: %j", (isCloud) => {
  flags.__login__ = isCloud;
  open(master([...LAMPS]));
  expect(fields()[0]!.closest("[inert]") === null).toBe(isCloud);
});

test("saving keeps the changes that other phones made since the list was opened", () => {
  const shed = { alias: "棚灯", channel: 4, type: 1, commonFlag: 1, icon: 1 };
  open(master([...LAMPS, shed]));
  rename(1, "射灯");
  press("删除 插座");
  const [first, second, socket] = LAMPS;
  const added = { alias: "壁灯", channel: "5", roomId: 9, type: 1, commonFlag: 1, icon: 7 };
  save([added, { ...second!, roomId: "3", icon: 2 }, { ...first!, alias: "水晶灯" }, socket!].map(withId));
  expect(listOf(manageVirtualDevice)!["vdeviceList"]).toEqual([
    { ...SAVED[0], alias: "水晶灯" },
    { ...SAVED[1], alias: "射灯", roomId: 3, icon: 2 },
    { ...added, channel: 5 },
  ]);
  answer(manageVirtualDevice, "网络请求失败");

  // Deleted on another phone, but edited here.
  save([]);
  expect(listOf(manageVirtualDevice)!["vdeviceList"]).toEqual([{ ...SAVED[1], alias: "射灯" }]);
});

test("after a login from the cache nothing is saved before the cloud's channels are loaded", () => {
  session.loaded = false;
  open(master([LAMPS[0]!]));
  expect(names()).toEqual([]);
  press("保存");
  expect(manageVirtualDevice).not.toHaveBeenCalled();
  answer(queryVdeviceUseDk, { vDeviceList: LAMPS });
  rename(0, "水晶灯");
  // The reply to the request of the save arrives later, and the text typed in the meantime stays.
  answer(queryVdeviceUseDk, { vDeviceList: LAMPS }, 1);
  expect(names()).toEqual(["水晶灯", "筒灯", "插座"]);
  expect(manageVirtualDevice).toHaveBeenCalledOnce();
  expect(listOf(manageVirtualDevice)!["vdeviceList"]).toEqual([{ ...SAVED[0], alias: "水晶灯" }, ...SAVED.slice(1)]);
});

test.each<[what: string, reply: Fields | string, text: string]>([
  ["an error", "网络请求失败", "网络请求失败"],
  ["no list although the model contains channels", {}, "数据加载失败"],
  ["an invalid list", { vDeviceList: [{ alias: "吊灯" }] }, "数据加载失败"],
])("nothing is saved after %s instead of the channels, and the user can retry", (_, reply, text) => {
  session.loaded = false;
  open(master(LAMPS));
  answer(queryVdeviceUseDk, reply);
  screen.getByText(text);
  press("保存");
  answer(queryVdeviceUseDk, reply, 1);
  expect([toasts, vi.mocked(manageVirtualDevice).mock.calls]).toEqual([[text], []]);
  press("重试");
  answer(queryVdeviceUseDk, { vDeviceList: LAMPS }, 2);
  expect(names()).toEqual(["吊灯", "筒灯", "插座"]);
});

test.each([[undefined], [[]]])(
  "a list that is %j in the model is loaded from the cloud, because it may be incomplete",
  (list) => {
    open(master(list));
    answer(queryVdeviceUseDk, {});
    save();
    expect(listOf(manageVirtualDevice)).toEqual({ masterDeviceKey: "m", vdeviceList: [] });
  },
);

test("a name has a maximum length and can't be empty", () => {
  open(master(LAMPS));
  rename(0, "一二三四五六七八九十一二三四");
  rename(0, "一二三四五六七八九十一二三四a");
  expect([names()[0], toasts]).toEqual(["一二三四五六七八九十一二三四", ["已达到最大长度"]]);
  // While an input method composes a word, its letters aren't checked.
  fireEvent.compositionStart(fields()[1]!);
  rename(1, "abcdefghijklmnopqrstuvwxyz abc");
  expect([names()[1], toasts.length]).toEqual(["abcdefghijklmnopqrstuvwxyz abc", 1]);
  rename(1, "射灯");
  fireEvent.compositionEnd(fields()[1]!);
  expect(names()[1]).toBe("射灯");
  rename(2, "");
  press("保存");
  expect([toasts[1], vi.mocked(manageVirtualDevice).mock.calls]).toEqual(["名称不能为空", []]);
});

test.each([
  ["with room for more", true, 4, "AddNewVirtualPage"],
  ["that is full", true, 3, "edit"],
  ["with a gateway login", false, 4, "edit"],
])(
  "after adding to a list %s (cloud login: %j, maximum: %i), the top page is %s",
  (_, isCloud, maxVirtualNumber, page) => {
    flags.__login__ = isCloud;
    const { top } = open(master(LAMPS, { attachInfo: { maxVirtualNumber } }));
    press("点击添加关联设备");
    expect(top().component).toBe(page);
    expect(screen.queryAllByRole("button", { name: /^删除/ })).toHaveLength(isCloud ? 3 : 0);
    expect(names()).toHaveLength(3);
  },
);

test("a new row scrolls into view, because a long list would hide it", () => {
  const seen = vi.spyOn(Element.prototype, "scrollIntoView").mockImplementation(() => {});
  const { top } = open(master(LAMPS));
  press("点击添加关联设备");
  expect(seen).not.toHaveBeenCalled();
  const { selectDeviceList, callBack } = top().params as unknown as { selectDeviceList: Fields[]; callBack(): void };
  selectDeviceList.push({ alias: "新", channel: 4 });
  act(callBack);
  expect(seen.mock.contexts.map((row) => (row as Element).querySelector("input")!.value)).toEqual(["新"]);
});

/** A settings view that contains this one in a tab, and was opened with the cached home. */
function Host() {
  const [list, setList] = useState<Fields[]>([{ alias: "旧", channel: 1 }]);
  const [isShown, show] = useState(true);
  const reduced = { deviceKey: "m", deviceType: "panel", roomId: 3, maxVirtualNumber: 4, vdeviceList: list };
  return (
    <>
      <button type="button" onClick={() => show(!isShown)}>
        tab
      </button>
      {isShown && (
        <VirtualConfigView
          navigator={new ScreenStack(() => undefined)}
          deviceData={reduced}
          onFocusAction={() => {}}
          functionCallBack={setList}
        />
      )}
    </>
  );
}

test("a list in the tab of another settings view keeps its edits while it is hidden, and never shows cached channels", () => {
  session.loaded = false;
  render(<Host />);
  expect(names()).toEqual([]);
  answer(queryVdeviceUseDk, { vDeviceList: LAMPS });
  rename(1, "射灯");
  press("删除 吊灯");
  press("tab");
  press("tab");
  expect(names()).toEqual(["射灯", "插座"]);
  expect(queryVdeviceUseDk).toHaveBeenCalledOnce();
});

test("a remote that is stored in the cloud is deleted there first, and saved with its id", () => {
  const remotes = LAMPS.map((lamp) => ({ ...lamp, id: lamp.vdeviceId + 70 }));
  open(master(remotes, { deviceType: DeviceType.TYPE__INFRARED_TRANSPONDER_WIFI }));
  press("删除 筒灯");
  press("取消");
  expect(deleteInfraredVirtualDevice).not.toHaveBeenCalled();
  for (const [call, reply] of (["网络请求失败", {}] as const).entries()) {
    press("删除 筒灯");
    press("确定");
    expect(vi.mocked(deleteInfraredVirtualDevice).mock.calls[call]![0]).toEqual({ id: 72 });
    expect(names()).toHaveLength(3);
    answer(deleteInfraredVirtualDevice, reply, call);
  }
  expect([names(), toasts]).toEqual([["吊灯", "插座"], ["网络请求失败"]]);
  // Another phone has deleted the last one: a save can't restore it, and must not fail because of it.
  rename(1, "风扇");
  save(remotes.slice(0, 1));
  expect(manageVirtualDevice).not.toHaveBeenCalled();
  expect(listOf(updateInfraredVirtualDevice)!["vdeviceList"]).toEqual([
    { id: 71, alias: "吊灯", channel: 1, roomId: 3, type: 1, commonFlag: 2 },
  ]);
});

test("the only remote of a socket is deleted after a confirmation, and another one can be added", () => {
  const remote = { id: 7, vdeviceId: 7, alias: "空调", channel: 1, type: 61, commonFlag: 1 };
  const record = master([remote], {
    deviceType: DeviceType.TYPE_SOCKET_BLE_16A,
    attachInfo: { maxVirtualNumber: 1 },
  });
  const { top } = open(record);
  expect(screen.queryByText(/点击添加|重新配网/)).toBeNull();
  press("删除 空调");
  expect(deleteInfraredVirtualDevice).not.toHaveBeenCalled();
  press("确定");
  answer(deleteInfraredVirtualDevice, {});
  expect(names()).toEqual([]);
  press("点击添加遥控器");
  expect(top()).toMatchObject({ component: "AddSocketRemotePage", params: { rowData: record } });
  save([]);
  expect(listOf(updateInfraredVirtualDevice)).toEqual({ masterDeviceKey: "m", vdeviceList: [] });
});

test.each<[string | undefined, boolean, string[]]>([
  [undefined, true, ["broker信息不全，请删除后重新添加"]],
  [undefined, false, ["数据加载失败"]],
  ['{"brokerURL":"u","brokerName":"n"}', true, ["broker信息不全"]],
  ["{", true, ["broker信息不全"]],
  ['{"brokerURL":"u","brokerName":"n","brokerPassword":"p"}', true, []],
  ['{"brokerURL":"u","brokerName":"n","brokerPassword":""}', true, []],
])(
  "an IR blaster with the broker information %s (home loaded: %j) shows %j when it is connected to another network",
  (brokerInfo, loaded, expectedToasts) => {
    const { top } = open(master(LAMPS, { deviceType: DeviceType.TYPE__INFRARED_TRANSPONDER_WIFI, brokerInfo }));
    session.loaded = loaded;
    press("重新配网");
    expect(top().component).toBe("ConfigWifiFirstPage");
    act(() => top().params!["callBack"]());
    expect(toasts).toEqual(expectedToasts);
    expect(top().component === "ConfigWifiFirstPage").toBe(expectedToasts.length > 0);
  },
);
