import type { Fields } from "#app/base/records";
import { isPhoneNumber, isUserName } from "#app/widgets/inputs/accountForm";
import type { Account, Accounts } from "./Accounts";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import {
  BAD_REFRESH_TOKEN,
  BAD_REQUEST,
  NAME_TAKEN,
  NO_ACCOUNT,
  PHONE_TAKEN,
  WRONG_CODE,
  WRONG_LOGIN,
} from "./resultCodes";

/** By type of login: the body field that names the account, and the account field that it must match. */
const NAMES = new Map([
  ["username", { field: "username", member: "userName" }],
  ["email", { field: "email", member: "email" }],
  ["wechat", { field: "wechat", member: "phone" }],
] as const);

/** Rejects any code except the last one sent to this phone number or e-mail address. */
export function checkCode(accounts: Accounts, address: unknown, code: unknown): void {
  if (!code || accounts.codeOf(String(address)) !== String(code)) throw new RequestRejection(WRONG_CODE);
}

/** Rejects a user name that is invalid or taken. */
export function checkName(accounts: Accounts, name: unknown): void {
  if (!isUserName(String(name))) throw new RequestRejection(BAD_REQUEST);
  if (accounts.find("userName", name)) throw new RequestRejection(NAME_TAKEN);
}

function accountByCode(accounts: Accounts, { wechat, code }: Fields): Account {
  checkCode(accounts, wechat, code);
  const account = accounts.find("phone", wechat);
  // The code stays valid, because the registration that follows needs it.
  if (!account) throw new RequestRejection(NO_ACCOUNT);
  accounts.spendCode(account.phone);
  return account;
}

function accountByPassword(accounts: Accounts, body: Fields): Account {
  const name = NAMES.get(body["type"]);
  if (!name) throw new RequestRejection(BAD_REQUEST);
  const account = accounts.find(name.member, body[name.field]);
  if (!account?.password || body["password"] !== account.password) throw new RequestRejection(WRONG_LOGIN);
  return account;
}

const accountByEmail = (accounts: Accounts, body: Fields): Account =>
  accountByPassword(accounts, { ...body, type: "email" });

const login =
  (find: typeof accountByPassword) =>
  ({ accounts, body, replyHeaders }: CloudCall) => {
    const account = find(accounts, body);
    const { id, userName, domain, phone, email, refusal } = account;
    if (refusal) {
      // The user gets a token all the same, to be able to correct the account.
      replyHeaders["token"] = accounts.issue(account, "access");
      throw new RequestRejection(refusal, { id, wechat: phone });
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
  };

/** Refresh tokens stay valid, so two refreshes at the same time both succeed. */
function refresh({ accounts, headers, replyHeaders }: CloudCall): unknown {
  const account = accounts.ownerOf(headers["refreshtoken"] ?? "", "refresh");
  if (!account) throw new RequestRejection(BAD_REFRESH_TOKEN);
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
  if (!isPhoneNumber(phone)) throw new RequestRejection(BAD_REQUEST);
  accounts.sendCode(phone);
  return {};
}

/** The code stays valid for the login that follows. */
function registerPhone(accounts: Accounts, { wechat, code, userName, password }: Fields): void {
  checkCode(accounts, wechat, code);
  if (accounts.find("phone", wechat)) throw new RequestRejection(PHONE_TAKEN);
  if (userName) checkName(accounts, userName);
  accounts.create({ phone: String(wechat), userName: String(userName || wechat), password });
}

function registerName(accounts: Accounts, { userName, password }: Fields): void {
  checkName(accounts, userName);
  if (!password) throw new RequestRejection(BAD_REQUEST);
  accounts.create({ userName, password });
}

function register({ accounts, body }: CloudCall): unknown {
  const { type, password, passwdModification } = body;
  if (typeof password !== "string" || password !== passwdModification) throw new RequestRejection(BAD_REQUEST);
  if (type === "wechat") registerPhone(accounts, body);
  else registerName(accounts, body);
  return {};
}

function checkFreeName({ accounts, body }: CloudCall): unknown {
  checkName(accounts, body["username"]);
  return {};
}

/** Needs no token, because the user has forgotten the password. The code replaces it. */
function resetPassword({ accounts, body }: CloudCall): unknown {
  const { password } = body;
  if (typeof password !== "string" || !password) throw new RequestRejection(BAD_REQUEST);
  accounts.setPassword(accountByCode(accounts, body), password);
  return {};
}

export const accountRequests: CloudRequest[] = [
  {
    ...{ name: "LOGIN_VERIFY", method: "POST", path: "/noauth/user/login" },
    handle: login((accounts, body) =>
      body["type"] === "code" ? accountByCode(accounts, body) : accountByPassword(accounts, body),
    ),
  },
  { name: "LOGIN", method: "POST", path: "/noauth/user/credential", handle: login(accountByEmail) },
  { name: "REFRESH_TOKEN", method: "POST", path: "/noauth/user/refreshToken", handle: refresh },
  { name: "LOGIN_VERIFY_CODE", method: "POST", path: "/noauth/user/registration/v2/verification", handle: sendCode },
  { name: "GET_VERIFY_CODE", method: "POST", path: "/noauth/user/verifyMobile", handle: sendCode },
  { name: "PASSWORD_VERIFY_CODE", method: "POST", path: "/noauth/user/sendSms", handle: sendCode },
  { name: "REGISTER_CHECK", method: "POST", path: "/noauth/user/registration/verification", handle: checkFreeName },
  { name: "REGISTER_USERINFO", method: "POST", path: "/noauth/user/registration/v2/activation", handle: register },
  { name: "PASSWORD_RESET", method: "PUT", path: "/authsec/user", modifyType: 5, open: true, handle: resetPassword },
  { name: "MOBILE_INFO", method: "POST", path: "/authsec/user/appData/upload", handle: () => ({}) },
];
