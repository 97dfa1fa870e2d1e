// @vitest-environment happy-dom
import { act, cleanup, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import { addAttachInfo, addAttachInfos, addDeviceState } from "#app/catalogue/DataConvertCenter";
import { getAppDataFromSQLite } from "#app/communication/sync/cachedHome";
import { AppData, cleanMobileMemory } from "#app/model/AppData";
import { type LastLogin, lastLogin } from "#app/model/lastLogin";
import { setLoadingSteps } from "#app/model/modelLoading";
import { _saveAccount, _saveAutoLogin, deleteAccount, readSavedLogin } from "#app/model/savedAccounts";
import { endSession, session } from "#app/model/session";
import { claimCache } from "#app/model/sqlCache";
import { stateOf } from "#app/model/stateInfo";
import { ScreenStack } from "#app/navigation/stack";
import { loginTasks } from "#app/pages/home/main/loginTasks";
import { enqueueWrite } from "#app/platform/database";
import { sent } from "#app/testing/httpFake";
import { MqttClient as FakeClient } from "#app/testing/mqttFake";
import { press, type } from "#app/testing/page";
import { homeRequests } from "../../../../demo/cloud/home";
import { buildHouse } from "../../../../demo/house/buildHouse";
import { demoHouse } from "../../../../demo/house/demoHouse";
import { findTarget } from "../../../../demo/house/House";
import { logoutEffects } from "./logoutEffects";
import { openLogin } from "./openLogin";
import { WelcomePage } from "./WelcomePage";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("#app/platform/database"), async (original) => ({
  ...(await original()),
  ...(await import("#app/testing/databaseFake")).databaseOn(store),
}));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/model/sqlCache"));
vi.mock(import("#app/communication/sync/cachedHome"));
vi.mock(import("#app/communication/sync/SortOrderSync"));
vi.mock(import("#app/communication/requests/pushRegistration"));

vi.mock(import("#app/platform/mqtt"), () => import("#app/testing/mqttFake") as Promise<object>);

const house = buildHouse(demoHouse);
const lamp = findTarget(house, "客厅吊灯").device!.record;
const reply = JSON.stringify(
  homeRequests.find(({ name }) => name === "INIT_DATA")!.handle({ home: { house } } as never),
);

const PHONE = "13800000000";
const KNOWN: LastLogin = {
  account: PHONE,
  ...{ userId: 7, token: "a token", refreshToken: "another", userName: "lin" },
  ...{ brokerName: "b", brokerPassword: "the broker's word", domain: "d" },
  houseId: 3,
  links: [...house.gateways.keys(), ...house.intercoms.keys()],
};

const settle = () =>
  act(async () => {
    for (let turn = 0; turn < 20; turn++) await enqueueWrite(async () => {});
  });
const callsOf = (path: string) => sent.filter(({ url }) => url.endsWith(path));
const loads = () => callsOf("/mobile/initial");
const copy = () => {
  const [ok, fail] = vi.mocked(getAppDataFromSQLite).mock.lastCall!;
  return { comes: () => act(ok), fails: () => act(() => fail("")) };
};

let stack: ScreenStack;

/** Starts the app on a phone where this account is still logged in. */
async function start(loginType: "userName" | "phoneNum" = "userName", known = KNOWN, change = () => {}) {
  _saveAccount(PHONE, "pw", loginType, 7);
  _saveAutoLogin(true);
  lastLogin.begin(known);
  await settle();
  change();
  await settle();
  const works = new Map(Object.entries({ MainPage: loginTasks, SMSLoginPage: logoutEffects }));
  stack = new ScreenStack((component) => works.get(component));
  const route = { name: "WelcomePage", component: "WelcomePage" };
  stack.push(route);
  render(<WelcomePage navigator={stack} route={route} saved={await readSavedLogin()} />);
  await settle();
  return { top: () => stack.routes().at(-1)!.component };
}

