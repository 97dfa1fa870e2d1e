import { toInteger } from "./toInteger";

/** Returns `count` entries of a list, starting at `offset`. */
export const sliceOf = <T>(list: T[], offset: unknown, count: unknown): T[] => {
  const from = toInteger(offset);
  return list.slice(from, from + toInteger(count, 1));
};

/** Returns one page of a list. Page numbers start at 1. */
export const pageOf = <T>(list: T[], page: unknown, size: unknown = 20): T[] => {
  const end = toInteger(page, 1) * toInteger(size, 1);
  return list.slice(end - toInteger(size), end);
};
