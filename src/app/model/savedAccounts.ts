import { isRecord, parseJson, parseRecord } from "#app/base/parseJson";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { secrets } from "#app/platform/secrets";
import { type LastLogin, lastLogin } from "./lastLogin";
import { Storage } from "./Storage";

export interface SavedAccount {
  /** As the user typed it: user name, e-mail address or phone number. */
  userName: string;
  /** Type of its last login: "userName" by password, "phoneNum" by SMS code. */
  loginType: "userName" | "phoneNum";
  /** The user whose home its last login opened, `null` if it opened none. Earlier versions didn't save it. */
  userId?: Id | null;
}

/** `secret` is the password or SMS code of the last login, empty after a logout. */
export interface AccountWithSecret extends SavedAccount {
  secret: string;
  /** The last login on this phone, if it was this account's. */
  known?: LastLogin;
}

/** Earlier versions stored the password in the list. The next write moves it to `secrets`. */
interface StoredAccount extends SavedAccount {
  password?: string;
}

const isAccount = (entry: unknown): entry is StoredAccount => isRecord(entry) && typeof entry["userName"] === "string";

/** Parses the saved accounts, oldest first. Ignores invalid entries. */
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

const withoutAccount = (accounts: StoredAccount[], userName: string) =>
  accounts.filter((account) => account.userName !== userName);

/** Makes this account the newest one. Saves its secret first, because the app may be closed immediately. */
export function _saveAccount(
  userName: string,
  password: string,
  loginType: SavedAccount["loginType"],
  userId: Id | null = null,
): void {
  secrets.save(userName, password);
  changeAccounts((accounts) => [...withoutAccount(accounts, userName), { userName, loginType, userId }]);
}

/** Deletes the account and all that gives access to its home, then calls back with the remaining accounts. */
export function deleteAccount(userName: string, callback: (left: SavedAccounts) => void): void {
  void lastLogin.get().then((known) => known?.account === userName && lastLogin.delete());
  changeAccounts((accounts) => {
    const left = withoutAccount(accounts, userName);
    // The account that is now the newest hasn't logged in.
    if (accounts.at(-1)?.userName === userName) _saveAutoLogin(false);
    secrets.delete(userName);
    withNewest(left, callback);
    return left;
  });
}

/** Renames an account, which keeps its position in the list and its secret. */
export function renameAccount(userName: string, to: string): void {
  secrets.get(userName, (secret = "") => {
    secrets.save(to, secret);
    secrets.delete(userName);
    changeAccounts((accounts) =>
      withoutAccount(accounts, to).map((account) =>
        account.userName === userName ? { ...account, userName: to } : account,
      ),
    );
  });
}

/** Deletes the account's secret after a logout. The account stays in the list. */
export function emptySecret(userName: string): void {
  secrets.delete(userName);
  changeAccounts((accounts) =>
    accounts.map((account) => (account.userName === userName ? { ...account, password: undefined } : account)),
  );
}

export function _saveAutoLogin(autoLogin: boolean): void {
  Storage.save("autoLogin", JSON.stringify({ autoLogin }));
}

export interface SavedLogins extends SavedAccounts {
  autoLogin: boolean;
}

/** Reads the saved accounts, and whether the newest one logs in automatically. */
export async function readSavedLogin(): Promise<SavedLogins> {
  const stored = (key: string) => new Promise<string | undefined>((done) => Storage.get(key, done));
  // Reads all three in parallel, because none depends on another.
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
