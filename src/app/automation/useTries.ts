import { useRef } from "react";
import type { Fields } from "#app/base/records";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { isRefusal } from "#app/communication/rest/failureText";
import type { Shelf } from "./RecordEditor";

/** A new record may be in the home although nobody has answered when it was sent. */
export function useTries<Stored>({ records, isSame }: Shelf<Stored>) {
  const before = useRef<ReadonlySet<string>>(undefined);
  const unanswered = useRef<Fields[]>([]);
  return {
    /** What was sent last without an answer. */
    last: () => unanswered.current.at(-1),
    /** The record that has come of it. */
    outcome: (): Stored | undefined =>
      [...records()].find(
        ([id, record]) => !before.current?.has(id) && unanswered.current.some((body) => isSame(record, body)),
      )?.[1],
    send(add: (body: Fields, ok: Ok, fail: Fail) => void, body: Fields, ok: Ok, fail: Fail): void {
      before.current ??= new Set(records().keys());
      add(body, ok, (failure) => {
        if (!isRefusal(failure)) unanswered.current.push(body);
        fail(failure);
      });
    },
  };
}
