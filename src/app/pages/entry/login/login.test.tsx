// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { mqttReconnect } from "#app/communication/command/Mqtt";
import { type BrokerCredentials, verifycodeLogin } from "#app/communication/requests/FetchByAccount";
import { closeJPushAction } from "#app/communication/requests/pushRegistration";
import { getAppDataFromSQLite } from "#app/communication/sync/cachedHome";
import { AppData } from "#app/model/AppData";
import { _saveAccount, renameAccount } from "#app/model/savedAccounts";
import { claimCache } from "#app/model/sqlCache";
import { type Route, ScreenStack } from "#app/navigation/stack";
import { enqueueWrite } from "#app/platform/database";
import { secrets } from "#app/platform/secrets";
import { press, toasts, type } from "#app/testing/page";
import { LoginPage } from "./LoginPage";
import { cloudLoginReasons } from "./loginSteps";
import { logoutEffects } from "./logoutEffects";
import { SMSLoginPage } from "./SMSLoginPage";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("#app/platform/database"), async (original) => ({
  ...(await original()),
  ...(await import("#app/testing/databaseFake")).databaseOn(store),
}));
vi.mock(import("#app/model/sqlCache"));
vi.mock(import("#app/communication/requests/FetchByAccount"));
vi.mock(import("#app/communication/sync/cachedHome"));
vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/pushRegistration"));

const settle = () =>
  act(async () => {
    for (let turn = 0; turn < 8; turn++) await enqueueWrite(async () => {});
  });
const secretOf = (name: string) => new Promise((done) => secrets.get(name, done));
/** Returns a stored value without `userId`, which `opening.test.tsx` tests. */
const saved = (key: string) =>
  JSON.parse(String(store.get(`settings ${key}`) ?? null), (name, value) => (name === "userId" ? undefined : value));

async function open(name: "LoginPage" | "SMSLoginPage", more: Partial<Route> = {}, before = () => {}) {
  const stack = new ScreenStack((component) => (component === "SMSLoginPage" ? logoutEffects : undefined));
  const route = { name, component: name, ...more };
  stack.push(route);
  const Page = name === "LoginPage" ? LoginPage : SMSLoginPage;
  const { unmount } = render(<Page {...route.params} navigator={stack} route={route} />);
  before();
  await settle();
  return { stack, unmount, top: () => stack.routes().at(-1)!.component };
}
const field = (label: string) => (screen.getByLabelText(label) as HTMLInputElement).value;
/** Replies to the request with the index `place`. */
const answer = (place = 0) => {
  const [, , , ok, fail] = vi.mocked(verifycodeLogin).mock.calls[place]!;
  return { ok: () => act(() => ok({} as BrokerCredentials)), fail: (text: string) => act(() => fail(text)) };
};

const PHONE = "13800000000";

beforeEach(() => {
  store.clear();
  cloudLoginReasons.hasRefused = false;
  vi.resetAllMocks();
  vi.mocked(getAppDataFromSQLite).mockImplementation((_ok, fail) => fail(""));
  vi.mocked(claimCache).mockImplementation((_userId, _isKept, ok) => ok?.());
  Object.assign(AppData, { loginAccount: undefined, password: undefined, wechat: undefined });
});
afterEach(async () => {
  cleanup();
  await settle();
});

