import { parseRecord } from "#app/base/parseJson";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { secrets } from "#app/platform/secrets";
import { storedPushes } from "#app/platform/storedPushes";
import type { CachedUser } from "./sqlCache";

/** What reaches the home of the last login while the phone's copy of it is still being opened. */
export interface LastLogin extends CachedUser {
  /** As it was typed. */
  account: string;
  houseId: Id;
  /** What the home's reports come through. */
  links: string[];
}

/** Of a login whose home hasn't been there yet, only whose it is. */
type Begun = Pick<LastLogin, "account" | "userId"> & Partial<LastLogin>;

/** Beside the passwords. No account's name holds a line break. */
const NAME = "\nlogin";

export const lastLogin = {
  get: (): Promise<Begun | undefined> =>
    new Promise((done) => secrets.get(NAME, (text) => done(parseRecord(text) as Begun | undefined))),
  /** A new login takes the place of the last one. */
  begin: (login: Begun): void => secrets.save(NAME, JSON.stringify(login)),
  /** Only while it is this one's: another tab may have logged out since. */
  save(login: LastLogin): void {
    void lastLogin.get().then((now) => sameId(now?.userId, login.userId) && lastLogin.begin(login));
  },
  /** Deletes the notifications of this login, too. */
  delete(): void {
    secrets.delete(NAME);
    storedPushes.delete();
  },
};