beforeEach(() => {
  store.clear();
  sent.length = 0;
  FakeClient.all.length = 0;
  vi.clearAllMocks();
  endSession();
  // The intercom service is already running.
  flags.__isFirstLogin___ = true;
  cleanMobileMemory();
  Object.assign(AppData, { token: undefined, refreshToken: undefined, loginAccount: undefined, password: undefined });
  vi.mocked(claimCache).mockImplementation((_userId, _isKept, ok) => ok?.());
  setLoadingSteps({ addAttachInfo, addDeviceState, addAttachInfos, roomSortAction() {} });
});
afterEach(async () => {
  stack.close();
  cleanup();
  await settle();
});

test("subscribes to the home, then loads and shows it while the cached home is still being read", async () => {
  const { top } = await start();
  const [broker] = FakeClient.all;
  expect(broker.address).toMatchObject({ user: "b", password: "the broker's word" });
  expect(sent, "no request before the subscriptions, because changes would be missed").toHaveLength(0);
  act(() => broker.come());
  expect(broker.topics).toContain(`d/${lamp.gatewayDeviceKey}/+`);
  expect(loads()[0].headers).toMatchObject({ token: "a token", houseId: "3" });

  const report = { deviceKey: lamp.deviceKey, function: { diming: 17 } };
  act(() => broker.handlers!.message(`d/${lamp.gatewayDeviceKey}/${lamp.deviceKey}`, JSON.stringify(report)));
  expect([top(), screen.queryByRole("button")], "blank until then").toEqual(["WelcomePage", null]);
  act(() => loads()[0].answer(undefined, reply));
  expect(top()).toBe("MainPage");
  expect(stateOf(AppData.deviceMap.get(lamp.deviceKey)!).function["diming"]).toBe(17);
  expect(session).toMatchObject({ loaded: true, fromCache: false });

  copy().comes();
  expect([session.fromCache, FakeClient.all.length, loads().length]).toEqual([false, 1, 1]);
});

test("shows the cached home if it is read first, and keeps the connection", async () => {
  const { top } = await start("phoneNum");
  const [broker] = FakeClient.all;
  act(() => broker.come());
  copy().comes();
  expect([top(), session.fromCache]).toEqual(["MainPage", true]);
  act(() => loads()[0].answer(undefined, reply));
  expect([session.loaded, AppData.deviceMap.has(lamp.deviceKey)]).toEqual([true, true]);
  act(() => broker.come());
  expect([FakeClient.all.length, loads().length], "one load per connection").toEqual([1, 2]);
});

test("loads the home even if the broker rejects the login", async () => {
  const { top } = await start();
  act(() => FakeClient.all[0].handlers!.error(true));
  act(() => loads()[0].answer(undefined, reply));
  expect([top(), AppData.mqttConnected]).toEqual(["MainPage", false]);
});

test("shows the cached home with the reason if the login has expired", async () => {
  const { top } = await start();
  act(() => FakeClient.all[0].come());
  act(() => loads()[0].answer({ resultcode: "2601" }));
  act(() => callsOf("/refreshToken")[0].answer({ resultcode: "2608" }));
  expect(top()).toBe("WelcomePage");
  copy().comes();
  expect([top(), session.logoutReason]).toEqual(["MainPage", "登录信息失效，请重新登录"]);
});

test("without a cached home waits for the load; if this fails, logs in with the password over a new connection", async () => {
  const { top } = await start();
  const [broker] = FakeClient.all;
  act(() => broker.come());
  copy().fails();
  expect(broker.handlers, "the load is still pending").toBeDefined();
  act(() => loads()[0].answer({ resultcode: "500" }));
  await settle();
  expect(broker.handlers).toBeUndefined();
  const [login] = callsOf("/user/login");
  expect(login.headers).not.toHaveProperty("houseId");
  act(() => login.answer(undefined, { id: 7, token: "new", brokerName: "b2", brokerPassword: "p2", domain: "d" }));
  expect([top(), FakeClient.all.length, FakeClient.all[1].address.user]).toEqual(["MainPage", 2, "b2"]);
});

