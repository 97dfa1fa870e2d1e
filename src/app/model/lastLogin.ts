import { parseRecord } from "#app/base/parseJson";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { secrets } from "#app/platform/secrets";
import { storedPushes } from "#app/platform/storedPushes";
import type { CachedUser } from "./sqlCache";

/** Connects to the home of the last login while the cached home is still being opened. */
export interface LastLogin extends CachedUser {
  /** As the user typed it. */
  account: string;
  houseId: Id;
  /** Keys of the gateways and indoor stations that forward the home's reports. */
  links: string[];
}

/** A login whose home hasn't been loaded yet has only `account` and `userId`. */
type Begun = Pick<LastLogin, "account" | "userId"> & Partial<LastLogin>;

/** `secrets` also contains the passwords, by account name. No account name contains a line break. */
const NAME = "\nlogin";

export const lastLogin = {
  get: (): Promise<Begun | undefined> =>
    new Promise((done) => secrets.get(NAME, (text) => done(parseRecord(text) as Begun | undefined))),
  /** Replaces the last login by a new one. */
  begin: (login: Begun): void => secrets.save(NAME, JSON.stringify(login)),
  /** Saves only if the stored login is this user's: another tab may have logged out since then. */
  save(login: LastLogin): void {
    void lastLogin.get().then((now) => sameId(now?.userId, login.userId) && lastLogin.begin(login));
  },
  /** Deletes the notifications of this login, too. */
  delete(): void {
    secrets.delete(NAME);
    storedPushes.delete();
  },
};
