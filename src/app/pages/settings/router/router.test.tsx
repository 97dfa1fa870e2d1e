// @vitest-environment happy-dom
import { act, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { publishToRouterWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { pressBackKey } from "#app/navigation/backKey";
import { saveQuickSetup } from "#app/platform/routerLink";
import { advanceTimers, isTextShown, open, press, toasts, type } from "#app/testing/page";
import { OneKeySetPage } from "./OneKeySetPage";
import { RestartRouterPage } from "./RestartRouterPage";
import { RouterListPage } from "./RouterListPage";
import { RouterSetPage } from "./RouterSetPage";
import { WifiSetPage } from "./WifiSetPage";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishToRouterWithResult: vi.fn() }));
vi.mock(import("#app/platform/routerLink"), () => ({
  readQuickSetup(done) {
    done(true, JSON.stringify(QUICK));
    return () => undefined;
  },
  saveQuickSetup: vi.fn(() => () => undefined),
}));

const sent = vi.mocked(publishToRouterWithResult);
const saved = vi.mocked(saveQuickSetup);
const order = () => JSON.parse(sent.mock.lastCall![1]);
const reply = (data: unknown, key = "r1"): void =>
  act(() => emit("router", { topic: `u/${key}/router${key}`, data: JSON.stringify(data) }));
/** Saves a form, which first reads the router's current settings. */
const save = (newest: unknown): void => {
  press("保存");
  reply(newest);
};

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  AppData.domain = "u";
});

const WIFI = {
  opIdentification: "wifiinfo-get",
  ...{ wifiSwitch: "on", wifiName: "home", wifiPW: "12345678", encrypt: "2", signalLevel: "1" },
};
const QUICK = {
  opIdentification: "rapid-get",
  routerInterNet: { adsl: "0" },
  routerWifiInFo: { wifiName: "home", wifiPW: "12345678", encrypt: "2" },
};

test("lists the routers, and opens only those that are online", () => {
  AppData.gatewayMap = new Map();
  const empty = open(RouterListPage);
  expect(isTextShown("暂无网络设备")).toBe(true);
  empty.unmount();
  const gateways = [
    { deviceKey: "r1", sn: "3173301A1", alias: "hall" },
    { deviceKey: "r2", sn: "3203301A1", alias: "attic", offline: true },
    { deviceKey: "g", sn: "3123301A1", alias: "gate" },
  ];
  AppData.gatewayMap = new Map(gateways.map((gateway) => [gateway.deviceKey, gateway]));
  const { top } = open(RouterListPage);
  expect(isTextShown("gate")).toBe(false);
  press("attic");
  expect([toasts, top().name]).toEqual([["网关不在线"], "page"]);
  press("hall");
  expect(top()).toMatchObject({ name: "hall", component: "RouterSetPage", params: { data: gateways[0] } });
  gateways[1]!.offline = false;
  act(() => emit("deviceState", { data: "{}" }));
  press("attic");
  expect(top().name, "it is online again").toBe("attic");
});

test.each([
  [QUICK, "获取成功", "OneKeySetPage"],
  // The reply determines which page opens.
  [WIFI, "获取成功", "WifiSetPage"],
  [{ opIdentification: "other" }, "获取失败", "page"],
  [{ opIdentification: "rapid-get", resultCode: "1" }, undefined, "page"],
  [{ opIdentification: "rapid-get", resultCode: "0" }, "获取失败", "page"],
  ["no record", "获取失败", "page"],
])("the menu reads the settings before it opens their page: %j", (answer, toast, page) => {
  const { top } = open(RouterSetPage, { data: { deviceKey: "r1" } });
  press("一键快速设置");
  expect(sent).toHaveBeenCalledWith("r1", '{"opIdentification":"rapid-get"}');
  reply(WIFI, "r12");
  expect([toasts, top().component], "the message of another router").toEqual([[], "page"]);
  reply(answer);
  expect([toasts.at(-1), top().component]).toEqual([toast, page]);
  advanceTimers(20_000);
  expect(toasts.length).toBe(toast ? 1 : 0);
});

test("shows a timeout without a reply, and ignores a later one", () => {
  const { top } = open(WifiSetPage, { dk: "r1", data: WIFI });
  press("保存");
  advanceTimers(19_999);
  expect(toasts).toEqual([]);
  advanceTimers(1);
  expect(toasts).toEqual(["超时，请重试"]);
  reply({ resultCode: "1" });
  expect([toasts.length, top().name]).toEqual([1, "page"]);
});

test("going back after a change asks whether to save, and isn't possible while saving", () => {
  const { top, unmount } = open(WifiSetPage, { dk: "r1", data: WIFI });
  type("WIFI名称", "attic");
  press("返回");
  expect(top().name).toBe("page");
  press("不保存");
  expect([top().name, sent.mock.calls]).toEqual(["below", []]);
  unmount();
  open(WifiSetPage, { dk: "r1", data: WIFI });
  save(WIFI);
  expect(pressBackKey()).toBe(true);
  reply({ resultCode: "1" });
  expect(toasts).toEqual(["设置成功"]);
});

test("two quick taps restart the router once", () => {
  open(RestartRouterPage, { dk: "r1" });
  const button = screen.getByRole("button", { name: "重启路由器网关" });
  act(() => {
    button.click();
    button.click();
  });
  expect(sent).toHaveBeenCalledOnce();
  reply({ resultCode: "0" });
  press("重启路由器网关");
  expect(sent).toHaveBeenCalledTimes(2);
});

