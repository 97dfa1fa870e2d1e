// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, describe, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import { COMMON_SEND_BUND, COMMON_SEND_CHECK } from "#app/communication/requests/BindRequests";
import {
  changeCellphoneNumber,
  changePassword,
  getVerificationCode,
  saveUserName,
} from "#app/communication/requests/FetchByAccount";
import { AppData } from "#app/model/AppData";
import { deleteAccount, renameAccount } from "#app/model/savedAccounts";
import { saveUserInfo } from "#app/model/sqlCache";
import { advanceTimers, answer, open, press, toasts, type } from "#app/testing/page";
import { BindCellphoneNumber } from "./BindCellphoneNumber";
import { BindEmailPage } from "./BindEmailPage";
import { ChangeAccount } from "./ChangeAccount";
import { ChangeCellphoneNumber } from "./ChangeCellphoneNumber";
import { ChangePasswordPage } from "./ChangePasswordPage";
import { ChangeUserName } from "./ChangeUserName";

vi.mock(import("#app/communication/requests/FetchByAccount"));
vi.mock(import("#app/communication/requests/BindRequests"));
vi.mock(import("#app/model/sqlCache"));
vi.mock(import("#app/model/savedAccounts"));

const OLD = "13800000000";
const NEW = "13911112222";

const isLocked = (label: string) => (screen.getByLabelText(label) as HTMLInputElement).readOnly;

beforeEach(() => {
  flags.__login__ = true;
  vi.useFakeTimers();
  vi.resetAllMocks();
  Object.assign(AppData, { userName: "lin2024", wechat: OLD, email: "", loginAccount: "lin2024", userId: 7 });
});

test.each([
  // User name, phone number, rows, and the pages that 用户名 and 手机号 open.
  ["lin2024", OLD, ["用户名    lin2024", `手机号    ${OLD}`, "修改密码"], "page", "ChangeCellphoneNumber"],
  [OLD, OLD, ["用户名", `手机号    ${OLD}`, "修改密码"], "ChangeUserName", "ChangeUserName"],
  [null, OLD, ["用户名", `手机号    ${OLD}`, "修改密码"], "ChangeUserName", "ChangeUserName"],
  ["lin2024", "", ["用户名    lin2024", "手机号", "修改密码"], "page", "BindCellphoneNumber"],
])(
  "the settings of an account with the user name '%s' and the phone number '%s' show: %j",
  (userName, wechat, rows, byName, byPhone) => {
    Object.assign(AppData, { userName, wechat });
    const { top } = open(ChangeAccount);
    const list = screen.getAllByRole("button").slice(1);
    expect(list.map(({ textContent }) => textContent)).toEqual(rows);
    fireEvent.click(list[0]!);
    expect(top()).toMatchObject(
      byName === "page" ? { name: "page" } : { component: byName, params: { showNext: false } },
    );
    expect(toasts).toEqual([]);
    fireEvent.click(list[1]!);
    expect(top().component).toBe(byPhone);
    expect(toasts).toEqual(byPhone === "ChangeUserName" ? ["未设置用户名，请先设置用户名"] : []);
  },
);

test("shows changes from the opened pages immediately; a bound email address can't be changed", () => {
  Object.assign(AppData, { userName: OLD, email: "a@b.c" });
  const { top } = open(ChangeAccount);
  press(`手机号 ${OLD}`);
  const { getUserName, getCellphoneNumber, showNext } = top().params!;
  expect(showNext).toBe(true);
  act(() => {
    getUserName("lin2024");
    getCellphoneNumber(NEW);
  });
  const before = top();
  press("用户名 lin2024");
  press("邮箱 a@b.c");
  expect(top()).toBe(before);
  press(`手机号 ${NEW}`);
  expect(top().component).toBe("ChangeCellphoneNumber");
});

describe("a user name", () => {
  test.each([
    ["", "请输入用户名"],
    ["abc12", "用户名由6-14位字母与数字组合"],
    ["letters", "用户名由6-14位字母与数字组合"],
  ])("'%s' is rejected: %s", (name, text) => {
    open(ChangeUserName);
    type("用户名", name);
    press("保存");
    expect(toasts).toEqual([text]);
    expect(saveUserName).not.toHaveBeenCalled();
  });

  test.each([false, true])("is saved, then the page to change the phone number opens: %s", (showNext) => {
    AppData.userName = OLD;
    const params = { getUserName: vi.fn(), getCellphoneNumber: vi.fn(), showNext };
    const { top } = open(ChangeUserName, params);
    type("用户名", "lin2025");
    press(showNext ? "下一步" : "保存");
    answer(saveUserName, "versionERROR");
    advanceTimers(1200);
    expect([toasts.splice(0), top().name, AppData.userName]).toEqual([["请下载最新APP"], "page", OLD]);

    press(showNext ? "下一步" : "保存");
    answer(saveUserName);
    advanceTimers(1199);
    expect(params.getUserName).not.toHaveBeenCalled();
    advanceTimers(1);
    expect(params.getUserName.mock.calls).toEqual([["lin2025"]]);
    expect(vi.mocked(saveUserInfo).mock.lastCall![0]).toMatchObject({ userName: "lin2025", wechat: OLD, userId: 7 });
    const { getCellphoneNumber } = params;
    const next = { component: "ChangeCellphoneNumber", params: { getCellphoneNumber, timeLeft: 60 } };
    expect(top()).toMatchObject(showNext ? next : { name: "below" });
  });
});

