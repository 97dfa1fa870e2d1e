// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import {
  type BrokerCredentials,
  checkIsUserNameRegistered,
  type Fail,
  forgetPassword,
  type Ok,
  userRegister,
  verifycodeLogin,
  verifycodeLoginChangeUserInfo,
} from "#app/communication/requests/FetchByAccount";
import { IP_CONFIG } from "#app/communication/rest/AppUrl";
import { AppData } from "#app/model/AppData";
import { ScreenStack } from "#app/navigation/stack";
import { press, toasts } from "#app/testing/page";
import { WebView } from "#app/widgets/frames/WebView";
import { AccountWebPage } from "./AccountWebPage";
import { completeLogin } from "./loginSteps";
import { NewPasswordPage } from "./NewPasswordPage";
import { RegisterPage } from "./RegisterPage";
import { RegisterPageVerrifyCodeLogin } from "./RegisterPageVerrifyCodeLogin";

vi.mock(import("#app/communication/requests/FetchByAccount"));
vi.mock(import("#app/widgets/frames/WebView"));
vi.mock(import("./loginSteps"));

const PAGES = { RegisterPage, RegisterPageVerrifyCodeLogin, NewPasswordPage, Register: AccountWebPage };
const PHONE = "13912345678";

function open(component: keyof typeof PAGES, params: Fields = {}) {
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "LoginPage", component: "LoginPage" });
  const route = { name: component, component, params };
  stack.push(route);
  const Page = PAGES[component] as typeof AccountWebPage;
  const { unmount } = render(<Page {...params} navigator={stack} route={route} />);
  return { unmount, top: () => stack.routes().at(-1)! };
}

const input = (label: string) => screen.getByLabelText(label) as HTMLInputElement;
/** Types into a field and leaves it. */
function fill(label: string, value: string): void {
  fireEvent.focus(input(label));
  fireEvent.change(input(label), { target: { value } });
  fireEvent.blur(input(label));
}
const errors = () => screen.queryAllByRole("alert").map((error) => error.textContent);

type Request = (body: Fields, ok: Ok, fail: Fail) => void;
const bodies = (request: Request) => vi.mocked(request).mock.calls.map(([body]) => body);
/** Replies to the last call of a request, and waits until the page has handled the reply. */
const answer = (request: Request, failure?: string) =>
  act(async () => {
    const [, ok, fail] = vi.mocked(request).mock.lastCall!;
    if (failure === undefined) ok({});
    else fail(failure);
    await new Promise((done) => setTimeout(done));
  });

beforeEach(() => {
  vi.resetAllMocks();
});

const NAME_RULE = "6-14位字母和数字组合";
const PASSWORD_RULE = "必须长度6-20位字符";
test.each([
  ["用户名", "", "用户名不能为空"],
  ["用户名", "abcdef", NAME_RULE],
  ["用户名", "123456", NAME_RULE],
  ["用户名", "abc123abc123abc", NAME_RULE],
  ["用户名", "abc123", undefined],
  ["密码", "", "密码不能为空"],
  ["密码", "      ", PASSWORD_RULE],
  ["密码", "abc[def", PASSWORD_RULE],
  ["密码", "密码密码密码", PASSWORD_RULE],
  ["密码", "abcdefghij~`!{}|^_-@", undefined],
  ["密码确认", "", "确认密码不能为空"],
  ["密码确认", "abc123", "密码不一致"],
])("the field %s, left with '%s', shows the error: %s", (label, text, error) => {
  open("RegisterPage");
  fill(label, text);
  expect(errors()).toEqual(error ? [error] : []);
  fireEvent.focus(input(label));
  expect(errors()).toEqual([]);
});

test("a registration shows what is missing, and isn't sent while a field has an error", () => {
  open("RegisterPage");
  const fields = { 用户名: "abc123", 密码: "secret", 密码确认: "secret" };
  for (const [label, value] of Object.entries(fields)) {
    press("注册");
    fill(label, value);
  }
  fill("密码", "other1");
  press("注册");
  expect(toasts).toEqual(["请输入用户名", "请输入密码", "请输入密码确认", "注册信息有误"]);
  // The Enter key submits the form before the field has lost the focus.
  for (const label of ["密码", "密码确认"]) {
    fireEvent.focus(input(label));
    fireEvent.change(input(label), { target: { value: "short" } });
  }
  press("注册");
  expect([toasts.at(-1), bodies(userRegister)]).toEqual([PASSWORD_RULE, []]);
});

