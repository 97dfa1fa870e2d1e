// @vitest-environment happy-dom
import { screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import { flags } from "#app/base/flags";
import { bindGateway, getDeviceInfo } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { pressBackKey } from "#app/navigation/backKey";
import type { WifiSetupInputs } from "#app/pages/adding/form/openWifiSetup";
import { advanceTimers, answer, isTextShown, open, press, toasts, type } from "#app/testing/page";
import { AddDiraruGatewayPage } from "./AddDiraruGatewayPage";
import { AddGatewayandIndoor } from "./AddGatewayandIndoor";
import { AddGatewayPage } from "./AddGatewayPage";

vi.mock(import("#app/communication/requests/DeviceRequests"));

/** Serial numbers of one device of each kind. */
const SN = {
  plain: "317310101016000000000001",
  other: "320330100016000000000001",
  smart: "320310100036000000000002",
  socket: "320310100056000000000003",
  multifunctional: "320310100046000000000004",
  indoor: "320530100016000000000005",
  terminal: "320310200016000000000006",
  fourInch: "320310200066000000000007",
};
const WANTED = { sn: "", gatewayDeviceKey: "", isReplace: false, roomId: "", roomName: "" };

const replaced: unknown[] = [];
addListener("replace", (notice) => replaced.push(notice));

function openForm(sn: string, more: object = {}) {
  const page = open(AddGatewayandIndoor, { ...WANTED, scanResult: `SN:${sn}\nDK:6A01 `, ...more });
  answer(getDeviceInfo, { sn, deviceKey: "6A01", typeName: "网关 QZ-1" });
  toasts.length = 0;
  return page;
}
/** Completes the network setup screen that was opened for the gateway. */
function setUp({ stack, top }: ReturnType<typeof open>, device = { SN: "", DK: "" }) {
  const screen = top();
  stack.remove(screen);
  (screen.params as unknown as WifiSetupInputs).done(device);
}
const calls = () => vi.mocked(bindGateway).mock.calls.length;

beforeEach(() => {
  flags.__login__ = true;
  AppData.houseId = 7;
  replaced.length = 0;
  vi.clearAllMocks();
  vi.useFakeTimers();
});

test("requests the device of a code, and names it after its type", () => {
  open(AddGatewayandIndoor, { ...WANTED, scanResult: `SN:${SN.plain}DK:6A01` });
  expect(vi.mocked(getDeviceInfo).mock.lastCall![0]).toMatchObject({ sn: SN.plain, deviceKey: "6A01" });
  answer(getDeviceInfo, { sn: SN.smart, deviceKey: "6A02", typeName: "智能网关 QZ-G1" });
  expect(screen.getByLabelText<HTMLInputElement>("名称：").value).toBe("智能网关");
  expect([toasts, isTextShown(SN.smart), isTextShown("6A02"), isTextShown("点击这里直接添加。")]).toEqual([
    ["获取设备信息成功"],
    true,
    true,
    true,
  ]);
});

test("uses the data in the code if the request for the device fails, and keeps a name that the user has entered", () => {
  open(AddGatewayandIndoor, { ...WANTED, scanResult: `SN:${SN.indoor}DK:6A01` });
  answer(getDeviceInfo, "网络请求失败");
  press("添加");
  type("名称：", "门厅");
  press("添加");
  advanceTimers(0);
  expect(toasts).toEqual(["网络请求失败", "名称不能为空"]);
  expect(vi.mocked(bindGateway).mock.lastCall![0]).toMatchObject({
    sn: SN.indoor,
    houseId: 7,
    alias: "门厅",
    flag: null,
  });
  answer(getDeviceInfo, { typeName: "室内机" });
  expect(screen.getByLabelText<HTMLInputElement>("名称：").value).toBe("门厅");
});

test.each([
  ["", {}, "名称不能为空"],
  ["灯😀", {}, "名称不能包含Emoji表情"],
  ["一二三四五六七八九十一二三四", {}, "名称过长"],
  ["一二三四五六七八九十一二三a", { isReplace: true, sn: SN.plain }, "选择相同类型设备替换"],
])("rejects the name %j with %j: %s", (name, more, refusal) => {
  openForm(SN.indoor, more);
  type("名称：", name);
  press("添加");
  advanceTimers(60_000);
  expect([toasts, calls()]).toEqual([[refusal], 0]);
});

test("doesn't bind a gateway without a serial number", () => {
  open(AddGatewayandIndoor, { ...WANTED, scanResult: "" });
  type("名称：", "a");
  press("添加");
  expect(toasts).toEqual(["二维码或输入设备信息错误，请重新扫描或输入"]);
});

test.each(["indoor", "terminal", "fourInch"] as const)(
  "%s: sends one request, and after a success also closes the page that scanned the code",
  (kind) => {
    const { top } = openForm(SN[kind], { isReplace: true, sn: SN[kind] });
    press("添加");
    advanceTimers(0);
    answer(bindGateway, "设备已被绑定");
    advanceTimers(60_000);
    expect([toasts.splice(0), calls(), top().name]).toEqual([["设备已被绑定"], 1, "page"]);
    press("添加");
    advanceTimers(0);
    answer(bindGateway);
    expect([toasts, top().name, replaced]).toEqual([["添加成功"], "below", [{ mType: "0", mDeviceKey: "6A01" }]]);
    expect(vi.mocked(bindGateway).mock.lastCall![0].flag).toBe(1);
  },
);

test.each([
  ["smart", "diraruGateway"],
  ["socket", "diraruGateway"],
  ["multifunctional", "multifunctionalGateway"],
] as const)("%s: sets up its network as a %s, then retries until the gateway is online", (kind, gatewayType) => {
  const page = openForm(SN[kind]);
  press("添加");
  const { component, params } = page.top();
  expect([component, params]).toMatchObject(["AddDiraruGatewayPage", { gatewayType, deviceKey: "6A01" }]);
  page.stack.pop();
  (params as { callBack(): void }).callBack();
  advanceTimers(20_999);
  expect(calls()).toBe(0);
  advanceTimers(1);
  for (const attempt of [1, 2, 3, 4]) {
    answer(bindGateway, `offline ${attempt}`);
    advanceTimers(4999);
    expect(calls()).toBe(attempt);
    advanceTimers(1);
  }
  expect([calls(), toasts]).toEqual([5, []]);
  answer(bindGateway);
  expect([toasts, page.top().name]).toEqual([["添加成功"], "below"]);
});

test("shows the fifth error, and has five attempts again after the next tap", () => {
  const { top } = openForm(SN.multifunctional, { addType: "scan" });
  for (const run of [1, 2]) {
    press("添加");
    advanceTimers(1000);
    for (let attempt = 1; attempt <= 5; attempt++) {
      answer(bindGateway, `offline ${attempt}`);
      advanceTimers(5000);
    }
    expect([calls(), toasts.splice(0), top().name]).toEqual([5 * run, ["offline 5"], "page"]);
  }
});

test("going back cancels the retries, and ignores the pending reply", () => {
  const { unmount } = openForm(SN.smart);
  type("名称：", "loft");
  press("点击这里直接添加。");
  advanceTimers(1000);
  answer(bindGateway, "offline");
  advanceTimers(5000);
  // The loading overlay doesn't handle the back key.
  expect([isTextShown("正在添加"), pressBackKey()]).toEqual([true, false]);
  unmount();
  answer(bindGateway, "offline");
  advanceTimers(60_000);
  expect([calls(), toasts]).toEqual([2, []]);
});

test("closes only the pages for this device if another page is on top", () => {
  const { stack, top } = openForm(SN.smart);
  press("点击这里直接添加。");
  advanceTimers(1000);
  stack.push({ name: "alarm", component: "alarm" });
  answer(bindGateway);
  expect([top().name, stack.routes().length]).toEqual(["alarm", 2]);
});

test("other gateways are brought online with a guide; after a reset they are added with one tap", () => {
  const form = openForm(SN.other, { isReplace: true, sn: SN.other });
  press("添加");
  const { component, params } = form.top();
  expect([component, calls()]).toEqual(["AddGateway", 0]);
  form.unmount();

  const { top } = open(AddGatewayPage, params);
  press("网关SYS灯未进入慢闪状态，怎么办？");
  press("我已重置");
  expect(isTextShown("1、网关接通电源")).toBe(true);
  advanceTimers(0);
  answer(bindGateway);
  expect([toasts, top().name, replaced]).toEqual([["添加成功"], "below", [{ mType: "0", mDeviceKey: "6A01" }]]);
});

test("after adding a gateway from the form of another device, the user is back in this form", () => {
  const start = { name: "ScanandInputPage", component: "ScanandInputPage" };
  const lamp = { name: "AddPLC", component: "AddPLC" };
  for (const [sn, more, between] of [
    [SN.indoor, {}, []],
    [SN.smart, { addType: "scan" }, ["ManualInput"]],
  ] as const) {
    const { stack, top, unmount } = openForm(sn, more);
    const form = top();
    stack.pop();
    for (const route of [start, lamp, { ...start }, ...between.map((name) => ({ name, component: name })), form])
      stack.push(route);
    press("添加");
    advanceTimers(1000);
    answer(bindGateway);
    expect([toasts.at(-1), top()]).toEqual(["添加成功", lamp]);
    unmount();
  }
});

test("a gateway without a code reports its serial number, and its form replaces the guide", () => {
  const page = open(AddDiraruGatewayPage, { ...WANTED, type: "scanDevice", gatewayType: "diraruGateway", roomId: 3 });
  press("下一步");
  setUp(page, { SN: SN.smart, DK: "6A01" });
  const { component, params } = page.top();
  expect([component, params]).toEqual([
    "AddGatewayandIndoor",
    { ...WANTED, roomId: 3, addType: "scan", scanResult: `SN:${SN.smart}DK:6A01` },
  ]);
  expect(page.stack.routes().length).toBe(2);
});

test("connects an existing gateway to another network", () => {
  vi.stubGlobal("navigator", { connection: { type: "cellular" }, language: "zh-CN" });
  const page = open(AddDiraruGatewayPage, {
    type: "settingWifi",
    gatewayType: "multifunctionalGateway",
    deviceKey: "G",
  });
  press("下一步");
  expect([toasts.splice(0), page.top().name]).toEqual([["请开启您的WiFi"], "page"]);
  vi.unstubAllGlobals();
  press("下一步");
  expect(page.top().params).toMatchObject({ gatewayType: "multifunctionalGateway", deviceKey: "G" });
  setUp(page);
  expect([toasts, page.top().name, calls()]).toEqual([["配置网关网络成功"], "below", 0]);
});
