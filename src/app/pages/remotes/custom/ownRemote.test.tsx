// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { VdeviceRecord } from "#app/base/records";
import {
  deleteKeyCodeInfraredVirtualDevice,
  getVirtualDeviceInfo,
  updateInfraredVirtualDevice,
} from "#app/communication/requests/DeviceRequests";
import { deviceLearn } from "#app/communication/requests/SocketHttpAddRemote";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { answer, isTextShown, open, press, pressAndHold, toasts } from "#app/testing/page";
import { loadTranslations } from "#app/translation/appText";
import { CustomRemoteEditor } from "./CustomRemoteEditor";
import { CustomTemplate } from "./CustomTemplate";
import { InfraredCustomDevice2 } from "./InfraredCustomDevice2";
import { type LearnType, layoutText, readKeys } from "./layout";
import { NewBtnLearnPage } from "./NewBtnLearnPage";

vi.mock(import("#app/communication/requests/DeviceRequests"));
vi.mock(import("#app/communication/requests/SocketHttpAddRemote"));

const KEYS = [
  { name: "开机", img: 1, keyCode: 0 },
  { name: "午睡", keyCode: 100 },
  { name: "静音档", keyCode: 101 },
];
const remote = (layout?: string): VdeviceRecord => ({ vdeviceId: 7, id: 7, masterDeviceKey: "m", layout });
const saved = () => {
  const [{ id, layout }] = vi.mocked(updateInfraredVirtualDevice).mock.lastCall![0]!["vdeviceList"];
  return [id, JSON.parse(layout)];
};
const name = (value: string) => fireEvent.change(screen.getByRole("textbox"), { target: { value } });
let model: VdeviceRecord;

beforeEach(() => {
  vi.clearAllMocks();
  flags.__login__ = true;
  model = remote();
  AppData.vDeviceMap = new Map([["7", model]]);
  vi.mocked(getVirtualDeviceInfo).mockImplementation((_, ok) => ok({ layout: model.layout }));
  session.loaded = true;
});

test.each([
  ["the cloud has no buttons", true, undefined, ["CustomSelectPage"]],
  ["the layout is invalid", true, "{", ["CustomSelectPage"]],
  ["only the cached home is loaded", false, undefined, []],
])(
  "a remote without buttons opens the page for selecting an appliance, unless only the cached home is loaded: %s",
  (_, loaded, layout, pushed) => {
    session.loaded = loaded;
    const [push, cancelCallback] = [vi.fn(), vi.fn()];
    const sheet = { navigator: { push }, cancelCallback, data: remote(layout) } as never;
    render(<InfraredCustomDevice2 {...(sheet as object as Parameters<typeof InfraredCustomDevice2>[0])} />);
    expect(push.mock.calls.map(([{ name }]) => name)).toEqual(pushed);
    expect(cancelCallback).toHaveBeenCalledTimes(pushed.length);
  },
);

test.each<[LearnType, page: string, key: string, btnInfo: object, index?: number]>([
  ["AIR", "CustomAirPage", "制冷+中风+23℃", { name: "制冷+中风+23℃", keyCode: 53 }, 6],
  ["AIR", "CustomAirPage", "开机", { name: "开机", img: 1, keyCode: 0 }, 0],
  ["TV", "CustomInfraredTV", "+", { name: "+", keyCode: 7 }],
  ["TV", "CustomInfraredTV", "OK", { name: "OK", keyCode: 6 }],
  ["TVBOX", "CustomInfraredTVBox", "菜单", { name: "菜单", img: 14, keyCode: 11 }],
  ["FAN", "CustomInfraredFan", "摇头", { name: "摇头", img: 19, keyCode: 8 }],
  ["FAN", "CustomInfraredFan", "添加", { name: "自定义", keyCode: 100 }],
])("%s: the template %s opens the page for teaching its button %s", (learnType, component, key, btnInfo, index) => {
  const data = remote();
  const { top } = open(CustomTemplate, { data }, { component });
  press(key);
  expect(top()).toMatchObject({ name: "NewBtnLearnPage", params: { btnInfo, learnType, data } });
  expect(top().params!["btnInfo"]).toEqual(btnInfo);
  expect(top().params!["index"]).toBe(index);
});

