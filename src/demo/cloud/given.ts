import type { Fields, Id } from "../../app/base/records";
import { type Check, id } from "../../app/communication/shapes";
import { Refusal } from "./CloudRequest";
import { BAD_REQUEST } from "./resultCodes";

/** A name that a thing can have. */
export const name: Check = (value) => typeof value === "string" && value.trim() !== "";

/** 2 marks a favourite, 1 takes the mark away. */
export const isMark: Check = (value) => id(value) && ["1", "2"].includes(String(value));

/** The text form of an id that a body must hold. */
export function idIn(body: Fields, field: string): string {
  if (!id(body[field])) throw new Refusal(BAD_REQUEST);
  return String(body[field] as Id);
}

/** The entries of a list that a body must hold. */
export function listIn<E = Fields>(body: Fields, field: string, entry: Check): E[] {
  const list: unknown = body[field];
  if (!Array.isArray(list) || !list.every(entry)) throw new Refusal(BAD_REQUEST);
  return list;
}

/** What a body has of these fields, each as it must be; the cloud knows no others. */
export function fieldsIn(body: Fields, checks: Record<string, Check>): Fields {
  const given = Object.entries(checks).filter(([field]) => body[field] !== undefined);
  if (!given.every(([field, check]) => check(body[field]))) throw new Refusal(BAD_REQUEST);
  return Object.fromEntries(given.flatMap(([field]) => (body[field] === null ? [] : [[field, body[field]]])));
}
