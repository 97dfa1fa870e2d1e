import { parseRecord } from "#app/base/parseJson";
import type { Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { secrets } from "#app/platform/secrets";
import type { CachedUser } from "./sqlCache";

/** The last login: the app connects to its home with this data while the cached home is still being opened. */
export interface LastLogin extends CachedUser {
  /** As the user typed it. */
  account: string;
  houseId: Id;
  /** Keys of the gateways and indoor stations that forward the home's reports. */
  links: string[];
}

/** A login whose home hasn't been loaded yet has only `account` and `userId`. */
type StartedLogin = Pick<LastLogin, "account" | "userId"> & Partial<LastLogin>;

/** `secrets` also contains the passwords, by account name. No account name contains a line break. */
const SECRET_NAME = "\nlogin";

export const lastLogin = {
  get: (): Promise<StartedLogin | undefined> =>
    new Promise((done) => secrets.get(SECRET_NAME, (text) => done(parseRecord(text) as StartedLogin | undefined))),
  /** Replaces the last login by a new one. */
  begin: (login: StartedLogin): void => secrets.save(SECRET_NAME, JSON.stringify(login)),
  /** Saves only if the stored login is this user's: another tab may have logged out since then. */
  save(login: LastLogin): void {
    secrets.update(SECRET_NAME, (text) =>
      sameId(parseRecord(text)?.["userId"], login.userId) ? JSON.stringify(login) : undefined,
    );
  },
  delete: (): void => secrets.delete(SECRET_NAME),
};