test.each([
  ["CustomAirPage", "Dry + 23℃", "除湿+23℃"],
  ["CustomInfraredTV", "Menu", "菜单"],
  ["CustomInfraredTVBox", "Menu", "Menu"],
])("in English the button of %s with the label %s is initially called %s", async (component, key, name) => {
  await loadTranslations("en");
  const { top } = open(CustomTemplate, { data: remote() }, { component });
  press(key);
  await loadTranslations("zh");
  expect(top().params!["btnInfo"].name).toBe(name);
});

test("a button is named, saved and then taught", () => {
  const data = remote(layoutText(KEYS, "AIR"));
  const { top } = open(NewBtnLearnPage, { data, btnInfo: KEYS[0], learnType: "AIR" });
  name("一二三四五六七八九十一");
  press("开始学习");
  expect(updateInfraredVirtualDevice).not.toHaveBeenCalled();
  name("小睡");
  press("开始学习");
  const keys = [{ ...KEYS[0], name: "小睡" }, KEYS[1], KEYS[2]];
  expect(saved()).toEqual([7, { btnList: keys, learnType: "AIR" }]);
  expect(deviceLearn).not.toHaveBeenCalled();
  answer(updateInfraredVirtualDevice);
  expect(vi.mocked(deviceLearn).mock.lastCall![0]).toEqual({ deviceKey: "m", id: 7, idType: 2, keyCode: 0 });
  // The remote already has its new buttons if it is opened again before the cloud's notice.
  expect(readKeys(model.layout)).toEqual(keys);
  answer(deviceLearn, "学习超时");
  expect(toasts.at(-1)).toBe("学习超时");
  press("完成");
  expect(top()).toMatchObject({ name: "EditBtnAirPage", params: { btnList: keys, learnType: "AIR" } });
});

test("a button that couldn't be saved isn't taught, and can be saved again with its new name", () => {
  const data = remote();
  open(NewBtnLearnPage, { data, btnInfo: KEYS[0], learnType: "AIR" });
  name("小睡");
  press("开始学习");
  answer(updateInfraredVirtualDevice, "no");
  expect([toasts, data.layout, vi.mocked(deviceLearn).mock.calls]).toEqual([["no"], undefined, []]);
  press("开始学习");
  expect(saved()[1].btnList).toEqual([{ ...KEYS[0], name: "小睡" }]);
});

test("a button whose new name couldn't be saved can be saved again", () => {
  vi.useFakeTimers();
  open(CustomRemoteEditor, {
    data: remote(layoutText(KEYS, "AIR")),
    btnList: KEYS,
    learnType: "AIR",
    pushType: "Edit",
  });
  pressAndHold(screen.getByRole("button", { name: "午睡" }));
  press("重命名");
  name("小睡");
  press("确定");
  answer(updateInfraredVirtualDevice, "no");
  expect([toasts, isTextShown("午睡")]).toEqual([["no"], true]);
  press("确定");
  expect(saved()[1].btnList[1]).toEqual({ name: "小睡", keyCode: 100 });
});

test("a deleted button is restored if the request fails, otherwise its code is deleted, too", () => {
  vi.useFakeTimers();
  const data = remote(layoutText(KEYS, "AIR"));
  open(CustomRemoteEditor, { data, btnList: KEYS, learnType: "AIR", pushType: "Edit" });
  const remove = () => {
    pressAndHold(screen.getByRole("button", { name: "午睡" }));
    press("删除");
  };
  remove();
  expect(isTextShown("午睡")).toBe(false);
  answer(updateInfraredVirtualDevice, "no");
  expect(isTextShown("午睡")).toBe(true);
  remove();
  answer(updateInfraredVirtualDevice);
  expect(vi.mocked(deleteKeyCodeInfraredVirtualDevice).mock.lastCall![0]).toMatchObject({ id: 7, keyCode: 100 });
  answer(deleteKeyCodeInfraredVirtualDevice, "no");
  expect([toasts, readKeys(data.layout)]).toEqual([["no"], [KEYS[0], KEYS[2]]]);
});