test.each([
  [{}, { type: "username" }],
  [
    { phoneNum: PHONE, VerifyCode: "1234" },
    { type: "wechat", wechat: PHONE, code: "1234" },
  ],
])("registers an account with %o", async (params, own) => {
  const registered = vi.fn();
  const { top } = open("RegisterPage", { ...params, registered });
  fill("用户名", "abc123");
  fill("密码", "secret");
  fill("密码确认", "secret");
  press("注册");
  expect(screen.getByText("注册中")).toBeTruthy();
  const body = { modifyType: 4, userName: "abc123", password: "secret", passwdModification: "secret", ...own };
  expect(bodies(userRegister)).toEqual([body]);
  await answer(userRegister, "网络请求失败");
  expect([toasts, input("密码").value, screen.queryByText("注册中")]).toEqual([["网络请求失败"], "secret", null]);
  expect(registered).not.toHaveBeenCalled();
  press("注册");
  await answer(userRegister);
  expect(top()).toMatchObject({ component: "RegisterSucess", params: { title: "注册成功！" } });
  expect(registered.mock.calls).toEqual([["abc123"]]);
});

test.each([
  ["free", undefined, "RegisterSucess"],
  ["unknown", "网络请求失败", "RegisterPage"],
])("if the reply to a registration was lost and the name was %s before, a retry ends on %s", async (_, check, page) => {
  const { top } = open("RegisterPage");
  fill("用户名", "abc123");
  await answer(checkIsUserNameRegistered, check);
  fill("密码", "secret");
  fill("密码确认", "secret");
  press("注册");
  await answer(userRegister, "网络请求失败");
  press("注册");
  await answer(userRegister, "此用户名已被占用");
  expect(top().component).toBe(page);
});

test("logs in if the account exists already, because the reply to its registration was lost", async () => {
  open("RegisterPageVerrifyCodeLogin", { phoneNum: PHONE, verifyCode: "1234" });
  for (const failure of ["网络请求失败", "此手机号码已被绑定，请重新输入"]) {
    expect(verifycodeLogin).not.toHaveBeenCalled();
    press("下一步");
    press("跳过");
    await answer(verifycodeLoginChangeUserInfo, failure);
  }
  expect(toasts).toEqual(["网络请求失败"]);
  expect(vi.mocked(verifycodeLogin).mock.lastCall!.slice(0, 3)).toEqual(["code", PHONE, "1234"]);
});

test("reports that the phone already has an account, unless this page has created it with the same password", async () => {
  const TAKEN = "此手机号码已被绑定，请重新输入";
  open("RegisterPageVerrifyCodeLogin", { phoneNum: PHONE, verifyCode: "1234" });
  const choose = async (password: string, failure: string) => {
    press("下一步");
    fill("密码", password);
    fill("密码确认", password);
    press("确定");
    await answer(verifycodeLoginChangeUserInfo, failure);
  };
  await choose("secret", TAKEN);
  await choose("secret", "网络请求失败");
  await choose("other1", TAKEN);
  expect([toasts, vi.mocked(verifycodeLogin).mock.calls]).toEqual([[TAKEN, "网络请求失败", TAKEN], []]);
  await choose("secret", TAKEN);
  expect(verifycodeLogin).toHaveBeenCalledOnce();
});

test("reports that a name is in use if the account may have been created with another password", async () => {
  const { top } = open("RegisterPage");
  fill("用户名", "abc123");
  await answer(checkIsUserNameRegistered);
  for (const [password, failure] of [
    ["secret", "网络请求失败"],
    ["other1", "网络请求失败"],
    ["other1", "此用户名已被占用"],
  ] as const) {
    fill("密码", password);
    fill("密码确认", password);
    press("注册");
    await answer(userRegister, failure);
  }
  expect([toasts.at(-1), top().component]).toEqual(["此用户名已被占用", "RegisterPage"]);
});

test("ignores replies after the page has closed", async () => {
  const { top, unmount } = open("RegisterPage");
  for (const [label, value] of Object.entries({ 用户名: "abc123", 密码: "secret", 密码确认: "secret" }))
    fill(label, value);
  press("注册");
  unmount();
  await answer(userRegister);
  await answer(checkIsUserNameRegistered, "此用户名已被占用");
  expect([top().component, toasts]).toEqual(["RegisterPage", []]);
});

