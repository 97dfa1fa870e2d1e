// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { getGatewayFromSQLite } from "#app/communication/sync/cachedHome";
import { AppData } from "#app/model/AppData";
import { ScreenStack } from "#app/navigation/stack";
import { hostSettings } from "#app/platform/hostSettings";
import { connectTcp } from "#app/platform/tcp";
import { bindUdp } from "#app/platform/udp";
import { advanceTimers, press, toasts } from "#app/testing/page";
import { LocalControlGatewayList } from "./LocalControlGatewayList";

vi.mock(import("#app/base/debug"), () => ({ debug: () => {} }));
vi.mock(import("#app/communication/sync/cachedHome"));
vi.mock(import("#app/platform/tcp"));
vi.mock(import("#app/platform/udp"));

hostSettings.gateways = { search: "255.255.255.255", discovery: 9980, from: 59980, link: 9981 };
const udp = { send: vi.fn(), close: vi.fn() };
const tcp = { write: vi.fn(), sendOnClose: vi.fn(), destroy: vi.fn() };

beforeEach(() => {
  vi.resetAllMocks();
  vi.useFakeTimers();
  vi.mocked(bindUdp).mockReturnValue(udp);
  vi.mocked(connectTcp).mockReturnValue(tcp);
  vi.mocked(getGatewayFromSQLite).mockImplementation((_, ok) => {
    AppData.houseId = 1;
    ok();
  });
  flags.__login__ = "logout";
});

function open(isQuit?: boolean) {
  const stack = new ScreenStack(() => undefined);
  if (!isQuit) stack.push({ name: "LoginPage", component: "LoginPage" });
  const route = { name: "LocalControlGatewayList", component: "LocalControlGatewayList", isQuit };
  stack.push(route);
  const { unmount } = render(<LocalControlGatewayList navigator={stack} route={route} />);
  return { unmount, stack };
}
const hears = (data: string, address = "10.0.0.1") =>
  act(() => vi.mocked(bindUdp).mock.lastCall![1].message({ address, port: 9980, data: Buffer.from(data) }));
const finds = (deviceKey: string, address?: string) => hears(JSON.stringify({ deviceKey }), address);
const isBusy = () => screen.queryByRole("status") !== null;
const nothingFound = () => screen.queryByText("没有搜索到网关,") !== null;
const connect = () => act(() => vi.mocked(connectTcp).mock.lastCall![2].connect());

test("a search lists each gateway once, with its latest reply, even if that arrives after the timeout", () => {
  open();
  expect(udp.send).not.toHaveBeenCalled();
  press("搜索网关");
  expect(udp.send).toHaveBeenCalledExactlyOnceWith('{"cmd":"getAllGateway"}', 9980, "255.255.255.255");
  for (const nonsense of ["", "{", "null", '{"deviceKey":""}', '{"deviceKey":{}}']) hears(nonsense);
  advanceTimers(7999);
  expect([isBusy(), nothingFound()]).toEqual([true, false]);
  advanceTimers(1);
  expect([isBusy(), nothingFound()]).toEqual([false, true]);
  finds("g1");
  finds("g2");
  finds("g1", "10.0.0.9");
  expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual([
    ...["搜索网关", "g2", "g1"],
    ...["登录", "账户登录"],
  ]);
  press("登录");
  expect(toasts).toEqual(["请选择一个网关"]);
  press("g1");
  press("登录");
  expect(connectTcp).toHaveBeenCalledExactlyOnceWith("10.0.0.9", 9981, expect.anything());
});

test("a single gateway is selected automatically, and the login opens its home", () => {
  const { stack } = open();
  Object.assign(AppData, { token: "t", refreshToken: "r" });
  press("搜索网关");
  finds("g1");
  press("登录");
  expect([isBusy(), flags.__login__]).toEqual([true, false]);
  connect();
  // The tokens of the previous account must not be used any more.
  expect([AppData.token, AppData.refreshToken]).toEqual([undefined, undefined]);
  expect(stack.routes()).toMatchObject([{ component: "MainPage" }]);
  expect(AppData.houseId).toBe(1);
});

test("a failed login shows an error and can be repeated; leaving the screen cancels it; both clear the house", () => {
  const { stack, unmount } = open();
  press("搜索网关");
  finds("g1");
  press("登录");
  advanceTimers(8000);
  expect([isBusy(), toasts.splice(0)]).toEqual([false, ["请先登录,再使用本地控制功能"]]);
  expect(AppData.houseId).toBeUndefined();
  press("登录");
  tcp.destroy.mockClear();
  unmount();
  expect(tcp.destroy).toHaveBeenCalledOnce();
  advanceTimers(8000);
  expect([stack.routes().length, toasts, AppData.houseId]).toEqual([2, [], undefined]);
});

test("a lost network or socket ends only the current search", () => {
  open();
  emit("wifi_state_change", "disable");
  expect(udp.close).toHaveBeenCalledOnce();
  press("搜索网关");
  expect([udp.send.mock.calls.length, toasts]).toEqual([0, ["请检查您的网络"]]);
  for (const state of ["keepAlive", "enable", "enable"] as const) emit("wifi_state_change", state);
  expect(bindUdp).toHaveBeenCalledTimes(2);

  press("搜索网关");
  act(() => vi.mocked(bindUdp).mock.lastCall![1].error(new Error()));
  expect([isBusy(), nothingFound()]).toEqual([false, true]);
  press("点击继续");
  expect([vi.mocked(bindUdp).mock.calls.length, udp.send.mock.calls.length]).toEqual([3, 2]);
  finds("g1");
  expect(screen.getByRole("button", { name: "g1" })).toBeTruthy();
});

test.each([
  [undefined, { component: "LoginPage" }],
  [true, { component: "SMSLoginPage", data: { isQuit: true } }],
])("with isQuit %s, the button for the account login opens the right page", (isQuit, login) => {
  const { stack } = open(isQuit);
  press("账户登录");
  expect(stack.routes()).toMatchObject([login]);
});
