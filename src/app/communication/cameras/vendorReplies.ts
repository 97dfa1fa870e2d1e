import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { VendorReply } from "./callVendor";

/** How a call to a camera's maker went; a failure brings its reason, ready to show. */
export type DoneCallback = (ok: boolean, message: string) => void;
/** The same, with what was asked for. */
export type ResultCallback<T> = (ok: boolean, value: T, message: string) => void;

export type VendorCall = (
  operation: string,
  given: Fields,
  done: (reply: VendorReply) => void,
  timeout?: number,
) => void;

/** The entries of a list in which none of these texts is missing. */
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