test("an editor includes a button that was taught on a page above it, however the user returns", () => {
  vi.useFakeTimers();
  const data = remote(layoutText(KEYS, "AIR"));
  open(CustomRemoteEditor, { data, btnList: KEYS, learnType: "AIR", pushType: "Edit" });
  const { unmount } = open(NewBtnLearnPage, { data, btnInfo: { name: "睡眠", keyCode: 3 }, learnType: "AIR" });
  press("开始学习");
  answer(updateInfraredVirtualDevice);
  unmount();
  pressAndHold(screen.getByRole("button", { name: "午睡" }));
  press("重命名");
  name("小睡");
  press("确定");
  expect(saved()[1].btnList.map((key: { name: string }) => key.name)).toEqual(["开机", "小睡", "静音档", "睡眠"]);
});

test("a new button doesn't replace one that another phone has added meanwhile, and a retry doesn't add it twice", () => {
  const data = remote(layoutText(KEYS, "AIR"));
  open(NewBtnLearnPage, { data, btnInfo: { name: "除霜", keyCode: 102 }, learnType: "AIR" });
  const others = [...KEYS, { name: "强风", keyCode: 102 }];
  model.layout = layoutText(others, "AIR");
  press("开始学习");
  expect(saved()[1].btnList).toEqual([...others, { name: "除霜", keyCode: 103 }]);
  // The request got lost, and the other phone adds another button.
  others.push({ name: "弱风", keyCode: 103 });
  model.layout = layoutText(others, "AIR");
  answer(updateInfraredVirtualDevice, "网络请求失败");
  press("开始学习");
  const all = [...others, { name: "除霜", keyCode: 104 }];
  expect(saved()[1].btnList).toEqual(all);
  // Only the reply got lost.
  model.layout = layoutText(all, "AIR");
  answer(updateInfraredVirtualDevice, "网络请求失败");
  press("开始学习");
  expect(saved()[1].btnList).toEqual(all);
  answer(updateInfraredVirtualDevice);
  expect(vi.mocked(deviceLearn).mock.lastCall![0]).toMatchObject({ keyCode: 104 });
});

test("a new button is saved again, with a free code, if another phone has replaced the buttons at the same time", () => {
  open(NewBtnLearnPage, {
    data: remote(layoutText(KEYS, "AIR")),
    btnInfo: { name: "强风", keyCode: 102 },
    learnType: "AIR",
  });
  press("开始学习");
  const theirs = [...KEYS, { name: "除霜", keyCode: 102 }];
  vi.mocked(getVirtualDeviceInfo).mockImplementationOnce((_, ok) => ok({ layout: layoutText(theirs, "AIR") }));
  answer(updateInfraredVirtualDevice);
  expect(saved()[1].btnList).toEqual([...theirs, { name: "强风", keyCode: 103 }]);
  answer(updateInfraredVirtualDevice);
  expect(vi.mocked(deviceLearn).mock.lastCall![0]).toMatchObject({ keyCode: 103 });
});

test("saving keeps the buttons that another phone has added since the remote was opened", () => {
  vi.useFakeTimers();
  const data = remote(layoutText(KEYS, "AIR"));
  const theirs = { name: "除霜", keyCode: 102 };
  model.layout = layoutText([...KEYS, theirs], "AIR");
  const { top, unmount } = open(CustomTemplate, { data }, { component: "CustomAirPage" });
  press("添加");
  const { btnInfo } = top().params as { btnInfo: object };
  expect(btnInfo).toEqual({ name: "自定义", keyCode: 103 });
  unmount();
  const teaching = open(NewBtnLearnPage, { data, btnInfo, learnType: "AIR" });
  press("开始学习");
  expect(saved()[1].btnList).toEqual([...KEYS, theirs, btnInfo]);
  teaching.unmount();
  open(CustomRemoteEditor, { data, btnList: KEYS, learnType: "AIR", pushType: "Edit" });
  pressAndHold(screen.getByRole("button", { name: "午睡" }));
  press("删除");
  expect(saved()[1].btnList).toEqual([KEYS[0], KEYS[2], theirs]);
});
