import { isRecord, parseJson, parseRecord } from "#app/base/parseJson";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { secrets } from "#app/platform/secrets";
import { type LastLogin, lastLogin } from "./lastLogin";
import { Storage } from "./Storage";

export interface SavedAccount {
  /** As it was typed: user name, e-mail address or phone number. */
  userName: string;
  /** The screen of its last login: "userName" by password, "phoneNum" by SMS code. */
  loginType: "userName" | "phoneNum";
  /** Whose home its last login opened; null when that opened none. An earlier version didn't save it. */
  userId?: Id | null;
}

/** With the secret of its last login: the password or the SMS code, empty after a logout. */
export interface AccountWithSecret extends SavedAccount {
  secret: string;
  /** Of the last login on this phone, if it was this account's. */
  known?: LastLogin;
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
  const { password, ...account } = newest;
  secrets.get(account.userName, (secret = "") =>
    callback({ accounts, newest: { ...account, secret: password ?? secret } }),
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
export function _saveAccount(
  userName: string,
  password: string,
  loginType: SavedAccount["loginType"],
  userId: Id | null = null,
): void {
  secrets.save(userName, password);
  changeAccounts((accounts) => [...others(accounts, userName), { userName, loginType, userId }]);
}

/** Forgets the account and all that opens its home, then tells what is left. */
export function deleteAccount(userName: string, callback: (left: SavedAccounts) => void): void {
  void lastLogin.get().then((known) => known?.account === userName && lastLogin.delete());
  changeAccounts((accounts) => {
    const left = others(accounts, userName);
    // The next one hasn't logged in.
    if (accounts.at(-1)?.userName === userName) _saveAutoLogin(false);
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

export interface SavedLogin extends SavedAccounts {
  autoLogin: boolean;
}

/** What earlier logins left behind. */
export async function readSavedLogin(): Promise<SavedLogin> {
  const stored = (key: string) => new Promise<string | undefined>((done) => Storage.get(key, done));
  // All that needs no other answer is asked for at once.
  const [list, flag, known] = await Promise.all([stored("account"), stored("autoLogin"), lastLogin.get()]);
  const saved = await new Promise<SavedAccounts>((done) => withNewest(parseAccounts(list), done));
  const { accounts, newest } = saved;
  const isKnown =
    known?.houseId !== undefined &&
    (newest?.userId === undefined ? known.account === newest?.userName : sameId(known.userId, newest.userId));
  return {
    accounts,
    newest: newest && { ...newest, known: isKnown ? (known as LastLogin) : undefined },
    autoLogin: parseRecord(flag)?.["autoLogin"] === true,
  };
}
