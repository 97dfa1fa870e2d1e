import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { isId, isOptionalString, type Validator } from "#app/base/validators";

/** Converts a value from the cloud to the type that callers rely on. Invalid values are treated as missing. */
export type Parser<T> = (value: unknown) => T;

const validated =
  <T>(check: Validator): Parser<T | undefined> =>
  (value) =>
    check(value) ? (value as T) : undefined;

/** A number or string, unchanged, or `null` if the cloud has no value. */
export const stringOrNumber = validated<Id | null>((value) => isOptionalString(value) || isId(value));
export const maybeId = validated<Id>(isId);
/** For records that need an id. Returns an empty string if it is missing. */
export const requiredId: Parser<Id> = (value) => maybeId(value) ?? "";
export const maybeText = validated<string>((value) => typeof value === "string");
export const maybeRecord = validated<Fields>(isRecord);
/** For fields that are checked where they are used. */
export const unparsed: Parser<unknown> = (value) => value;

type Members = Record<string, Parser<unknown>>;
type Optional<M extends Members> = { [N in keyof M]: undefined extends ReturnType<M[N]> ? N : never }[keyof M];
type Parsed<M extends Members> = { [N in Optional<M>]?: ReturnType<M[N]> } & {
  [N in Exclude<keyof M, Optional<M>>]: ReturnType<M[N]>;
};

/** Parses a record with these fields. Preserves all others, for callers that pass the record on. */
export const recordWith =
  <M extends Members>(members: M): Parser<Parsed<M>> =>
  (value) => {
    const sent = isRecord(value) ? value : {};
    const known = Object.entries(members).map(([name, read]) => [name, read(sent[name])]);
    return { ...sent, ...Object.fromEntries(known) };
  };

/** Parses a list of records with these fields. Returns an empty list if the value isn't a list. */
export const listWith = <M extends Members>(members: M): Parser<Parsed<M>[]> => {
  const read = recordWith(members);
  return (value) => recordsIn(value).map(read);
};
