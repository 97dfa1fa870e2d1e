import type { Fail } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";

/**
 * Tracks a page's add requests that got no reply. The record may have been added nevertheless: `outcome` finds it, so
 * that a retry doesn't add a duplicate.
 */
export class UnconfirmedAdds<Stored, Sent> {
  #before: ReadonlySet<string> = new Set();
  readonly #unanswered: Sent[] = [];

  constructor(
    /** Returns all existing records of this type, each with a unique key. */
    private readonly records: () => Iterable<readonly [string, Stored]>,
    /** Returns whether a record could be the result of this request. */
    private readonly isSame: (record: Stored, sent: Sent) => boolean,
  ) {}

  /** The last request that got no reply. */
  get last(): Sent | undefined {
    return this.#unanswered.at(-1);
  }

  /** Returns the record that was added by a request without a reply, if there is one. */
  outcome(): Stored | undefined {
    for (const [id, record] of this.records()) {
      if (!this.#before.has(id) && this.#unanswered.some((sent) => this.isSame(record, sent))) return record;
    }
    return undefined;
  }

  /** Call this before sending an add request. Returns the `fail` callback to pass to it. */
  begin(sent: Sent, fail: Fail): Fail {
    if (this.#unanswered.length === 0) this.#before = new Set([...this.records()].map(([id]) => id));
    return (failure) => {
      if (!isRejection(failure)) this.#unanswered.push(sent);
      fail(failure);
    };
  }
}
