import { toInteger } from "./toInteger";

/** So many of a list, from this place on, which counts from 0. */
export const partOf = <T>(list: T[], offset: unknown, count: unknown): T[] => {
  const from = toInteger(offset);
  return list.slice(from, from + toInteger(count, 1));
};

/** Page by page, from 1. */
export const pageOf = <T>(list: T[], page: unknown, size: unknown = 20): T[] => {
  const end = toInteger(page, 1) * toInteger(size, 1);
  return list.slice(end - toInteger(size), end);
};
