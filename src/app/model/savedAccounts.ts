import { isRecord, parseJson, parseRecord } from "../base/parseJson";
import { secrets } from "../platform/secrets";
import { Storage } from "./Storage";

export interface SavedAccount {
  /** As it was typed: user name, e-mail address or phone number. */
  userName: string;
  /** The screen of its last login: "userName" by password, "phoneNum" by SMS code. */
  loginType: "userName" | "phoneNum";
}

/** With the secret of its last login: the password or the SMS code, empty after a logout. */
export interface AccountWithSecret extends SavedAccount {
  secret: string;
}

/** An earlier version kept the secret in the list; with the next write it moves to the credential store. */
interface StoredAccount extends SavedAccount {
  password?: string;
}

const isAccount = (entry: unknown): entry is StoredAccount => isRecord(entry) && typeof entry["userName"] === "string";

/** The saved accounts, oldest first; what makes no sense counts as none. */
export function parseAccounts(text: string | undefined): StoredAccount[] {
  const list = parseJson(text);
  return Array.isArray(list) ? list.filter(isAccount) : [];
}

export interface SavedAccounts {
  /** Oldest first. */
  accounts: SavedAccount[];
  newest?: AccountWithSecret;
}

function withNewest(accounts: StoredAccount[], callback: (saved: SavedAccounts) => void): void {
  const newest = accounts.at(-1);
  if (!newest) {
    callback({ accounts });
    return;
  }
  const { userName, loginType, password } = newest;
  secrets.get(userName, (secret = "") =>
    callback({ accounts, newest: { userName, loginType, secret: password ?? secret } }),
  );
}

/** Changes the saved list, oldest first. */
function changeAccounts(change: (accounts: StoredAccount[]) => StoredAccount[]): void {
  Storage.update("account", (text) => {
    const accounts = change(parseAccounts(text)).map(({ password, ...account }) => {
      if (password) secrets.save(account.userName, password);
      return account;
    });
    return JSON.stringify(accounts);
  });
}

const others = (accounts: StoredAccount[], userName: string) =>
  accounts.filter((account) => account.userName !== userName);

/** Makes this account the newest one. Its secret comes first: the app may be closed at once. */
export function _saveAccount(userName: string, password: string, loginType: SavedAccount["loginType"]): void {
  secrets.save(userName, password);
  changeAccounts((accounts) => [...others(accounts, userName), { userName, loginType }]);
}

/** Forgets the account and its secret, then tells what is left. */
export function deleteAccount(userName: string, callback: (left: SavedAccounts) => void): void {
  changeAccounts((accounts) => {
    const left = others(accounts, userName);
    secrets.delete(userName);
    withNewest(left, callback);
    return left;
  });
}

/** The account keeps its place and its secret. */
export function renameAccount(userName: string, to: string): void {
  secrets.get(userName, (secret = "") => {
    secrets.save(to, secret);
    secrets.delete(userName);
    changeAccounts((accounts) =>
      others(accounts, to).map((account) => (account.userName === userName ? { ...account, userName: to } : account)),
    );
  });
}

/** After a logout the account keeps its name. */
export function emptySecret(userName: string): void {
  secrets.delete(userName);
  changeAccounts((accounts) =>
    accounts.map((account) => (account.userName === userName ? { ...account, password: undefined } : account)),
  );
}

export function _saveAutoLogin(autoLogin: boolean): void {
  Storage.save("autoLogin", JSON.stringify({ autoLogin }));
}

/** What earlier logins left behind. */
export function readSavedLogin(callback: (saved: SavedAccounts, autoLogin: boolean) => void): void {
  Storage.get("account", (list) => {
    Storage.get("autoLogin", (flag) => {
      const autoLogin = parseRecord(flag)?.["autoLogin"] === true;
      withNewest(parseAccounts(list), (saved) => callback(saved, autoLogin));
    });
  });
}