test.each([
  ["", "", "", "请填写新密码"],
  ["abc", "abc", "", "新密码不能与原密码相同"],
  ["", "密码", "", "密码不能含有中文字符"],
  ["", "abcde", "", "密码不能少于6位"],
  ["", "a".repeat(21), "", "密码不能多于20位"],
  ["", "abcdef", "", "请确认新密码"],
  ["", "abcdef", "abcdeg", "您两次输入的新密码不一致"],
  ["", "      ", "      ", ""],
])("changing the password '%s' to '%s', repeated as '%s', shows the error: '%s'", (old, fresh, again, fault) => {
  open(ChangePasswordPage);
  type("原密码：如未设置原密码此项不填", old);
  type("新密码：6到20位", fresh);
  type("确认新密码：6到20位", again);
  press("保存");
  expect(toasts).toEqual(fault ? [fault] : []);
  const body = { modifyType: 6, password: old, passwdModification: fresh };
  expect(vi.mocked(changePassword).mock.calls.map(([sent]) => sent)).toEqual(fault ? [] : [body]);
});

test("deletes the old password, even if the page closes before it shows the result", () => {
  AppData.password = "old-1";
  const { unmount, top } = open(ChangePasswordPage);
  type("新密码：6到20位", "abcdef");
  type("确认新密码：6到20位", "abcdef");
  press("保存");
  answer(changePassword);
  advanceTimers(1000);
  unmount();
  advanceTimers(1000);
  expect([toasts, top().name, AppData.password]).toEqual([[], "page", ""]);
});

describe("a verification code", () => {
  const WRONG = "手机号码格式错误";
  const pages = {
    phone: { Page: BindCellphoneNumber, field: "绑定的手机号", request: COMMON_SEND_CHECK },
    newPhone: { Page: ChangeCellphoneNumber, field: "新手机号码", request: getVerificationCode },
    email: { Page: BindEmailPage, field: "邮箱（绑定后，不能更换）", request: COMMON_SEND_CHECK },
  };
  test.each([
    ["phone", "1391111222", WRONG],
    ["phone", "12911112222", WRONG],
    ["phone", NEW, ""],
    ["newPhone", "1291111222", WRONG],
    ["newPhone", "12911112222", ""],
    ["email", "", "请填写邮箱"],
    ["email", "a@b", "邮箱格式错误"],
    ["email", "@b.c", "邮箱格式错误"],
    ["email", "a@.c", "邮箱格式错误"],
    ["email", "a@b.c", ""],
    ["email", "a@b.c and more", ""],
  ] as const)("for %s '%s' is sent unless there is an error: '%s'", (kind, entry, fault) => {
    const { Page, field, request } = pages[kind];
    open(Page);
    type(field, entry);
    press("获取验证码");
    expect(toasts).toEqual(fault ? [fault] : []);
    expect(request).toHaveBeenCalledTimes(fault ? 0 : 1);
    expect(isLocked(field)).toBe(!fault);
  });

  test.each([
    ["phone", 60, 60],
    ["phone", undefined, 30],
    ["phone", 0, 5],
    ["email", 60, 60],
  ] as const)(
    "for %s with timeLeft %s can be requested again one second after %i seconds",
    (kind, timeLeft, seconds) => {
      const { Page, field, request } = pages[kind];
      open(Page, { timeLeft });
      type(field, kind === "email" ? "a@b.c" : NEW);
      for (let round = 1; round <= 2; round++) {
        press("获取验证码");
        press(`${seconds} 秒`);
        answer(request, "获取验证码失败");
        advanceTimers(seconds * 1000);
        press("0 秒");
        expect([toasts.splice(0), isLocked(field)]).toEqual([["获取验证码失败"], true]);
        advanceTimers(1000);
        expect(request).toHaveBeenCalledTimes(round);
        expect(isLocked(field)).toBe(kind === "email");
      }
    },
  );
});

const fillIn = (field: string, entry: string) => {
  type(field, entry);
  press("提 交");
  expect(toasts.splice(0)).toEqual(["请填写验证码"]);
  type("验证码", "1234");
  press("提 交");
};

