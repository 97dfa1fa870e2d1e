// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { manageVirtualDevice, queryVdeviceUseDk } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { ScreenStack } from "#app/navigation/stack";
import { backgroundMusicSearchHost } from "#app/platform/BackgroundMusicModule";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { advanceTimers, answer, isTextShown, open as openPage, press, toasts } from "#app/testing/page";
import { AddNewVirtualPage } from "./AddNewVirtualPage";
import { VirtualConfigBackgroungMusicView } from "./VirtualConfigBackgroungMusicView";

vi.mock(import("#app/communication/requests/DeviceRequests"));
vi.mock(import("#app/platform/BackgroundMusicModule"));

const ROOMS = ["客厅", "卧室", "书房"].map((roomName, index) => ({ roomId: `0${index}`, roomName }));
const deviceOf = (channel: number, overrides: Fields = {}) => ({
  alias: ROOMS[channel]!.roomName,
  channel,
  roomId: 3,
  type: 47,
  commonFlag: 1,
  remark: JSON.stringify({ roomId: `0${channel}` }),
  ...overrides,
});

function open(vdeviceList: Fields[]) {
  const host = { deviceKey: "77", roomId: "3", deviceType: DeviceType.TYPE_BACKGROUNG_MUSIC, vdeviceList };
  AppData.deviceMap.set("77", host as unknown as DeviceRecord);
  const stack = new ScreenStack(() => undefined);
  render(
    <FakeEditPage leave={() => {}}>
      <VirtualConfigBackgroungMusicView
        navigator={stack}
        deviceData={host as unknown as DeviceRecord}
        onFocusAction={() => {}}
        functionCallBack={() => {}}
        controlRightBtnHidden={() => {}}
      />
    </FakeEditPage>,
  );
  return () => stack.routes().at(-1);
}
const names = () => screen.queryAllByLabelText<HTMLInputElement>("名称").map(({ value }) => value);

beforeEach(() => {
  vi.resetAllMocks();
  flags.__login__ = true;
  Object.assign(session, { loaded: true, fromCache: false });
  AppData.BackgroundMusicDevList = [{ deviceId: 77, backgroundMusicRoomList: ROOMS }];
});

test("a room is added, and saved with the channels that the cloud currently has", () => {
  const list = [deviceOf(0, { channel: "0", vdeviceId: 1 }), deviceOf(2, { vdeviceId: 2 })];
  const top = open(list);
  press("点击添加关联设备");
  const { unmount } = openPage(AddNewVirtualPage, top()!.params);
  expect(screen.getAllByRole("button", { name: /客厅|卧室|书房/ }).map(({ textContent }) => textContent)).toEqual(
    expect.arrayContaining(["卧室"]),
  );
  press("卧室");
  unmount();
  expect(names()).toEqual(["客厅", "书房", "卧室"]);
  press("删除 书房");

  press("保存");
  // Another phone has renamed one in the meantime.
  answer(queryVdeviceUseDk, { vDeviceList: [{ ...list[0], alias: "大厅" }, list[1]] });
  const saved = [deviceOf(0, { alias: "大厅" }), deviceOf(1)];
  expect(vi.mocked(manageVirtualDevice).mock.lastCall![0]).toEqual({ masterDeviceKey: "77", vdeviceList: saved });
});

test("no room can be added if all rooms of the music host have been added", () => {
  const top = open([0, 1, 2].map((channel) => deviceOf(channel, { vdeviceId: channel + 1 })));
  press("点击添加关联设备");
  expect(top()).toBeUndefined();
});

test("a missing host is searched for before an error is shown, and its rooms appear when it is found", () => {
  vi.useFakeTimers();
  // Another host that was found earlier doesn't count.
  AppData.BackgroundMusicDevList = [{ deviceId: "78", backgroundMusicRoomList: ROOMS }];
  open([deviceOf(0, { vdeviceId: 1 })]);
  advanceTimers(3999);
  expect([toasts, isTextShown("搜索中")]).toEqual([[], true]);
  advanceTimers(1);
  expect(toasts).toEqual(["搜索设备失败，请点击重试"]);
  press("点击重试");
  expect(backgroundMusicSearchHost).toHaveBeenCalledTimes(2);
  act(() => emit(EmittertType.kHostIPDidReceiveNotification, { arg: { deviceId: "77", deviceIp: "10.0.0.9" } }));
  advanceTimers(5000);
  expect([names(), toasts.length]).toEqual([["客厅"], 1]);
});

test("while the music host isn't found, the list of its rooms is saved unchanged", () => {
  AppData.BackgroundMusicDevList = undefined;
  const list = [deviceOf(0, { vdeviceId: 1 })];
  open(list);
  press("保存");
  answer(queryVdeviceUseDk, { vDeviceList: list });
  expect(vi.mocked(manageVirtualDevice).mock.lastCall![0]).toEqual({
    masterDeviceKey: "77",
    vdeviceList: [deviceOf(0)],
  });
});