const NONE = undefined;
test.each([
  // Screen, saved account, its type and secret, automatic login, home in the cache, request to the cloud, last screen.
  ["LoginPage", "lin", "userName", "pw", true, false, ["username", "lin", "pw"], "MainPage"],
  ["LoginPage", "lin@home.cn", "userName", "pw", true, false, ["email", "lin@home.cn", "pw"], "MainPage"],
  ["LoginPage", "lin", "userName", "pw", true, true, NONE, "MainPage"],
  ["LoginPage", "lin", "userName", "", true, true, NONE, "LoginPage"],
  ["LoginPage", "lin", "userName", "pw", false, true, NONE, "LoginPage"],
  ["LoginPage", PHONE, "phoneNum", "1234", true, false, NONE, "LoginPage"],
  ["SMSLoginPage", PHONE, "phoneNum", "1234", true, false, NONE, "SMSLoginPage"],
  ["SMSLoginPage", PHONE, "phoneNum", "1234", true, true, NONE, "MainPage"],
  ["SMSLoginPage", PHONE, "userName", "pw", true, false, ["wechat", PHONE, "pw"], "MainPage"],
] as const)(
  "%s fills in the saved account %s (%s, secret '%s'), and logs in if possible (automatic login %s, cached home %s)",
  async (page, userName, loginType, secret, autoLogin, cached, asked, end) => {
    _saveAccount(userName, secret, loginType);
    store.set("settings autoLogin", JSON.stringify({ autoLogin }));
    if (cached) vi.mocked(getAppDataFromSQLite).mockImplementation((ok) => ok());
    AppData.password = "another account's";
    await settle();

    const { top } = await open(page);

    expect(vi.mocked(verifycodeLogin).mock.calls[0]?.slice(0, 3)).toEqual(asked);
    if (asked) answer().ok();
    expect(top()).toBe(end);
    const password = loginType === "userName" ? secret : "";
    if (cached && end === "MainPage") expect(AppData).toMatchObject({ loginAccount: userName, password });
    expect(vi.mocked(mqttReconnect)).toHaveBeenCalledTimes(end === "MainPage" ? 1 : 0);
    expect(field(page === "LoginPage" ? "手机/用户名" : "手机号")).toBe(userName);
    await settle();
    expect(saved("account")).toEqual([{ userName, loginType }]);
  },
);

test("saves a login as the newest one, with its secret only in the credential store", async () => {
  const old = [
    { userName: "wang", loginType: "userName", password: "old secret" },
    { userName: "lin", loginType: "phoneNum" },
    { userName: "zhou", loginType: "userName" },
    null,
  ];
  store.set("settings account", JSON.stringify(old));
  await open("LoginPage");
  type("手机/用户名", "lin");
  press("登录");
  expect(toasts).toEqual(["用户名或密码不能为空"]);
  type("密码", "new secret");
  press("登录");
  answer().ok();
  await settle();

  expect(saved("account")).toEqual([
    { userName: "wang", loginType: "userName" },
    { userName: "zhou", loginType: "userName" },
    { userName: "lin", loginType: "userName" },
  ]);
  expect(saved("autoLogin")).toEqual({ autoLogin: true });
  expect([await secretOf("wang"), await secretOf("lin")]).toEqual(["old secret", "new secret"]);
  expect(flags).toMatchObject({ __login__: true, __loginWay__: "internet" });
});

test.each([
  ["网络请求失败", "the cache"],
  ["用户名或者密码错误", "the cloud"],
])("after the error '%s' the last account logs in with %s", async (failure, road) => {
  Object.assign(AppData, { loginAccount: "lin", password: "pw" });
  vi.mocked(getAppDataFromSQLite).mockImplementation((ok) => ok());
  const { top } = await open("LoginPage");
  type("手机/用户名", "lin");
  type("密码", "wrong");
  press("登录");
  answer().fail(failure);
  type("密码", "pw");
  press("登录");
  const byCloud = vi.mocked(verifycodeLogin).mock.calls.length === 2;
  expect(byCloud ? "the cloud" : "the cache").toBe(road);
  if (byCloud) answer(1).ok();
  expect(top()).toBe("MainPage");
});

test.each([true, false])(
  "saves an account after other users' homes were deleted from the cache, or couldn't be (deleted: %s)",
  async (isEmptied) => {
    AppData.userId = 7;
    await open("LoginPage");
    type("手机/用户名", "lin");
    type("密码", "pw");
    vi.mocked(claimCache).mockImplementation(() => {});
    press("登录");
    answer().ok();
    await settle();
    expect(saved("account")).toBeNull();
    const [[userId, , ok, fail]] = vi.mocked(claimCache).mock.calls;
    expect(userId).toBe(7);
    if (isEmptied) ok!();
    else fail!("");
    await settle();
    expect(saved("account")).toEqual([{ userName: "lin", loginType: "userName" }]);
    expect(saved("autoLogin")).toEqual({ autoLogin: true });
    expect(JSON.parse(String(store.get("settings account"))), "the account opens only its own home").toMatchObject([
      { userId },
    ]);
  },
);

