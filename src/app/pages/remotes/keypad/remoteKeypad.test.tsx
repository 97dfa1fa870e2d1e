// @vitest-environment happy-dom
import { render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { VdeviceRecord } from "#app/base/records";
import { updateInfraredVirtualDevice } from "#app/communication/requests/DeviceRequests";
import {
  checkDeviceButtonInfo,
  deviceLearn,
  deviceLearnControl,
  deviceMatchControl,
  infraredMatch,
} from "#app/communication/requests/SocketHttpAddRemote";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { answer, isTextShown, open, press, pressAndHold, toasts } from "#app/testing/page";
import { KeypadMatchPage } from "./KeypadMatchPage";
import { NewFanConPage, NewInfraredFan, NewInfraredTV, NewInfraredTVBox, NewTVConPage } from "./keypadRemotes";

vi.mock(import("#app/communication/requests/SocketHttpAddRemote"));
vi.mock(import("#app/communication/requests/DeviceRequests"));
beforeEach(() => vi.resetAllMocks());

const REMOTE = { id: 7, vdeviceId: 7, masterDeviceKey: "M", alias: "电视", type: "62", roomId: 3, channel: 2 };
const NAMED = { deviceKey: "M", id: 7, idType: 2 };
const key = (name: string) => screen.getByRole("button", { name });
const isLearned = (name: string) => !key(name).classList.contains("unlearned");
const learnedKeys = () =>
  Array.from(document.querySelectorAll("button:not(.unlearned)[aria-label]"), (one) => one.getAttribute("aria-label"));
const bodies = (request: (...args: never[]) => void) => vi.mocked(request).mock.calls.map(([body]) => body);

/** Renders the control view of the remote. `repaint` renders it with a new copy of the record, as after each report. */
function sheet(View: typeof NewInfraredTV, change: Partial<VdeviceRecord>) {
  const navigator = new ScreenStack(() => undefined);
  const cancelCallback = vi.fn();
  const view = (more: Partial<VdeviceRecord>) => (
    <View
      {...({ navigator, cancelCallback, data: { ...REMOTE, ...more } } as unknown as ControlViewProps<VdeviceRecord>)}
    />
  );
  const { rerender } = render(view(change));
  return { navigator, cancelCallback, repaint: (more: Partial<VdeviceRecord>) => rerender(view(more)) };
}

test.each([
  [NewInfraredTV, "2"],
  [NewInfraredTVBox, "11"],
  [NewInfraredFan, "7"],
])("the control view of a remote that isn't set up opens the list of brands once", (View, rowType) => {
  const { navigator, cancelCallback, repaint } = sheet(View, { controlType: "0" });
  repaint({ controlType: "0" });
  expect(cancelCallback).toHaveBeenCalledOnce();
  expect(navigator.routes()).toMatchObject([
    { name: "SocketChooseBrandPage", params: { rowType, rowData: { id: 7 } } },
  ]);
  expect(checkDeviceButtonInfo).not.toHaveBeenCalled();
});

test("a button without a code is taught after a confirmation, and then looks learned", () => {
  const { repaint } = sheet(NewInfraredTV, { controlType: "2" });
  answer(checkDeviceButtonInfo, [{ keyCode: 0, state: "1" }, { keyCode: 2, state: 0 }, { keyCode: 2 }, {}]);
  expect(learnedKeys()).toEqual(["开/关"]);

  press("开/关");
  answer(deviceLearnControl, { code: "0" });
  expect(toasts).toEqual(["控制信息发送成功"]);

  press("上");
  answer(deviceLearnControl, { code: 1 });
  expect(bodies(deviceLearnControl)).toEqual([0, 2].map((keyCode) => ({ ...NAMED, keyCode })));
  press("确定");
  repaint({ controlType: "2", alias: "新" });
  answer(deviceLearn);
  expect(bodies(deviceLearn)).toEqual([{ ...NAMED, keyCode: 2 }]);
  expect(toasts.at(-1)).toBe("学习成功");
  expect(isTextShown("学习中")).toBe(true);
  answer(checkDeviceButtonInfo, [{ keyCode: 2, state: 1 }]);
  expect(learnedKeys()).toEqual(["上"]);
  expect(document.querySelector(".pad.unlearned")).toBeNull();
});

test("a remote with a code set can send all its buttons, and a long press can teach them", () => {
  vi.useFakeTimers();
  sheet(NewInfraredFan, { controlType: 1 });
  answer(checkDeviceButtonInfo, []);
  expect(isLearned("摇头")).toBe(true);
  press("摇头");
  answer(deviceMatchControl, "离线");
  expect(toasts).toEqual(["离线"]);
  pressAndHold(key("风类"));
  press("确定");
  answer(deviceLearn, "没有");
  expect(bodies(deviceMatchControl)).toEqual([{ ...NAMED, keyCode: 8 }]);
  expect(bodies(deviceLearn)).toEqual([{ ...NAMED, keyCode: 10 }]);
  expect(checkDeviceButtonInfo).toHaveBeenCalledOnce();
});

test("nothing is sent before the remote's id is loaded, because the cached home doesn't contain it", () => {
  vi.useFakeTimers();
  const { repaint } = sheet(NewInfraredTV, { id: undefined });
  press("开/关");
  pressAndHold(key("开/关"));
  expect(isTextShown("确定")).toBe(false);
  expect(checkDeviceButtonInfo).not.toHaveBeenCalled();
  repaint({ controlType: 2 });
  expect(bodies(checkDeviceButtonInfo)).toEqual([NAMED]);
});

test("the selected code set is saved, and can be saved again after an error", () => {
  const rowData = { ...REMOTE, controlType: 0 };
  const irextList = [{ id: "31" }, { id: "32" }];
  const { stack, top } = open(KeypadMatchPage, { rowData, rowType: "11", irextList });
  press("换一个1/2");
  press("9");
  answer(infraredMatch);
  expect(bodies(infraredMatch)).toEqual([{ deviceKey: "M", id: "32", keyCode: 23 }]);
  press("能匹配");
  answer(updateInfraredVirtualDevice, "失败");
  press("能匹配");
  const { id, alias, type, roomId, channel, masterDeviceKey } = REMOTE;
  const kept = { id, alias, type, roomId, channel, masterDeviceKey, controlType: 1, category: "11", remoteIndexId: 32 };
  expect(bodies(updateInfraredVirtualDevice)).toEqual([{ vdeviceList: [kept] }, { vdeviceList: [kept] }]);
  expect(top().name).toBe("page");
  answer(updateInfraredVirtualDevice);
  expect(stack.routes()).toMatchObject([{ name: "below" }]);
});

test("if no code set works, the user can teach the buttons", () => {
  const { top } = open(KeypadMatchPage, {
    rowData: { ...REMOTE, controlType: 0 },
    rowType: "2",
    irextList: [{ id: 1 }],
  });
  expect(isTextShown("去学习")).toBe(false);
  press("换一个1/1");
  press("去学习");
  press("确定");
  answer(updateInfraredVirtualDevice);
  expect(bodies(updateInfraredVirtualDevice)).toEqual([{ vdeviceList: [{ id: 7, controlType: 2 }] }]);
  expect(top()).toMatchObject({ name: "NewTVConPage", params: { data: { id: 7, controlType: 2 }, showType: "learn" } });
});

test.each([
  [NewTVConPage, 0],
  [NewFanConPage, 1],
])("the pages for teaching ask for a confirmation before they learn a button, and send nothing else", (Page, lists) => {
  open(Page, { data: { ...REMOTE, controlType: 2 }, showType: "learn" });
  expect(checkDeviceButtonInfo).toHaveBeenCalledTimes(lists);
  if (lists) answer(checkDeviceButtonInfo, []);
  press("菜单");
  press("取消");
  expect(deviceLearn).not.toHaveBeenCalled();
  press("菜单");
  press("确定");
  answer(deviceLearn);
  answer(checkDeviceButtonInfo, [{ keyCode: lists ? 13 : 11, state: 1 }]);
  expect(learnedKeys()).toContain("菜单");
  expect(isLearned("主页")).toBe(false);
  expect(deviceLearnControl).not.toHaveBeenCalled();
});
