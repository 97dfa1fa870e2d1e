import type { Fail } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";

/** What a page adds may be in the home although nobody has answered when it was sent. */
export class UnconfirmedAdds<Stored, Sent> {
  #before: ReadonlySet<string> = new Set();
  readonly #unanswered: Sent[] = [];

  constructor(
    /** All that the home has of the sort, by what tells one from the other. */
    private readonly records: () => Iterable<readonly [string, Stored]>,
    /** Whether a record may have come of what was sent. */
    private readonly isSame: (record: Stored, sent: Sent) => boolean,
  ) {}

  /** What was sent last without an answer. */
  get last(): Sent | undefined {
    return this.#unanswered.at(-1);
  }

  /** The record that has come of a try without an answer. */
  outcome(): Stored | undefined {
    for (const [id, record] of this.records()) {
      if (!this.#before.has(id) && this.#unanswered.some((sent) => this.isSame(record, sent))) return record;
    }
    return undefined;
  }

  /** Called before something is sent. Gives back what to call if that fails. */
  begin(sent: Sent, fail: Fail): Fail {
    if (this.#unanswered.length === 0) this.#before = new Set([...this.records()].map(([id]) => id));
    return (failure) => {
      if (!isRejection(failure)) this.#unanswered.push(sent);
      fail(failure);
    };
  }
}
