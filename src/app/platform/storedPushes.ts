import { parseRecord } from "#app/base/parseJson";
import { secrets } from "./secrets";
import type { ShownAlarm } from "./shownAlarms";

/** Notifications that this phone has received for its last user, in all tabs. They survive a logout. */
interface StoredPushes {
  /** The user's alias at the push service. */
  alias: string;
  /** Number of the last notification; `undefined` if the service has sent none. */
  number?: number;
  /** Alarms that the user hasn't touched yet, the oldest first. */
  alarms: ShownAlarm[];
}

/** Name of the secret. The passwords are stored by account name, and no account name contains a line break. */
const NAME = "\npushes";

const parse = (text: string | undefined) => parseRecord(text) as StoredPushes | undefined;

/** The alias that this tab uses. */
let alias: string | undefined;

export const storedPushes = {
  /** Must be called first. Deletes what is stored for another user. */
  open(newAlias: string): void {
    alias = newAlias;
    const none: StoredPushes = { alias: newAlias, alarms: [] };
    secrets.update(NAME, (text) => (parse(text)?.alias === newAlias ? undefined : JSON.stringify(none)));
  },

  /** Returns `undefined` if another tab has deleted the entry since, or replaced it by that of another user. */
  read(): Promise<StoredPushes | undefined> {
    const expectedAlias = alias;
    return new Promise((done) =>
      secrets.get(NAME, (text) => {
        const pushes = parse(text);
        done(pushes?.alias === expectedAlias ? pushes : undefined);
      }),
    );
  },

  /** Changes nothing if another tab has deleted the entry since, or replaced it by that of another user. */
  update(change: (pushes: StoredPushes) => Partial<StoredPushes>): void {
    const expectedAlias = alias;
    if (expectedAlias === undefined) return;
    secrets.update(NAME, (text) => {
      const pushes = parse(text);
      return pushes?.alias === expectedAlias ? JSON.stringify({ ...pushes, ...change(pushes) }) : undefined;
    });
  },

  delete(): void {
    alias = undefined;
    secrets.delete(NAME);
  },
};
