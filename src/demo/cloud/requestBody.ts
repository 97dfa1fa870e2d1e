import type { Fields, Id } from "#app/base/records";
import { isId, type Validator } from "#app/base/validators";
import { Refusal } from "./CloudRequest";
import { BAD_REQUEST } from "./resultCodes";

/** A name that a thing can have. */
export const name: Validator = (value) => typeof value === "string" && value.trim() !== "";

/** A number without a fraction, which may come as text. */
export const isWholeNumber: Validator = (value) => isId(value) && /^-?\d+$/.test(String(value));

export const oneOf =
  (...values: string[]): Validator =>
  (value) =>
    isId(value) && values.includes(String(value));

/** 2 marks a favourite, 1 takes the mark away. */
export const isMark = oneOf("1", "2");

/** The text form of an id that a body must hold. */
export function idIn(body: Fields, field: string): string {
  if (!isId(body[field])) throw new Refusal(BAD_REQUEST);
  return String(body[field] as Id);
}

export function nameIn(body: Fields, field: string): string {
  if (!name(body[field])) throw new Refusal(BAD_REQUEST);
  return body[field];
}

/** The entries of a list that a body must hold. */
export function listIn<E = Fields>(body: Fields, field: string, entry: Validator): E[] {
  const list: unknown = body[field];
  if (!Array.isArray(list) || !list.every(entry)) throw new Refusal(BAD_REQUEST);
  return list;
}

/** What a body has of these fields, each as it must be; the cloud knows no others. */
export function fieldsIn(body: Fields, checks: Record<string, Validator>): Fields {
  const given = Object.entries(checks).filter(([field]) => body[field] !== undefined);
  if (!given.every(([field, check]) => check(body[field]))) throw new Refusal(BAD_REQUEST);
  return Object.fromEntries(given.flatMap(([field]) => (body[field] === null ? [] : [[field, body[field]]])));
}

/** The page of a list that the headers name; pages count from 1. */
export function pageOf<T>(list: T[], { pagenum, pagesize }: Record<string, string>): T[] {
  const [page, size] = [Number(pagenum), Number(pagesize)];
  if (!(page >= 1 && size >= 1)) throw new Refusal(BAD_REQUEST);
  return list.slice((page - 1) * size, page * size);
}
