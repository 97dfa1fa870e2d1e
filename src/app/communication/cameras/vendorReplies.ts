import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { VendorReply } from "./callVendor";

/** Receives the result of a call to a camera vendor. After a failure, `message` is the reason to show. */
export type DoneCallback = (ok: boolean, message: string) => void;
/** Like `DoneCallback`, with the requested value. */
export type ResultCallback<T> = (ok: boolean, value: T, message: string) => void;

export type VendorCall = (
  operation: string,
  given: Fields,
  done: (reply: VendorReply) => void,
  timeout?: number,
) => void;

/** Returns the entries of a list that have all these fields, as non-empty strings. */
export const completeEntries = <T>(list: unknown, ...texts: (keyof T & string)[]): T[] =>
  recordsIn(list).filter((entry) => texts.every((name) => entry[name] && typeof entry[name] === "string")) as T[];

export const outcome =
  (done: DoneCallback) =>
  ({ ok, message }: VendorReply): void =>
    done(ok, message);

export const switchReplyHandler =
  (done: ResultCallback<boolean>) =>
  ({ ok, on, message }: VendorReply): void =>
    done(ok, on === true, message);
