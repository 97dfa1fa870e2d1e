import type { Account, Accounts } from "./Accounts";
import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";

const WRONG_LOGIN = "2501";
const EMAIL_TAKEN = "2518";
const PHONE_TAKEN = "2521";
const NAME_TAKEN = "2530";
const WRONG_OLD_PASSWORD = "2551";
const BAD_REQUEST = "4000";
const WRONG_CODE = "8701";

const isPhone = (contact: string): boolean => /^1\d{10}$/.test(contact);

/** Where the account keeps such a contact; one that another account has is refused. */
function placeOf(accounts: Accounts, contact: string): "phone" | "email" {
  const place = isPhone(contact) ? "phone" : "email";
  if (place === "email" && !contact.includes("@")) throw new Refusal(BAD_REQUEST);
  if (accounts.find(place, contact)) throw new Refusal(place === "phone" ? PHONE_TAKEN : EMAIL_TAKEN);
  return place;
}

const sendCode =
  (field: string) =>
  ({ accounts, body }: CloudCall): unknown => {
    const contact = String(body[field]);
    placeOf(accounts, contact);
    accounts.sendCode(contact);
    return {};
  };

function bind(accounts: Accounts, account: Account, contact: string, code: unknown): unknown {
  const place = placeOf(accounts, contact);
  if (!code || accounts.codeOf(contact) !== String(code)) throw new Refusal(WRONG_CODE);
  accounts.spendCode(contact);
  account[place] = contact;
  return {};
}

function changePhone({ accounts, account, body }: CloudCall): unknown {
  if (body["password"] !== account!.password) throw new Refusal(WRONG_LOGIN);
  return bind(accounts, account!, String(body["wechat"]), body["code"]);
}

function saveUserName({ accounts, account, body }: CloudCall): unknown {
  const name = String(body["username"]);
  if (!/^[a-z\d]{6,14}$/i.test(name)) throw new Refusal(BAD_REQUEST);
  if (accounts.find("userName", name)) throw new Refusal(NAME_TAKEN);
  account!.userName = name;
  return {};
}

/** Tokens and broker logins end with the old password, and so does what kept the account out. */
function changePassword({ home, account, body }: CloudCall): unknown {
  const { password, passwdModification } = body;
  if (password !== account!.password) throw new Refusal(WRONG_OLD_PASSWORD);
  if (typeof passwdModification !== "string" || !passwdModification) throw new Refusal(BAD_REQUEST);
  Object.assign(account!, { password: passwdModification, refusal: undefined });
  home.notice("logout", {});
  return {};
}

export const bindingRequests: CloudRequest[] = [
  { name: "SAVE_USERNAME", method: "POST", path: "/authsec/user/username/setting", handle: saveUserName },
  { name: "CHANGE_PASSWORD", method: "PUT", path: "/authsec/user", handle: changePassword },
  {
    name: "GET_VERIFICATIONCODE",
    method: "POST",
    path: "/authsec/user/common/sendsms",
    handle: sendCode("mobileNumber"),
  },
  { name: "CHANGE_CELLPHONENUMBER", method: "POST", path: "/authsec/user/phonenumber/change", handle: changePhone },
  { name: "COMMON_USER_CHECK", method: "POST", path: "/authsec/user/verificationcode", handle: sendCode("bindWay") },
  {
    name: "COMMON_USER_BUND",
    method: "POST",
    path: "/authsec/user/binding",
    handle: ({ accounts, account, body }) => bind(accounts, account!, String(body["bindWay"]), body["code"]),
  },
];
