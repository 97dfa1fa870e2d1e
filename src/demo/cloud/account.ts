import type { Fields } from "../../app/base/records";
import type { Account, Accounts } from "./Accounts";
import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";

const WRONG_LOGIN = "2501";
const NO_ACCOUNT = "2535";
const BAD_REFRESH_TOKEN = "2608";
const BAD_REQUEST = "4000";
const WRONG_CODE = "8701";

/** The field of the body that names the account, by type of login, and what it is compared with. */
const NAMES = new Map([
  ["username", { field: "username", member: "userName" }],
  ["email", { field: "email", member: "email" }],
  ["wechat", { field: "wechat", member: "phone" }],
] as const);

function accountByCode(accounts: Accounts, { wechat, code }: Fields): Account {
  const phone = String(wechat);
  if (!code || accounts.codeOf(phone) !== String(code)) throw new Refusal(WRONG_CODE);
  const account = accounts.find("phone", phone);
  // The code still has to open the new account.
  if (!account) throw new Refusal(NO_ACCOUNT);
  accounts.spendCode(phone);
  return account;
}

function accountByPassword(accounts: Accounts, body: Fields): Account {
  const name = NAMES.get(body["type"]);
  if (!name) throw new Refusal(BAD_REQUEST);
  const account = accounts.find(name.member, body[name.field]);
  if (!account || body["password"] !== account.password) throw new Refusal(WRONG_LOGIN);
  return account;
}

function login({ accounts, body, replyHeaders }: CloudCall): unknown {
  const account = body["type"] === "code" ? accountByCode(accounts, body) : accountByPassword(accounts, body);
  const { id, userName, domain, phone, email, refusal } = account;
  if (refusal) {
    // Who can't get in may still put the account right.
    replyHeaders["token"] = accounts.issue(account, "access");
    throw new Refusal(refusal, { id, wechat: phone });
  }
  return {
    id,
    token: accounts.issue(account, "access"),
    refreshToken: accounts.issue(account, "refresh"),
    userName,
    ...accounts.brokerLogin(account),
    domain,
    cameraId: "",
    cameraCode1: "",
    cameraCode2: "",
    flag: 0,
    wechat: phone,
    email,
  };
}

/** Refresh tokens last, so two refreshes at the same time both succeed. */
function refresh({ accounts, headers, replyHeaders }: CloudCall): unknown {
  const account = accounts.ownerOf(headers["refreshtoken"] ?? "", "refresh");
  if (!account) throw new Refusal(BAD_REFRESH_TOKEN);
  const reply = {
    id: account.id,
    token: accounts.issue(account, "access"),
    refreshToken: accounts.issue(account, "refresh"),
  };
  Object.assign(replyHeaders, { id: String(reply.id), token: reply.token, refreshtoken: reply.refreshToken });
  return reply;
}

function sendCode({ accounts, body }: CloudCall): unknown {
  const phone = String(body["wechat"] ?? body["mobileNumber"]);
  if (!/^1\d{10}$/.test(phone)) throw new Refusal(BAD_REQUEST);
  accounts.sendCode(phone);
  return {};
}

export const accountRequests: CloudRequest[] = [
  { name: "LOGIN_VERIFY", method: "POST", path: "/noauth/user/login", handle: login },
  { name: "REFRESH_TOKEN", method: "POST", path: "/noauth/user/refreshToken", handle: refresh },
  { name: "LOGIN_VERIFY_CODE", method: "POST", path: "/noauth/user/registration/v2/verification", handle: sendCode },
  { name: "GET_VERIFY_CODE", method: "POST", path: "/noauth/user/verifyMobile", handle: sendCode },
  { name: "PASSWORD_VERIFY_CODE", method: "POST", path: "/noauth/user/sendSms", handle: sendCode },
  { name: "MOBILE_INFO", method: "POST", path: "/authsec/user/appData/upload", handle: () => ({}) },
];