test.each([
  [undefined, { name: "below" }],
  [true, { name: "changgePasswordPage", component: "ChangePasswordPage", params: { accountFailture: true } }],
])(
  "closes after binding a phone number, or opens the password change if the account has expired (%s)",
  (accountFailture, end) => {
    AppData.wechat = "";
    const getCellphoneNumber = vi.fn();
    const { top } = open(BindCellphoneNumber, { getCellphoneNumber, accountFailture });
    fillIn("绑定的手机号", NEW);
    expect(screen.getByText("正在绑定")).toBeTruthy();
    answer(COMMON_SEND_BUND, "验证码输入错误");
    advanceTimers(1200);
    expect([toasts.splice(0), AppData.wechat, top().name]).toEqual([["验证码输入错误"], "", "page"]);
    press("提 交");
    answer(COMMON_SEND_BUND);
    advanceTimers(1200);
    expect(vi.mocked(COMMON_SEND_BUND).mock.lastCall!.slice(0, 2)).toEqual([NEW, "1234"]);
    const cached = vi.mocked(saveUserInfo).mock.calls.map(([user]) => user.wechat);
    expect(cached).toEqual(accountFailture ? [] : [NEW]);
    expect([AppData.wechat, getCellphoneNumber.mock.calls, toasts]).toEqual([NEW, [[NEW]], ["绑定手机号成功"]]);
    expect(top()).toMatchObject(end);
  },
);

test("passes a phone number for a camera vendor only to the caller", () => {
  const calls = { getCameraVerifyCode: vi.fn(), getCameraSubmit: vi.fn() };
  const { top } = open(BindCellphoneNumber, { isCamera: true, ...calls });
  type("绑定的手机号", NEW);
  press("获取验证码");
  fillIn("绑定的手机号", NEW);
  press("提 交");
  advanceTimers(2000);
  expect(calls.getCameraVerifyCode.mock.calls).toEqual([[NEW]]);
  expect(calls.getCameraSubmit.mock.calls).toEqual([
    [NEW, "1234"],
    [NEW, "1234"],
  ]);
  for (const request of [COMMON_SEND_CHECK, COMMON_SEND_BUND]) expect(request).not.toHaveBeenCalled();
  expect([screen.queryByRole("status"), top().name, AppData.wechat]).toEqual([null, "page", OLD]);
});

test("saves a bound email address in the account", () => {
  const getEmail = vi.fn();
  const { top } = open(BindEmailPage, { getEmail });
  fillIn("邮箱（绑定后，不能更换）", "a@b.c");
  answer(COMMON_SEND_BUND);
  advanceTimers(1200);
  expect([AppData.email, getEmail.mock.calls, toasts, top().name]).toEqual([
    "a@b.c",
    [["a@b.c"]],
    ["绑定邮箱成功"],
    "below",
  ]);
  expect(vi.mocked(saveUserInfo).mock.lastCall![0]).toMatchObject({ email: "a@b.c", wechat: OLD });
});

test.each([
  // Login name and user name, both after the change, and the change of the saved login.
  ["lin2024", "lin2024", "lin2024", "lin2024", undefined],
  [OLD, "lin2024", NEW, "lin2024", "renamed"],
  [OLD, OLD, NEW, NEW, "deleted"],
])(
  "changes the phone number of an account with the login name '%s' and the user name '%s'",
  (loginAccount, userName, loginAfter, nameAfter, saved) => {
    Object.assign(AppData, { loginAccount, userName });
    const getCellphoneNumber = vi.fn();
    const { top } = open(ChangeCellphoneNumber, { getCellphoneNumber });
    press("提交");
    type("新手机号码", NEW);
    press("提交");
    expect(toasts.splice(0)).toEqual(["请输入新手机号码", "请填写验证码"]);
    type("验证码", "1234");
    press("提交");
    expect(vi.mocked(changeCellphoneNumber).mock.lastCall![0]).toEqual({ wechat: NEW, password: "", code: "1234" });
    answer(changeCellphoneNumber);
    advanceTimers(1200);
    expect(AppData).toMatchObject({ wechat: NEW, loginAccount: loginAfter, userName: nameAfter });
    expect(vi.mocked(saveUserInfo).mock.lastCall![0]).toMatchObject({ wechat: NEW, userName: nameAfter });
    expect(vi.mocked(renameAccount).mock.calls).toEqual(saved === "renamed" ? [[OLD, NEW]] : []);
    expect(vi.mocked(deleteAccount).mock.calls.map(([name]) => name)).toEqual(saved === "deleted" ? [OLD] : []);
    expect([getCellphoneNumber.mock.calls, toasts, top().name]).toEqual([[[NEW]], ["修改成功"], "below"]);
  },
);