test("marks a user name that is taken, and ignores the reply for an earlier name", async () => {
  open("RegisterPage");
  fill("用户名", "abc123");
  expect(bodies(checkIsUserNameRegistered)).toEqual([{ type: "username", username: "abc123" }]);
  await answer(checkIsUserNameRegistered, "网络请求失败");
  expect(errors()).toEqual([]);
  await answer(checkIsUserNameRegistered, "此用户名已被占用");
  expect([errors(), toasts]).toEqual([["用户名已存在"], ["网络请求失败", "此用户名已被占用"]]);
  fill("用户名", "abc1234");
  fireEvent.change(input("用户名"), { target: { value: "abc12345" } });
  await answer(checkIsUserNameRegistered, "此用户名已被占用");
  expect(errors()).toEqual([]);
});

const activation = { modifyType: 4, type: "wechat", wechat: PHONE, code: "1234" };
test("registers a phone number with a valid password or none, then logs in with the SMS code", async () => {
  open("RegisterPageVerrifyCodeLogin", { phoneNum: PHONE, verifyCode: "1234" });
  press("下一步");
  press("确定");
  fill("密码", "short");
  press("确定");
  fill("密码确认", "short");
  press("确定");
  expect(toasts.splice(0)).toEqual(["请输入密码", "请输入密码确认", PASSWORD_RULE]);
  press("跳过");
  await answer(verifycodeLoginChangeUserInfo, "验证码输入错误");
  expect(toasts).toEqual(["验证码输入错误"]);
  press("下一步");
  fill("密码", "secret");
  fill("密码确认", "secret");
  press("确定");
  expect(bodies(verifycodeLoginChangeUserInfo)).toEqual([
    { ...activation, password: "", passwdModification: "" },
    { ...activation, password: "secret", passwdModification: "secret" },
  ]);
  expect(verifycodeLogin).not.toHaveBeenCalled();
  await answer(verifycodeLoginChangeUserInfo);
  act(() => vi.mocked(verifycodeLogin).mock.lastCall![4]("网络请求失败"));
  // The account exists now: the cloud would reject another one.
  press("下一步");
  expect(bodies(verifycodeLoginChangeUserInfo)).toHaveLength(2);
  const [type, account, code, ok] = vi.mocked(verifycodeLogin).mock.lastCall!;
  expect([type, account, code, vi.mocked(verifycodeLogin).mock.calls.length]).toEqual(["code", PHONE, "1234", 2]);
  act(() => ok({} as BrokerCredentials));
  expect(completeLogin).toHaveBeenCalledOnce();
});

test("a password reset sends the new password with the SMS code, and deletes the old one", async () => {
  AppData.password = "old-1";
  const { top } = open("NewPasswordPage", { phoneNum: PHONE, VerifyCode: "1234" });
  expect([input("新密码").type, input("密码确认").type]).toEqual(["password", "password"]);
  press("提交");
  fill("新密码", "short");
  press("提交");
  expect([toasts.splice(0), errors()]).toEqual([["请输入密码"], [PASSWORD_RULE]]);
  fill("新密码", "secret");
  fill("密码确认", "secret");
  press("提交");
  await answer(forgetPassword, "2535");
  expect([toasts, AppData.password]).toEqual([["用户未激活"], "old-1"]);
  press("提交");
  expect(bodies(forgetPassword)[1]).toEqual({ modifyType: 5, wechat: PHONE, password: "secret", code: "1234" });
  await answer(forgetPassword);
  expect(top()).toMatchObject({ component: "RegisterSucess", params: { title: "密码重置成功" } });
  expect(AppData.password).toBe("");
});

test("the account website's page closes only when the site opens its login", () => {
  const { top } = open("Register");
  const { url, onNavigate } = vi.mocked(WebView).mock.lastCall![0];
  const site = IP_CONFIG.account_web_url;
  expect(url).toBe(`${site}/register?cn`);
  for (const address of [url, `${site}/login/`, `${site}/login?x`]) onNavigate?.(address);
  expect(top().component).toBe("Register");
  onNavigate?.(`${site}/login`);
  expect(top().component).toBe("LoginPage");
});