test("a logout during the load deletes the home and the saved login", async () => {
  await start();
  const [broker] = FakeClient.all;
  act(() => broker.come());
  copy().comes();
  act(() => openLogin(stack, { isQuit: true }));
  act(() => loads()[0].answer(undefined, reply));
  await settle();
  expect([broker.handlers, AppData.deviceMap.size]).toEqual([undefined, 0]);
  expect(await lastLogin.get()).toBeUndefined();
});

test("another account that logs in during the load gets no data, tokens or connection of the first one", async () => {
  const { top } = await start("phoneNum");
  const [first] = FakeClient.all;
  act(() => first.come());
  await act(() => new Promise((done) => setTimeout(done, 550)));
  type("手机号", "13911112222");
  type("验证码", "1234");
  press("登录/注册");
  expect(first.handlers).toBeUndefined();
  const [login] = callsOf("/user/login");
  expect(JSON.stringify(login)).not.toMatch(/a token|houseId/i);
  copy().comes();
  act(() => loads()[0].answer(undefined, reply));
  expect([top(), AppData.deviceMap.size]).toEqual(["WelcomePage", 0]);

  act(() => login.answer(undefined, { id: 8, token: "wang's", brokerName: "w", brokerPassword: "p", domain: "w" }));
  const [, second] = FakeClient.all;
  act(() => second.come());
  expect([top(), second.address.user]).toEqual(["MainPage", "w"]);
  expect(second.topics.join()).not.toContain(lamp.gatewayDeviceKey);
  expect(loads()[1].headers).toMatchObject({ token: "wang's", userId: "8" });
  expect(loads()[1].headers).not.toHaveProperty("houseId");
});

test("typing another phone number cancels the automatic login", async () => {
  const { top } = await start("phoneNum");
  await screen.findByLabelText("手机号");
  type("手机号", "13911112222");
  copy().comes();
  expect(top()).toBe("WelcomePage");
});

test("doesn't undo what another tab has done to the login", async () => {
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  await start();
  copy().comes();
  await settle();
  expect(reload).not.toHaveBeenCalled();
  // The other tab has logged out: the next load in this tab must not save the login again.
  lastLogin.delete();
  act(() => FakeClient.all[0].come());
  act(() => loads()[0].answer(undefined, reply));
  await settle();
  expect([session.loaded, await lastLogin.get()]).toEqual([true, undefined]);

  cleanup();
  stack.close();
  await start();
  _saveAccount("13911112222", "1234", "phoneNum", 8);
  copy().comes();
  await settle();
  expect(reload, "another user has logged in").toHaveBeenCalledOnce();
  expect(JSON.parse(String(store.get("settings account"))).at(-1)).toMatchObject({ userId: 8 });
});

test("a logout deletes the last login even while it is being saved", async () => {
  lastLogin.begin(KNOWN);
  lastLogin.save(KNOWN);
  lastLogin.delete();
  await settle();
  expect(await lastLogin.get()).toBeUndefined();
});

test.each([
  ["a login with a phone number that has no account", () => _saveAccount("13911112222", "1234", "phoneNum")],
  ["the deletion of an account", () => deleteAccount(PHONE, () => {})],
])("doesn't open the home of another account after %s", async (_, change) => {
  _saveAccount("13911113333", "1234", "phoneNum", 9);
  const { top } = await start("phoneNum", KNOWN, change);
  expect([top(), FakeClient.all.length]).toEqual(["WelcomePage", 0]);
  const isMeant = vi.mocked(getAppDataFromSQLite).mock.lastCall?.[2];
  expect(isMeant?.(7)).not.toBe(true);
});

test("stores the credentials for a home encrypted, and uses them only for their own account", async () => {
  await start("userName", { ...KNOWN, userId: 8 });
  expect(FakeClient.all).toHaveLength(0);
  const stored = await Promise.all(
    Array.from(store.values(), (value) =>
      value instanceof Object && "data" in value ? new Blob([value.data as ArrayBuffer]).text() : String(value),
    ),
  );
  expect(stored.length).toBeGreaterThan(3);
  expect(stored.join()).not.toMatch(/token|broker/);
});
