import type { Fields, Id } from "#app/base/records";
import { isId, type Validator } from "#app/base/validators";
import { RequestRejection } from "./CloudRequest";
import { BAD_REQUEST } from "./resultCodes";

/** A name that isn't blank. */
export const isNonBlankName: Validator = (value) => typeof value === "string" && value.trim() !== "";

/** An integer, also as a string. */
export const isWholeNumber: Validator = (value) => isId(value) && /^-?\d+$/.test(String(value));

export const isOneOf =
  (...values: string[]): Validator =>
  (value) =>
    isId(value) && values.includes(String(value));

/** 2 marks a favorite, 1 removes the mark. */
export const isFavoriteFlag = isOneOf("1", "2");

/** Returns a required id as a string. */
export function idIn(body: Fields, field: string): string {
  if (!isId(body[field])) throw new RequestRejection(BAD_REQUEST);
  return String(body[field] as Id);
}

export function nameIn(body: Fields, field: string): string {
  if (!isNonBlankName(body[field])) throw new RequestRejection(BAD_REQUEST);
  return body[field];
}

/** Returns a required list whose entries are all valid. */
export function listIn<E = Fields>(body: Fields, field: string, entry: Validator): E[] {
  const list: unknown = body[field];
  if (!Array.isArray(list) || !list.every(entry)) throw new RequestRejection(BAD_REQUEST);
  return list;
}

/** Returns the fields of a body that `checks` lists, without those that are `null`. Rejects invalid values. */
export function fieldsIn(body: Fields, checks: Record<string, Validator>): Fields {
  const present = Object.entries(checks).filter(([field]) => body[field] !== undefined);
  if (!present.every(([field, check]) => check(body[field]))) throw new RequestRejection(BAD_REQUEST);
  return Object.fromEntries(present.flatMap(([field]) => (body[field] === null ? [] : [[field, body[field]]])));
}

/** Returns the page of a list that the headers specify. Page numbers start at 1. */
export function pageOf<T>(list: T[], { pagenum, pagesize }: Record<string, string>): T[] {
  const [page, size] = [Number(pagenum), Number(pagesize)];
  if (!(page >= 1 && size >= 1)) throw new RequestRejection(BAD_REQUEST);
  return list.slice((page - 1) * size, page * size);
}
