import { parseRecord } from "../base/parseJson";
import type { Id } from "../base/records";
import { secrets } from "../platform/secrets";
import type { CachedUser } from "./sqlCache";

/** What reaches the home of the last login while the phone's copy of it is still being opened. */
export interface KnownLogin extends CachedUser {
  /** As it was typed. */
  account: string;
  houseId: Id;
  /** What the home's reports come through. */
  links: string[];
}

/** Beside the passwords. No account's name holds a line break. */
const NAME = "\nlogin";

export const knownLogin = {
  get: (): Promise<KnownLogin | undefined> =>
    new Promise((done) => secrets.get(NAME, (text) => done(parseRecord(text) as KnownLogin | undefined))),
  save: (login: KnownLogin): void => secrets.save(NAME, JSON.stringify(login)),
  delete: (): void => secrets.delete(NAME),
};
