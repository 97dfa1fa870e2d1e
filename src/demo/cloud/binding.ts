import { isPhoneNumber } from "#app/widgets/inputs/accountForm";
import type { Account, Accounts } from "./Accounts";
import { checkCode, checkName } from "./account";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { BAD_REQUEST, EMAIL_TAKEN, PHONE_TAKEN, WRONG_LOGIN, WRONG_OLD_PASSWORD } from "./resultCodes";

/** Returns the account field for a contact. Rejects a contact that is taken. */
function contactField(accounts: Accounts, contact: string): "phone" | "email" {
  const accountField = isPhoneNumber(contact) ? "phone" : "email";
  if (accountField === "email" && !contact.includes("@")) throw new RequestRejection(BAD_REQUEST);
  if (accounts.find(accountField, contact))
    throw new RequestRejection(accountField === "phone" ? PHONE_TAKEN : EMAIL_TAKEN);
  return accountField;
}

const sendCode =
  (field: string) =>
  ({ accounts, body }: CloudCall): unknown => {
    const contact = String(body[field]);
    contactField(accounts, contact);
    accounts.sendCode(contact);
    return {};
  };

function bind(accounts: Accounts, account: Account, contact: string, code: unknown): unknown {
  const accountField = contactField(accounts, contact);
  checkCode(accounts, contact, code);
  accounts.spendCode(contact);
  account[accountField] = contact;
  return {};
}

function changePhone({ accounts, account, body }: CloudCall): unknown {
  if (body["password"] !== account!.password) throw new RequestRejection(WRONG_LOGIN);
  return bind(accounts, account!, String(body["wechat"]), body["code"]);
}

function saveUserName({ accounts, account, body }: CloudCall): unknown {
  const { username } = body;
  checkName(accounts, username);
  account!.userName = username;
  return {};
}

/** Also lets the account log in again if its logins were rejected because of the old password. */
function changePassword({ accounts, account, body }: CloudCall): unknown {
  const { password, passwdModification } = body;
  if (password !== account!.password) throw new RequestRejection(WRONG_OLD_PASSWORD);
  if (typeof passwdModification !== "string" || !passwdModification) throw new RequestRejection(BAD_REQUEST);
  account!.refusal = undefined;
  accounts.setPassword(account!, passwdModification);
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