test("without HTTPS the phone stores no secrets, and the screen shows a note about this", async () => {
  const hint = () => screen.queryByText(/https/);
  await open("LoginPage");
  expect(hint()).toBeNull();
  cleanup();
  vi.spyOn(crypto, "subtle", "get").mockReturnValue(undefined as never);
  await open("LoginPage");
  expect(hint()).toBeTruthy();
  vi.restoreAllMocks();
});

test.each(["{", "null", '{"userName":"lin"}', "[3]"])("treats the invalid account list %s as empty", async (text) => {
  store.set("settings account", text);
  await open("LoginPage");
  expect(field("手机/用户名")).toBe("");
  _saveAccount("lin", "pw", "userName");
  await settle();
  expect(saved("account")).toEqual([{ userName: "lin", loginType: "userName" }]);
});

test("a saved account can be selected, and deleted with its secret", async () => {
  _saveAccount("lin", "first", "userName");
  await settle();
  _saveAccount("wang", "second", "userName");
  await settle();
  await open("LoginPage");
  fireEvent.keyDown(screen.getByLabelText("手机/用户名"), { key: "ArrowDown" });
  press("lin");
  expect([field("手机/用户名"), field("密码")]).toEqual(["lin", ""]);
  press("更多");
  press("删除 wang");
  await settle();
  expect([field("手机/用户名"), field("密码")]).toEqual(["lin", "first"]);
  expect(saved("account")).toEqual([{ userName: "lin", loginType: "userName" }]);
  expect(await secretOf("wang")).toBeUndefined();
});

test.each([
  ["LoginPage", "手机/用户名"],
  ["SMSLoginPage", "手机号"],
] as const)("%s doesn't fill in the saved account if the user is already in the field '%s'", async (page, label) => {
  _saveAccount(PHONE, "pw", "userName");
  await settle();
  await open(page, {}, () => screen.getByLabelText(label).focus());
  expect(field(label)).toBe("");
});

test("a renamed account keeps its position in the list and its secret", async () => {
  store.set("settings account", JSON.stringify([{ userName: "13911112222" }, { userName: "lin" }]));
  _saveAccount(PHONE, "pw", "userName");
  await settle();
  renameAccount(PHONE, "13911112222");
  await settle();
  expect(saved("account")).toEqual([{ userName: "lin" }, { userName: "13911112222", loginType: "userName" }]);
  expect([await secretOf(PHONE), await secretOf("13911112222")]).toEqual([undefined, "pw"]);
});

describe("a login by SMS code", () => {
  const submit = async () => {
    const opened = await open("SMSLoginPage");
    press("登录/注册");
    type("手机号", "1380000000");
    press("登录/注册");
    type("手机号", PHONE);
    press("登录/注册");
    expect(toasts.splice(0)).toEqual(["请输入手机号", "手机号码有误，请重填", "请输入验证码"]);
    type("验证码", "1234");
    press("登录/注册");
    expect(screen.getByText("请稍候")).toBeTruthy();
    expect(vi.mocked(verifycodeLogin).mock.calls[0]?.slice(0, 3)).toEqual(["code", PHONE, "1234"]);
    return opened;
  };

  test("shows the reason if it is rejected", async () => {
    const { top } = await submit();
    answer().fail("验证码错误");
    expect(toasts).toEqual(["验证码错误"]);
    expect(screen.queryByText("请稍候")).toBeNull();
    expect(top()).toBe("SMSLoginPage");
  });

  test("shows a dialog if the app is too old or the account has expired", async () => {
    const { stack } = await submit();
    answer().fail("versionERROR");
    expect(screen.getByText("当前版本过旧，点击确定前往下载最新APP")).toBeTruthy();
    cleanup();
    vi.mocked(verifycodeLogin).mockClear();
    const next = await submit();
    answer().fail("2534");
    press("确定");
    expect(next.stack.routes().at(-1)).toMatchObject({
      component: "BindCellphoneNumber",
      params: { accountFailture: true },
    });
    expect(stack.routes()).toHaveLength(1);
  });

  test("opens the registration of a number without an account", async () => {
    const { stack } = await submit();
    answer().fail("2535");
    expect(stack.routes().at(-1)).toMatchObject({
      component: "RegisterPageVerrifyCodeLogin",
      params: { phoneNum: PHONE, verifyCode: "1234" },
    });
    expect(field("验证码")).toBe("");
  });

  test("doesn't open the registration if it was a login by password", async () => {
    _saveAccount("lin", "pw", "userName");
    store.set("settings autoLogin", JSON.stringify({ autoLogin: true }));
    await settle();
    const { top } = await open("SMSLoginPage");
    answer().fail("2535");
    await settle();
    expect([top(), toasts, saved("account")]).toEqual([
      "SMSLoginPage",
      ["用户未激活"],
      [{ userName: "lin", loginType: "userName" }],
    ]);
  });

  test("ignores the reply if the screen has closed", async () => {
    const { top, unmount } = await submit();
    unmount();
    answer().ok();
    answer().fail("late");
    await settle();
    expect([top(), toasts, saved("account")]).toEqual(["SMSLoginPage", [], null]);
  });
});