test("ignores the reply and the timeout after the page has closed", () => {
  const { unmount } = open(RouterSetPage, { data: { deviceKey: "r1" } });
  press("无线网络设置");
  unmount();
  reply(WIFI);
  advanceTimers(20_000);
  expect(toasts).toEqual([]);
});

test.each([
  ["Wi-Fi", WifiSetPage, WIFI, {}, "设置成功"],
  ["Wi-Fi", WifiSetPage, WIFI, { resultCode: "2" }, "设置失败"],
  ["quick setup", OneKeySetPage, QUICK, { resultCode: "1" }, "设置成功"],
  ["quick setup", OneKeySetPage, QUICK, {}, "设置失败"],
  ["restart", RestartRouterPage, {}, { resultCode: "1" }, "重启成功，连接约1分钟后恢复"],
  ["restart", RestartRouterPage, {}, { resultCode: "0" }, "重启失败"],
  ["restart", RestartRouterPage, {}, {}, undefined],
])("%s shows the result in the router's reply (case %#)", (_case, Page, data, answer, toast) => {
  const { top } = open(Page as typeof WifiSetPage, { dk: "r1", data });
  if (Page === RestartRouterPage) press("重启路由器网关");
  else save(data);
  reply(answer);
  expect([toasts.at(-1), top().name]).toEqual([toast, toast?.includes("成功") ? "below" : "page"]);
});

test.each<[object, string, object]>([
  [{ signalLevel: "9" }, "穿墙模式", { signalLevel: "2" }],
  [{ wifiSwitch: undefined }, "开启", {}],
  [{ wifiSwitch: "1" }, "关闭", { wifiSwitch: "off" }],
])("a selection is required before saving if the router has sent no valid value: %j", (told, choice, chosen) => {
  open(WifiSetPage, { dk: "r1", data: { ...WIFI, ...told } });
  press("保存");
  expect([toasts, sent.mock.calls]).toEqual([["请选择一项"], []]);
  press(choice);
  type("WIFI名称", "attic");
  press("保存");
  // Disconnecting other devices must be confirmed.
  if (choice === "关闭") {
    expect(sent).not.toHaveBeenCalled();
    press("确定");
  }
  reply({ ...WIFI, ...told });
  expect(order()).toEqual({ ...WIFI, opIdentification: "wifiinfo-set", wifiName: "attic", ...chosen });
});

const BY_ANOTHER_PHONE = { wifiPW: "87654321", signalLevel: "2" };
test.each<[string, string, object, object]>([
  ["WIFI名称", "attic", BY_ANOTHER_PHONE, { ...BY_ANOTHER_PHONE, wifiName: "attic" }],
  ["WIFI密码", "abcdefgh", { encrypt: "0", wifiPW: "", wifiName: "attic" }, { wifiPW: "abcdefgh", wifiName: "attic" }],
])("saving a new %s keeps what another phone has changed", (label, text, changes, saved) => {
  open(WifiSetPage, { dk: "r1", data: WIFI });
  type(label, text);
  save({ ...WIFI, ...changes });
  expect(order()).toEqual({ ...WIFI, ...saved, opIdentification: "wifiinfo-set" });
});

test("replies to another phone are neither the current settings nor the result of a save", () => {
  open(WifiSetPage, { dk: "r1", data: WIFI });
  type("WIFI名称", "attic");
  save({ opIdentification: "wifiinfo-set", resultCode: "1" });
  reply({ opIdentification: "wifiinfo-get", resultCode: "1" });
  reply({ resultCode: "1" });
  reply(QUICK);
  expect([toasts, sent.mock.calls.length]).toEqual([[], 1]);
  reply({ ...WIFI, ...BY_ANOTHER_PHONE });
  expect(order()).toMatchObject({ ...BY_ANOTHER_PHONE, wifiName: "attic" });
  reply(WIFI);
  expect(toasts).toEqual([]);
  reply({ resultCode: "0" });
  expect(toasts).toEqual(["设置失败"]);
});

test("shows immediately that the router rejects to send its current settings before a save", () => {
  open(WifiSetPage, { dk: "r1", data: WIFI });
  save({ resultCode: "0" });
  expect([toasts, sent.mock.calls.length]).toEqual([["设置失败"], 1]);
});

test("a new name in the quick setup keeps the password and the connection that another phone has changed", () => {
  open(OneKeySetPage, { dk: "r1", data: QUICK });
  type("WIFI名称", "attic");
  const routerInterNet = { adsl: "1", accountPPPoE: "me", pwPPPoE: "secret" };
  const routerWifiInFo = { wifiName: "home", wifiPW: "87654321", encrypt: "3" };
  save({ ...QUICK, routerInterNet, routerWifiInFo });
  expect(order()).toMatchObject({ routerInterNet, routerWifiInFo: { ...routerWifiInFo, wifiName: "attic" } });
});

test("sets up the router without the cloud from within its own network", () => {
  const { top } = open(OneKeySetPage, { data: QUICK, isSSH: true });
  press("保存");
  expect(saved.mock.lastCall![0]).toEqual({ adsl: "0", wifiName: "home", encrypt: "2", wifiPW: "12345678" });
  const answer = (...outcome: [boolean, string]) => act(() => saved.mock.lastCall![1](...outcome));
  answer(true, "Segmentation fault");
  press("保存");
  answer(false, "");
  press("保存");
  expect([toasts, top().name]).toEqual([["设置失败", "设置失败"], "page"]);
  answer(true, '{"resultCode":"1"}');
  expect([toasts.at(-1), top().name, sent.mock.calls]).toEqual(["设置成功", "below", []]);
});
