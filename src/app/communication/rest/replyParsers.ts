import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { isId, isOptionalString, type Validator } from "#app/base/validators";

/**
 * Makes of what the cloud sent what the code behind it relies on, and gives that a type. It refuses nothing: what is odd
 * counts as missing.
 */
export type Parser<T> = (value: unknown) => T;

const fitting =
  <T>(check: Validator): Parser<T | undefined> =>
  (value) =>
    check(value) ? (value as T) : undefined;

/** A number or a text, as it came; null where the cloud has nothing. */
export const stringOrNumber = fitting<Id | null>((value) => isOptionalString(value) || isId(value));
export const maybeId = fitting<Id>(isId);
/** For what is nothing without its id. */
export const requiredId: Parser<Id> = (value) => maybeId(value) ?? "";
export const maybeText = fitting<string>((value) => typeof value === "string");
export const maybeRecord = fitting<Fields>(isRecord);
/** For members that are looked at where they are read. */
export const unparsed: Parser<unknown> = (value) => value;

type Members = Record<string, Parser<unknown>>;
type Optional<M extends Members> = { [N in keyof M]: undefined extends ReturnType<M[N]> ? N : never }[keyof M];
type Told<M extends Members> = { [N in Optional<M>]?: ReturnType<M[N]> } & {
  [N in Exclude<keyof M, Optional<M>>]: ReturnType<M[N]>;
};

/** A record with these members. Others that came along stay in it, for whoever hands it on. */
export const recordWith =
  <M extends Members>(members: M): Parser<Told<M>> =>
  (value) => {
    const sent = isRecord(value) ? value : {};
    const known = Object.entries(members).map(([name, read]) => [name, read(sent[name])]);
    return { ...sent, ...Object.fromEntries(known) };
  };

/** All records of a list with these members; none where no list came. */
export const listWith = <M extends Members>(members: M): Parser<Told<M>[]> => {
  const read = recordWith(members);
  return (value) => recordsIn(value).map(read);
};