test("renewing an expired account clears the password, and returns to the login with a reason if the session ends", async () => {
  Object.assign(AppData, { loginAccount: "wang", password: "his" });
  const { top } = await open("LoginPage");
  type("手机/用户名", "lin");
  type("密码", "pw");
  press("登录");
  answer().fail("2534");
  press("确定");
  expect([top(), field("密码"), AppData.password]).toEqual(["BindCellphoneNumber", "", ""]);
  act(() => emit("localControlTCPClose", "登录信息失效，请重新登录"));
  expect([top(), toasts]).toEqual(["LoginPage", ["登录信息失效，请重新登录"]]);
});

test.each([
  ["userName", { isQuit: true }, "LoginPage", "pw"],
  ["userName", { passwordChanged: true }, "LoginPage", ""],
  ["phoneNum", { isQuit: true }, "SMSLoginPage", "pw"],
] as const)("a logout of a %s account with %o opens %s", async (loginType, data, end, password) => {
  _saveAccount(PHONE, "pw", loginType);
  store.set("settings autoLogin", JSON.stringify({ autoLogin: true }));
  AppData.password = "pw";
  await settle();
  const { top } = await open("SMSLoginPage", { data });
  expect(top()).toBe(end);
  expect(saved("account")).toEqual([{ userName: PHONE, loginType }]);
  expect(saved("autoLogin")).toEqual({ autoLogin: false });
  expect([await secretOf(PHONE), AppData.password]).toEqual([undefined, password]);
  expect(verifycodeLogin).not.toHaveBeenCalled();
  expect(vi.mocked(closeJPushAction).mock.calls).toEqual(loginType === "phoneNum" ? [["SMSPage"]] : []);
});

test("a logout unregisters the phone from push, even if no account is saved", async () => {
  await open("SMSLoginPage", { data: { isQuit: true } });
  expect(vi.mocked(closeJPushAction).mock.calls).toEqual([["SMSPage"]]);
  expect([...store.keys()]).toEqual(["settings autoLogin"]);
});

test("a logout first turns off the automatic login: the user may close the app immediately", async () => {
  store.set("settings autoLogin", JSON.stringify({ autoLogin: true }));
  const name = "SMSLoginPage";
  new ScreenStack(() => logoutEffects).push({ name, component: name, data: { isQuit: true } });
  await enqueueWrite(async () => {});
  expect(saved("autoLogin")).toEqual({ autoLogin: false });
});

test("four quick taps on the title open the server dialog; after a change of servers the cache isn't used", async () => {
  await open("LoginPage");
  vi.useFakeTimers();
  const tap = (times: number) => {
    for (let tapped = 0; tapped < times; tapped++) fireEvent.click(screen.getByText("账号登录"));
    act(() => vi.advanceTimersByTime(1200));
  };
  const dialog = () => screen.queryByRole("alertdialog", { name: "请输入IP配置信息" });
  tap(3);
  tap(3);
  expect(dialog()).toBeNull();
  tap(4);
  expect(dialog()).toBeTruthy();
  vi.useRealTimers();
  press("确定");
  expect(dialog()).toBeNull();

  Object.assign(AppData, { loginAccount: "lin", password: "pw" });
  type("手机/用户名", "lin");
  type("密码", "pw");
  press("登录");
  expect(getAppDataFromSQLite).not.toHaveBeenCalled();
  answer().ok();
  expect(cloudLoginReasons.isChangeIPConfig).toBe(false);
});
