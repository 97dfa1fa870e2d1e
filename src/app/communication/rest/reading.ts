import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { type Check, id, text } from "#app/base/shapes";

/**
 * Makes of what the cloud sent what the code behind it relies on, and gives that a type. It refuses nothing: what is odd
 * counts as missing.
 */
export type Reading<T> = (value: unknown) => T;

const fitting =
  <T>(check: Check): Reading<T | undefined> =>
  (value) =>
    check(value) ? (value as T) : undefined;

/** A number or a text, as it came; null where the cloud has nothing. */
export const plain = fitting<Id | null>((value) => text(value) || id(value));
export const maybeId = fitting<Id>(id);
/** For what is nothing without its id. */
export const ownId: Reading<Id> = (value) => maybeId(value) ?? "";
export const maybeText = fitting<string>((value) => typeof value === "string");
export const maybeRecord = fitting<Fields>(isRecord);
/** For members that are looked at where they are read. */
export const asSent: Reading<unknown> = (value) => value;

type Members = Record<string, Reading<unknown>>;
type Optional<M extends Members> = { [N in keyof M]: undefined extends ReturnType<M[N]> ? N : never }[keyof M];
type Told<M extends Members> = { [N in Optional<M>]?: ReturnType<M[N]> } & {
  [N in Exclude<keyof M, Optional<M>>]: ReturnType<M[N]>;
};

/** A record with these members. Others that came along stay in it, for whoever hands it on. */
export const recordIn =
  <M extends Members>(members: M): Reading<Told<M>> =>
  (value) => {
    const sent = isRecord(value) ? value : {};
    const known = Object.entries(members).map(([name, read]) => [name, read(sent[name])]);
    return { ...sent, ...Object.fromEntries(known) };
  };

/** All records of a list with these members; none where no list came. */
export const listIn = <M extends Members>(members: M): Reading<Told<M>[]> => {
  const read = recordIn(members);
  return (value) => recordsIn(value).map(read);
};
