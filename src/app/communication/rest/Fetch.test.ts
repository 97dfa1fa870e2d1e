import { beforeEach, expect, test, vi } from "vitest";
import { debug } from "#app/base/debug";
import { addListener } from "#app/base/events";
import { AppData } from "#app/model/AppData";
import { endSession } from "#app/model/session";
import { saveUserInfo } from "#app/model/sqlCache";
import { sent } from "#app/testing/httpFake";
import { Request, type RequestOptions, setPushUnregister } from "./Fetch";

vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/base/debug"), () => ({ debug: vi.fn() }));
vi.mock(import("#app/model/sqlCache"), () => ({ saveUserInfo: vi.fn() }));

/** The results of the requests, each with the request's name. */
let ends: [name: string, end: string, value?: unknown][];

function call(name: string, options: Partial<RequestOptions> = {}): void {
  Request({
    method: "POST",
    url: `cloud/${name}`,
    headers: { token: AppData.token, userId: AppData.userId, transactionId: name },
    successCallBack: (record) => ends.push([name, "ok", record]),
    failCallBack: (text) => ends.push([name, "fail", text]),
    lostCallBack: () => ends.push([name, "lost"]),
    ...options,
  });
}

const paths = () => sent.map(({ url }) => url.replace(/.*\//, ""));

beforeEach(() => {
  sent.length = 0;
  ends = [];
  Object.assign(AppData, { token: "t1", refreshToken: "r1", userId: 7, houseId: undefined, wechat: undefined });
});

test.each<[headers: Record<string, string>, body: unknown, end: string, value: unknown]>([
  [{ resultcode: "0" }, { a: 1 }, "ok", { a: 1 }],
  [{ resultcode: "success" }, "", "ok", {}],
  [{ resultcode: "0", errorCode: "0" }, "null", "ok", {}],
  [{ resultcode: "0" }, "<html>", "fail", "失败，请重试"],
  [{ resultcode: "0" }, "3", "fail", "失败，请重试"],
  [{ resultcode: "0" }, "[]", "fail", "失败，请重试"],
  [{}, "", "fail", "失败，请重试"],
  [{ resultcode: "0", errorCode: "13" }, {}, "fail", "网关忙，请稍后重试"],
  [{ resultcode: "2544" }, "", "fail", "versionERROR"],
  [{ resultcode: "2545" }, "", "fail", "versionERROR"],
  [{ resultcode: "2546" }, "", "fail", "请下载最新APP"],
  [{ resultcode: "2535" }, "", "fail", "2535"],
  [{ resultcode: "2501" }, "", "fail", "用户名或者密码错误"],
  [{ resultcode: "DV1007" }, "", "fail", "设备离线"],
  [{ resultcode: "1234" }, "", "fail", "发生错误（1234）"],
  [{ resultcode: "constructor" }, "", "fail", "发生错误（constructor）"],
])("a reply with the headers %j and the body %j calls `%s`", (headers, body, end, value) => {
  call("a");
  sent[0].answer(headers, body);
  expect(ends).toEqual([["a", end, value]]);
});

test("a request with `list` accepts only a list", () => {
  call("a", { list: true });
  call("b", { list: true });
  // Removes null, because pages render each entry.
  sent[0].answer(undefined, [{ id: 1 }, null]);
  sent[1].answer(undefined, { id: 1 });
  expect(ends).toEqual([
    ["a", "ok", [{ id: 1 }]],
    ["b", "fail", "失败，请重试"],
  ]);
});

test("sends the current house, omits missing headers, and fails without a reply", () => {
  vi.mocked(debug).mockClear();
  call("a", { headers: { token: undefined, page: 2, houseId: 5 }, body: { text: "灯" } });
  AppData.houseId = 9;
  call("b", { headers: { token: null, houseId: 5 } });
  expect(sent[0]).toMatchObject({ method: "POST", url: "cloud/a", body: '{"text":"灯"}' });
  expect(sent[0].headers).toEqual({ "content-type": "application/json", page: "2", houseId: "5" });
  expect([sent[1].headers, sent[1].body]).toEqual([{ houseId: "9" }, undefined]);
  sent[0].break();
  expect(ends).toEqual([["a", "fail", "网络请求失败"]]);
  // Bodies and headers aren't logged, because they contain passwords, codes and tokens.
  expect(vi.mocked(debug).mock.calls).toEqual([
    ["POST", "cloud/a"],
    ["POST", "cloud/b"],
  ]);
});

test("stores the login data in the headers of a rejection, or in its body if the account has expired", () => {
  call("a");
  call("b");
  sent[0].answer({ resultcode: "5000", token: "t2", refreshtoken: "r2", id: "" });
  expect(AppData).toMatchObject({ token: "t2", refreshToken: "r2", userId: 7 });
  call("c");
  sent[2].answer({ resultcode: "2534" }, { id: 7, wechat: "137" });
  expect(AppData).toMatchObject({ token: "t2", refreshToken: undefined });
  sent[1].answer({ resultcode: "2534" }, { id: 8, wechat: "138" });
  expect(AppData).toMatchObject({ userId: 8, wechat: "138", token: undefined, refreshToken: undefined });
  expect(ends.at(-1)).toEqual(["b", "fail", "2534"]);
});

test("requests with the same expired token share one refresh, and each is repeated once", () => {
  for (const name of ["a", "b", "late"]) call(name);
  call("open", { headers: { transactionId: "open" } });
  const expired = { resultcode: "2601" };
  sent[0].answer(expired);
  sent[1].answer(expired);
  sent[3].answer(expired);
  expect(paths()).toEqual(["a", "b", "late", "open", "refreshToken"]);
  expect(sent[4].headers).toEqual({ userId: "7", refreshToken: "r1", token: "t1" });
  sent[4].answer(undefined, { token: "t2", refreshToken: "r2", id: 7 });
  expect(saveUserInfo).toHaveBeenCalledOnce();
  // A request that was pending with the old token uses the new one without another refresh.
  sent[2].answer(expired);
  expect(paths().slice(5)).toEqual(["a", "b", "open", "late"]);
  expect(sent[5].headers).toEqual({ token: "t2", userId: "7", transactionId: "a" });
  expect(sent[7].headers).toEqual({ token: "t2", userId: "7", transactionId: "open" });
  sent[5].answer(undefined, { done: 1 });
  sent[6].answer(expired);
  expect(ends).toEqual([
    ["a", "ok", { done: 1 }],
    ["b", "fail", "token不合法"],
  ]);
  expect(sent).toHaveLength(9);
});

test("an invalid token doesn't log out if the phone isn't logged in to an account", () => {
  Object.assign(AppData, { token: undefined, refreshToken: undefined });
  call("a");
  sent[0].answer({ resultcode: "2601" });
  expect([sent.length, ends]).toEqual([1, [["a", "fail", "token不合法"]]]);
});

test.each([
  ["2501", ["push", "密码已被修改，退出登录", "lost", "lost"]],
  ["2608", ["push", "登录信息失效，请重新登录", "fail ", "fail "]],
  ["2601", ["fail token不合法", "fail token不合法"]],
  ["", ["fail 发生错误", "fail 发生错误"]],
])(
  "if the refresh is rejected with %j, logs out or fails; requests without a login always get a result",
  (resultcode, expected) => {
    const log: string[] = [];
    setPushUnregister(() => log.push("push"));
    const logout = addListener("localControlTCPClose", (reason) => log.push(reason));
    const end = { failCallBack: (text: string) => log.push(`fail ${text}`), lostCallBack: () => log.push("lost") };
    call("a", end);
    call("b", end);
    call("open", { headers: { transactionId: "open" } });
    for (const asked of sent.slice()) asked.answer({ resultcode: "2601" });
    sent[3].answer({ resultcode });
    logout.remove();
    expect(log).toEqual(expected);
    expect(ends).toEqual([["open", "fail", "token不合法"]]);
  },
);

test("ignores replies to requests of an earlier login", () => {
  for (const name of ["a", "b", "c"]) call(name);
  sent[2].answer({ resultcode: "2601" });
  endSession();
  AppData.token = "other";
  call("d");
  sent[0].answer({ resultcode: "0", token: "t2", id: "8" });
  sent[1].break();
  // The new login has a separate refresh, which the end of the old one doesn't affect.
  sent[4].answer({ resultcode: "2601" });
  sent[3].answer({ resultcode: "0", token: "t2" }, { token: "t2", id: 8 });
  expect(AppData).toMatchObject({ token: "other", userId: 7 });
  expect(ends).toEqual([
    ["a", "lost"],
    ["b", "lost"],
    ["c", "lost"],
  ]);
  sent[5].answer(undefined, { token: "fresh" });
  expect(sent[6]).toMatchObject({ url: "cloud/d", headers: { token: "fresh" } });
});
