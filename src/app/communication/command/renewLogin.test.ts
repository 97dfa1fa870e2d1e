import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import { flags } from "#app/base/flags";
import { AppData } from "#app/model/AppData";
import { lastLogin } from "#app/model/lastLogin";
import type { AccountWithSecret, SavedLogins } from "#app/model/savedAccounts";
import { endSession, session } from "#app/model/session";
import { sent } from "#app/testing/httpFake";
import { MqttClient as FakeClient } from "#app/testing/mqttFake";
import { LOGIN_VERIFY } from "../rest/AppUrl";
import { appInfoFields } from "../rest/appInfoFields";
import { disconnect, mqttReconnect } from "./Mqtt";

const phone = vi.hoisted(() => ({ saved: {} as Partial<SavedLogins> }));
vi.mock(import("#app/base/debug"), () => ({ debug: () => {} }));
vi.mock(import("#app/model/savedAccounts"), () => ({ readSavedLogin: async () => phone.saved as SavedLogins }));
vi.mock(import("#app/model/sqlCache"));
vi.mock(import("#app/platform/appState"), () => ({ isForeground: () => true, isNetworkReachable: () => true }));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/platform/mqtt"), () => import("#app/testing/mqttFake") as Promise<object>);

let ends: string[] = [];
addListener("localControlTCPClose", (reason) => {
  ends.push(reason);
  session.logoutReason = reason;
});

const byPassword: AccountWithSecret = { userName: "lin", loginType: "userName", secret: "mine" };
const byCode: AccountWithSecret = { userName: "lin", loginType: "phoneNum", secret: "123456" };
const save = (newest: AccountWithSecret, autoLogin = true) => {
  phone.saved = { newest, autoLogin };
};
const RENEWED = { id: 7, token: "t2", refreshToken: "r2", brokerName: "b", brokerPassword: "new", domain: "u" };
const LAPSED = "登录信息失效，请重新登录";

const client = () => FakeClient.all.at(-1)!;
/** Makes the broker reject every attempt to log in, for this time (s). */
async function refuse(seconds = 0): Promise<void> {
  for (let second = 0; second <= seconds; second += 5) {
    client().handlers!.error(true);
    await vi.advanceTimersByTimeAsync(second < seconds ? 5000 : 0);
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(lastLogin, "save").mockReturnValue();
  Object.assign(AppData, { loginAccount: "lin", password: "", houseId: 3, userId: 7, brokerPassword: "old" });
  flags.__login__ = true;
  ends = [];
  sent.length = 0;
  save(byPassword);
  mqttReconnect("b", "old");
});
afterEach(() => {
  disconnect();
  endSession();
  vi.useRealTimers();
});

test("renews a login that the broker rejects, saves it and connects with it", async () => {
  await refuse();
  expect([sent.length, session.isRefused]).toEqual([1, true]);
  sent[0].answer(undefined, RENEWED);
  expect(client().address).toMatchObject({ user: "b", password: "new" });
  expect(lastLogin.save).toHaveBeenCalledWith(expect.objectContaining({ brokerPassword: "new", token: "t2" }));

  client().come();
  expect(session.isRefused).toBe(false);
  client().go();
  await refuse();
  expect(sent).toHaveLength(2);
});

test.each([
  ["username", "lin"],
  ["wechat", "13800000000"],
  ["email", "lin@home.example"],
])("renews a login by %s with the same request as the login page", async (type, userName) => {
  AppData.loginAccount = userName;
  save({ ...byPassword, userName });
  await refuse();
  expect(sent[0]).toMatchObject({
    url: expect.stringContaining(LOGIN_VERIFY),
    headers: { transactionId: expect.any(String) },
  });
  expect(JSON.parse(sent[0].body!)).toEqual({ type, [type]: userName, password: "mine", ...appInfoFields });
});

test("while the broker rejects renewed logins, too, requests others at increasing intervals", async () => {
  await refuse();
  for (const [place, minutes] of [0.5, 1, 2, 4, 8, 16, 32, 60, 60].entries()) {
    sent[place].answer(undefined, { ...RENEWED, brokerPassword: `${minutes}` });
    await refuse(60 * minutes - 5);
    expect([sent.length, client().address.password]).toEqual([place + 1, `${minutes}`]);
    await refuse(10);
    expect(sent).toHaveLength(place + 2);
  }
  expect(ends).toEqual([]);
});

test.each<[string, Record<string, string> | undefined, string[], number]>([
  ["logs out if the cloud rejects the account", { resultcode: "2501" }, [LAPSED], 1],
  ["asks the cloud again later if it has an internal error", { resultcode: "5000" }, [], 2],
  ["asks the cloud again later if it returns no credentials", { resultcode: "0" }, [], 2],
  ["asks the cloud again later if it doesn't reply", undefined, [], 2],
])("%s", async (_, answer, reasons, calls) => {
  await refuse(20);
  expect(sent).toHaveLength(1);
  if (answer) sent[0].answer(answer);
  else sent[0].break();
  await refuse(25);
  expect(sent).toHaveLength(1);
  await refuse(10);
  expect([ends, sent.length, FakeClient.all.at(-1)!.address.password]).toEqual([reasons, calls, "old"]);
});

test("a login by SMS code ends after a minute of rejections, without the time in which the phone was asleep", async () => {
  save(byCode);
  await refuse(30);
  await vi.advanceTimersByTimeAsync(8 * 3600_000);
  await refuse(15);
  expect(ends).toEqual([]);
  await refuse(10);
  expect([ends, sent]).toEqual([[LAPSED], []]);
  await refuse(120);
  expect(ends, "reported once").toHaveLength(1);
});

test("adopts a login that another tab has renewed, and doesn't renew one that another tab has ended", async () => {
  save(byPassword, false);
  await refuse(120);
  save({ ...byPassword, userName: "other" });
  await refuse(120);
  expect([sent, ends]).toEqual([[], []]);
  const { id: userId, ...login } = RENEWED;
  save({ ...byCode, known: { ...login, userId, account: "lin", houseId: 3, links: [] } });
  await refuse();
  expect([sent, client().address.password]).toEqual([[], "new"]);
});

test("a late reply of the cloud changes neither an accepted login nor the next one", async () => {
  await refuse();
  client().come();
  sent[0].answer({ resultcode: "2501" });
  expect(ends).toEqual([]);
  client().go();
  await refuse();
  const now = client();
  now.come();
  sent[1].answer(undefined, RENEWED);
  expect([client() === now, AppData.brokerPassword]).toEqual([true, "new"]);

  now.go();
  await refuse();
  endSession();
  Object.assign(AppData, { brokerPassword: "another user's" });
  sent[2].answer(undefined, RENEWED);
  expect([client() === now, AppData.brokerPassword]).toEqual([true, "another user's"]);
});
