import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { MakerReply } from "./askMaker";

/** How a call to a camera's maker went; a failure brings its reason, ready to show. */
export type Done = (ok: boolean, message: string) => void;
/** The same, with what was asked for. */
export type Told<T> = (ok: boolean, value: T, message: string) => void;

export type Ask = (operation: string, given: Fields, done: (reply: MakerReply) => void, timeout?: number) => void;

/** The entries of a list in which none of these texts is missing. */
export const wholeIn = <T>(list: unknown, ...texts: (keyof T & string)[]): T[] =>
  recordsIn(list).filter((entry) => texts.every((name) => entry[name] && typeof entry[name] === "string")) as T[];

export const outcome =
  (done: Done) =>
  ({ ok, message }: MakerReply): void =>
    done(ok, message);

export const isOn =
  (done: Told<boolean>) =>
  ({ ok, on, message }: MakerReply): void =>
    done(ok, on === true, message);
